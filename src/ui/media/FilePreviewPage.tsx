/*
 * Opens a local file in the phone's viewer once the page has drawn its first frame, and offers
 * buttons to open it again or share it. A flag keeps the automatic opening from happening twice;
 * the button clears it first.
 */
import { useRef } from 'preact/hooks';
import { useAfterFirstFrame, useRoute } from '../../pages/index.ts';
import { previewFileNatively } from '../../platform/filePreview.ts';
import type { HostError } from '../../platform/host.ts';
import { shareFile } from '../../platform/share.ts';
import { Page } from '../Page.tsx';
import { perform } from '../perform.ts';
import { ThemedButton } from '../ThemedButton.tsx';
import { TitleAction } from '../TitleAction.tsx';
import { showToast } from '../toast.tsx';

/** Hands a local file to the phone's own viewer, and stays to open it again or to share it. */
export function FilePreviewPage({ path }: { path: string }) {
  const { isOpen } = useRoute();
  const opened = useRef(false);

  const openPreview = async () => {
    if (opened.current) return;
    // Set before the wait, so a second call during the opening does nothing. It stays set after a
    // failure too, and only openAgain clears it.
    opened.current = true;
    try {
      await previewFileNatively(path);
    } catch (failure) {
      // The viewer may fail after the person has left; then no toast appears over another page.
      if (isOpen()) showToast(`预览失败: ${(failure as Error).message || (failure as HostError).code}`, 4000);
    }
  };
  const openAgain = () => {
    opened.current = false;
    return openPreview();
  };
  const share = async () => {
    const result = await perform(() => shareFile(path), { failed: '分享失败', tell: showToast });
    if (result === 'dismissed') console.log('Did you not like the pictures?');
  };

  useAfterFirstFrame(() => void openPreview());

  return (
    <Page title="文件预览" right={<TitleAction icon="share" label="分享" onClick={share} />}>
      <div class="h-full flex flex-col items-center justify-center gap-16 px-30 text-center">
        <p class="text-secondary">若未自动打开预览，请点击下方按钮</p>
        <ThemedButton label="打开预览" class="px-24" onClick={openAgain} />
      </div>
    </Page>
  );
}
