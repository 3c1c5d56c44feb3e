import { Files } from './files.ts';
import { callHost, HostError, standInByDefault } from './host.ts';

const CHANNEL = 'native_file_preview';

/** The phone's own viewer for documents. */
const NativeFilePreview = {
  async previewFile(path: string): Promise<void> {
    // The 0 lifts the time limit of `callHost`.
    await callHost(CHANNEL, 'previewFile', { file: path }, 0);
  },
};

export const previewFileNatively = (path: string): Promise<void> => NativeFilePreview.previewFile(path);

async function previewInBrowser(path: string): Promise<void> {
  if (!window.open(await Files.url(path))) throw new HostError('blocked', '浏览器拦截了新窗口');
}

standInByDefault(CHANNEL, { previewFile: (args) => previewInBrowser((args as { file: string }).file) });
