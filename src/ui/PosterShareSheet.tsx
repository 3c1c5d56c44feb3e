/*
 * Shows a sheet with one button for each target and hands the chosen scene to the caller's
 * `share`, together with the function that closes the sheet.
 */
import type { WechatScene } from '../platform/wechat.ts';
import { Icon, type IconName } from './Icon.tsx';
import { useOneAtATime } from './oneAtATime.ts';
import { showModalSheet } from './sheet.tsx';

/**
 * The buttons stand in this order, and `scene` is also their key, so it has to differ between
 * entries.
 */
const targets: { scene: WechatScene; caption: string; icon: IconName; colour: string }[] = [
  { scene: 'moments', caption: '朋友圈', icon: 'moments', colour: '#3b7ded' },
  { scene: 'chat', caption: '微信好友', icon: 'wechat', colour: '#07c160' },
];

type Share = (scene: WechatScene, close: () => void) => unknown;

function PosterShareSheet({ share, close }: { share: Share; close: () => void }) {
  // A tap does not close the sheet by itself: it stays open until `share` calls `close`, also
  // while a picture is still being made.
  const [press] = useOneAtATime((scene: WechatScene) => share(scene, close));
  return (
    <div class="h-110 px-15 pt-15 pb-10 flex">
      {targets.map(({ scene, caption, icon, colour }) => (
        <button
          key={scene}
          type="button"
          class="flex-1 rounded-8 flex flex-col items-center justify-center gap-10 text-14 leading-[1.45] text-link active:opacity-40"
          onClick={() => press(scene)}
        >
          <Icon name={icon} size={30} color={colour} />
          {caption}
        </button>
      ))}
    </div>
  );
}

/** Offers the two places in WeChat where a picture can go; `share` closes the sheet when it has ended. */
export async function showPosterShareSheet(share: Share): Promise<void> {
  await showModalSheet((close) => <PosterShareSheet share={share} close={close} />, {
    label: '分享',
    class: 'rounded-t-16 bg-surface',
  });
}
