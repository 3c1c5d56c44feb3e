/*
 * Opens a bottom sheet with one good example photo and four bad ones, then gets a picture by the
 * way the person chose. The sheet closes with a source, and that value picks the branch: the
 * camera page, the album with cropping, or the caller's own alternative. Both picture branches run
 * inside a permission request and hand their result out through a variable of the calling
 * function. The examples are inline SVG, so one drawn face serves several cases through its props.
 */
import type { ComponentChildren } from 'preact';
import { pushSlideUpRoute } from '../../pages/index.ts';
import { Icon, type IconName } from '../../ui/Icon.tsx';
import { pickAndCropPicture } from '../../ui/media/pickPicture.tsx';
import type { Bytes } from '../../ui/media/pictures.ts';
import { PermissionHelper } from '../../ui/PermissionHelper.tsx';
import { CameraCapturePage } from '../../ui/pages.ts';
import { showTitledBottomSheet } from '../../ui/sheet.tsx';

/**
 * 'other' stands for the last row of the sheet, whether that row cancels or carries the caller's
 * label.
 */
type Source = 'camera' | 'album' | 'other';

/** For those who would rather show no photo; it stands where "取消" does otherwise. */
interface OtherWay {
  label: string;
  /**
   * Awaited when it returns a promise, so the chooser resolves, with null, only after that has
   * settled.
   */
  onChoose: () => unknown;
}

/** Shows what a good photo is, and takes or picks one; null when the person thinks better of it. */
export async function chooseAvatarPhoto(other?: OtherWay): Promise<Bytes | null> {
  const source = await showTitledBottomSheet<Source>((close) => (
    <AvatarGuideSheet lastRow={other?.label ?? '取消'} onChoose={close} />
  ));
  // Filled from inside the permission callbacks: if a callback doesn't run, or its page or picker
  // yields nothing, this stays null and the caller sees a change of mind.
  let photo: Bytes | null = null;
  if (source === 'camera') {
    await PermissionHelper.requestCamera(async () => {
      photo = await pushSlideUpRoute<Bytes>(<CameraCapturePage />);
    });
  } else if (source === 'album') {
    await PermissionHelper.requestGallery(async () => {
      photo = await pickAndCropPicture();
    });
  } else if (source === 'other') {
    // Without `other` the last row reads "取消", and the optional call makes choosing it do nothing.
    await other?.onChoose();
  }
  return photo;
}

/**
 * Source, icon and label, in the order of the buttons from left to right; the source is also what
 * the sheet closes with.
 */
const ways: [Source, IconName, string][] = [
  ['camera', 'camera', '相机拍照'],
  ['album', 'album', '从相册选择'],
];

interface GuideProps {
  lastRow: string;
  onChoose: (source: Source) => void;
}

const AvatarGuideSheet = ({ lastRow, onChoose }: GuideProps) => (
  <>
    <section class="px-20 pt-20 flex items-center gap-15">
      <div class="flex-1 min-w-0">
        <h2 class="flex items-center gap-6 text-16 font-semibold">
          <Icon name="checkCircle" size={22} class="text-good" />
          正确示范
        </h2>
        <p class="mt-8 text-13 leading-[1.5] text-secondary">上传真实的简历相片能极大提高求职成功率</p>
      </div>
      <Portrait size={80} />
    </section>
    <section class="px-20 py-20">
      <h2 class="flex items-center gap-6 text-16 font-semibold">
        <Icon name="clear" size={22} class="text-urgent" />
        错误示范
      </h2>
      <ul class="mt-12 flex justify-between text-12 text-secondary">
        {mistakes.map(([caption, portrait]) => (
          <li key={caption} class="flex flex-col items-center gap-6">
            {portrait}
            {caption}
          </li>
        ))}
      </ul>
    </section>
    <div class="flex border-t border-second">
      {ways.map(([source, icon, label]) => (
        <button
          key={source}
          type="button"
          class="flex-1 py-16 flex flex-col items-center gap-8 text-14 font-medium active:bg-subtle"
          onClick={() => onChoose(source)}
        >
          <span class="size-44 grid place-items-center rounded-full border border-outline">
            <Icon name={icon} size={24} />
          </span>
          {label}
        </button>
      ))}
    </div>
    <button
      type="button"
      class="sheet-row border-t border-second text-14 text-tertiary"
      onClick={() => onChoose('other')}
    >
      {lastRow}
    </button>
  </>
);

interface PortraitProps {
  size: number;
  shirt?: string;
  blurred?: boolean;
  /** Drawn over the face. */
  children?: ComponentChildren;
}

/**
 * The drawing keeps its 80 by 80 units at every size, so an overlay is placed in those units: at
 * size 60 a unit is 0.75 pixels. Children come after the blurred group and outside it, so they
 * cover the face and stay sharp.
 */
const Portrait = ({ size, shirt = '#ffffff', blurred, children }: PortraitProps) => (
  <svg viewBox="0 0 80 80" width={size} height={size} class="rounded-8 bg-[#cfe0f7]" aria-hidden="true">
    <g style={blurred ? { filter: 'blur(3.5px)' } : undefined}>
      <path d="M10 82c2-18 14-24 30-24s28 6 30 24Z" fill={shirt} />
      <path d="M33 50h14v9a7 7 0 0 1-14 0Z" fill="#eebd9c" />
      <ellipse cx="40" cy="35" rx="15" ry="18" fill="#f7cfb2" />
      <path d="M24 36c-3-20 8-25 16-25s19 5 16 25c-2-9-6-12-10-14-6 3-16 3-19 4-2 2-3 5-3 10Z" fill="#3a2d2a" />
      <path d="M33 36h3M44 36h3" stroke="#3a2d2a" stroke-width="2.5" stroke-linecap="round" />
      <path d="M35 44c3 3 7 3 10 0" stroke="#b5654a" stroke-width="2" stroke-linecap="round" fill="none" />
    </g>
    {children}
  </svg>
);

const Cat = () => (
  <svg viewBox="0 0 80 80" width={60} height={60} class="rounded-8 bg-[#cfe0f7]" aria-hidden="true">
    <path d="M20 42 18 16l15 10h14l15-10-2 26a20 20 0 0 1-40 0Z" fill="#f2a65a" />
    <path d="M31 40h3M46 40h3" stroke="#3a2d2a" stroke-width="3" stroke-linecap="round" />
    <path d="m37 47 3 3 3-3M10 46h12M58 46h12M12 54l10-3M68 54l-10-3" stroke="#3a2d2a" stroke-width="1.5" fill="none" />
    <path d="M16 82c2-14 12-20 24-20s22 6 24 20Z" fill="#f2a65a" />
  </svg>
);

/**
 * Captions with their pictures. These elements are created while the module loads, so the list
 * must stand below `Portrait` and `Cat`; the sheet above reads it only when it renders. In the
 * last one the shirt has the colour of the face, which makes the shoulders look bare.
 */
const mistakes: [string, ComponentChildren][] = [
  ['非本人', <Cat />],
  [
    '五官遮挡',
    <Portrait size={60}>
      <path d="M25 31h13v6a6 6 0 0 1-13 0ZM42 31h13v6a6 6 0 0 1-13 0ZM38 33h4" fill="#22262b" stroke="#22262b" />
    </Portrait>,
  ],
  ['模糊不清', <Portrait size={60} blurred />],
  [
    '衣着不当',
    <Portrait size={60} shirt="#f7cfb2">
      <path d="M22 82 30 60l4 1c2 8 10 8 12 0l4-1 8 22Z" fill="#e2574c" />
    </Portrait>,
  ],
];
