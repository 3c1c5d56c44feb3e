import { Files } from './files.ts';
import { callHost, standInByDefault } from './host.ts';

type ShareResult = 'shared' | 'dismissed';

/** Offers a file to the phone's other apps. */
export async function shareFile(path: string): Promise<ShareResult> {
  return (await callHost<ShareResult>('share', 'shareFile', { path }, 0)) ?? 'shared';
}

async function shareFromBrowser(path: string): Promise<ShareResult> {
  const name = path.split('/').at(-1) ?? '';
  const content = await Files.read(path);
  const files = [new File([content], name, { type: content.type })];
  if (navigator.canShare?.({ files })) {
    try {
      await navigator.share({ files });
      return 'shared';
    } catch (failure) {
      if ((failure as Error).name === 'AbortError') return 'dismissed';
      throw failure;
    }
  }
  saveFromBrowser(await Files.url(path), name);
  return 'shared';
}

/** Where there is no app to share with, what would have been sent can still be seen. */
export function saveFromBrowser(url: string, name: string): void {
  const link = document.createElement('a');
  link.href = url;
  link.download = name;
  link.click();
}

standInByDefault('share', { shareFile: (args) => shareFromBrowser((args as { path: string }).path) });
