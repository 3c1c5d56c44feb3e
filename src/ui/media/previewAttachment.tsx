import { pushPage } from '../../pages/index.ts';
import { FilePreviewPage } from '../pages.ts';
import { showLoadingText, showToast } from '../toast.tsx';
import { downloadFileToCache } from './downloads.ts';

/** Fetches a file and shows it, unless the page that asked was left meanwhile. */
export async function previewAttachment(
  address: string,
  fileName: string,
  isOpen: () => boolean,
  { folder = 'im_resume', caption = '加载中...' } = {},
): Promise<void> {
  const url = address.trim();
  if (url === '') return void showToast('附件地址无效');
  const endWaiting = showLoadingText(caption);
  try {
    const path = await downloadFileToCache(url, fileName.trim() || '附件简历', folder);
    if (isOpen()) void pushPage(<FilePreviewPage path={path} />);
  } catch {
    if (isOpen()) showToast('文件下载失败，请重试');
  } finally {
    endWaiting();
  }
}
