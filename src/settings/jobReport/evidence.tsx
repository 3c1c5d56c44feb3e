/*
 * Collects the pictures of a report and stores them while the form is still being filled in.
 * Picked pictures enter the list with a null url, are shown at once, and get their url when their
 * upload succeeds; one that fails keeps null and offers another try. The path identifies a picture
 * throughout: for storing the url, for removing and as the key of its tile. The hook owns the
 * list, and the grid only shows it and calls the hook's actions.
 */
import { useEffect, useState } from 'preact/hooks';
import { errorText } from '../../net/index.ts';
import { pushPage, useRoute } from '../../pages/index.ts';
import { Files } from '../../platform/files.ts';
import { pause, within } from '../../platform/host.ts';
import { Icon } from '../../ui/Icon.tsx';
import { uploadToObjectStorage } from '../../ui/media/uploads.ts';
import { PermissionHelper } from '../../ui/PermissionHelper.tsx';
import { PhotoViewerPage } from '../../ui/pages.ts';
import { perform } from '../../ui/perform.ts';
import { showCenterToast, showToast } from '../../ui/toast.tsx';
import { MOST_PICTURES, type ReportEvidenceImage, uploadPending } from './uploadPending.ts';

/**
 * In milliseconds, so one minute for each upload.
 */
const LONGEST_UPLOAD = 60_000;

/** The pictures of a report: each is stored as soon as it is picked, so that sending the report takes no time. */
export function useEvidence() {
  const { isOpen } = useRoute();
  const [images, setImages] = useState<readonly ReportEvidenceImage[]>([]);

  // Doesn't reject when an upload fails or takes too long: it gives null, so one bad picture
  // doesn't break off the work on the others. The toast is left out when the page is no longer
  // open.
  const upload = async (path: string) => {
    try {
      return (await within(LONGEST_UPLOAD, uploadToObjectStorage('feedback', path))).url;
    } catch (failure) {
      if (isOpen()) showToast(errorText(failure, '上传失败，请重试'));
      return null;
    }
  };
  const store = (pictures: readonly ReportEvidenceImage[]) => {
    // Works on the list of that moment, not on the one the uploads started with. A picture removed
    // during its upload finds no match and doesn't come back, and ones stored earlier keep their
    // url.
    const keep = (path: string, url: string) =>
      setImages((now) => now.map((image) => (image.path === path ? { path, url } : image)));
    const work = async () => {
      await uploadPending(pictures, upload, keep, isOpen);
      // Keeps the running message up for another 0.8 seconds after the uploads.
      await pause(800);
    };
    return perform(work, { running: '上传中...' });
  };

  const pick = async () => {
    const picked = await Files.pick({ from: 'gallery', multiple: true });
    if (picked.length === 0) return;
    // What exceeds the free places is cut off, not refused as a whole: with 3 of 5 places taken
    // and 4 pictures picked, 2 are free, the first 2 are added and the toast tells the limit.
    const free = MOST_PICTURES - images.length;
    if (picked.length > free) showCenterToast('最多选择5张图片');
    const added = [...images, ...picked.slice(0, free).map(({ path }) => ({ path, url: null }))];
    // The list is shown before the uploads start. It is also passed on directly, because images in
    // this call is still the list from before the picking.
    setImages(added);
    await store(added);
  };

  return {
    images,
    // A full list is told before the gallery permission is asked for, so nobody grants it in vain.
    add: () => {
      if (images.length >= MOST_PICTURES) return void showToast('最多上传5张');
      return PermissionHelper.requestGallery(pick);
    },
    // Hands over the whole list, not just the tile that was tapped.
    retry: () => store(images),
    remove: (path: string) => setImages((now) => now.filter((image) => image.path !== path)),
  };
}

export const EvidenceGrid = ({ images, add, retry, remove }: ReturnType<typeof useEvidence>) => (
  <div class="flex flex-wrap gap-10">
    {images.map((image) => (
      <EvidenceTile key={image.path} image={image} onRetry={retry} onRemove={() => remove(image.path)} />
    ))}
    {images.length < MOST_PICTURES && (
      <button
        type="button"
        aria-label="添加图片"
        class="size-78 grid place-items-center rounded-8 bg-subtle text-tertiary active:opacity-60"
        onClick={() => void add()}
      >
        <Icon name="add" size={28} />
      </button>
    )}
  </div>
);

interface TileProps {
  image: ReportEvidenceImage;
  onRetry: () => unknown;
  onRemove: () => void;
}

/**
 * The preview comes from the file on the phone, so it can be seen before the upload has ended. The
 * url decides the rest: without one the tile is covered by the retry mark and a tap starts storing
 * again, with one a tap opens the picture.
 */
function EvidenceTile({ image: { path, url }, onRetry, onRemove }: TileProps) {
  const [shown, setShown] = useState<string>();
  // Runs again only for another path. If the file can't be read the error is dropped, and the tile
  // keeps its plain background.
  useEffect(() => void Files.url(path).then(setShown, () => {}), [path]);
  return (
    <div class="relative size-78">
      <button
        type="button"
        aria-label={url ? '查看图片' : '重新上传'}
        class="relative size-full rounded-8 overflow-hidden bg-subtle"
        onClick={() => void (url ? pushPage(<PhotoViewerPage image={path} />) : onRetry())}
      >
        {shown && <img src={shown} alt="" class="size-full object-cover" />}
        {!url && (
          <span class="absolute inset-0 grid place-content-center justify-items-center gap-2 bg-black/45 text-12 text-white">
            <Icon name="refresh" size={18} />
            重新上传
          </span>
        )}
      </button>
      <button
        type="button"
        aria-label="删除图片"
        class="absolute -top-12 -right-12 size-36 grid place-items-center"
        onClick={onRemove}
      >
        <span class="size-18 grid place-items-center rounded-full bg-urgent text-white">
          <Icon name="close" size={12} strokeWidth={3} />
        </span>
      </button>
    </div>
  );
}
