/*
 * Checks an attachment's address, downloads the file to the cache under a loading sign, and opens
 * the preview on the resulting path.
 */
import { pushPage } from '../../pages/index.ts';
import { FilePreviewPage } from '../pages.ts';
import { perform } from '../perform.ts';
import { showToast } from '../toast.tsx';
import { downloadFileToCache } from './downloads.ts';

/** Fetches a file and shows it, unless the page that asked was left meanwhile. */
export async function previewAttachment(
  address: string,
  fileName: string,
  { folder = 'im_resume', caption = '加载中...' } = {},
): Promise<void> {
  const url = address.trim();
  if (url === '') return void showToast('附件地址无效');
  const fetchFile = () => downloadFileToCache(url, fileName.trim() || '附件简历', folder);
  const path = await perform(fetchFile, { running: caption, failed: '文件下载失败，请重试', tell: showToast });
  // Null stands for a failure, a busy page or a page left meanwhile; none of them opens a preview.
  if (path) void pushPage(<FilePreviewPage path={path} />);
}
