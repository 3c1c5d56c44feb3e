import { callHost, onPhone, standIn } from './host.ts';

/** Opens an address in the app that the phone has for it: a browser, a shop. False when none opened. */
export const openOutside = async (url: string): Promise<boolean> =>
  (await callHost<boolean>('outside', 'open', { url }).catch(() => false)) === true;

/** Ends the app at once, without a question. */
export async function endProcess(): Promise<void> {
  await callHost('outside', 'endProcess');
}

function openInBrowser(url: string): boolean {
  const opened = window.open(url);
  if (opened) opened.opener = null;
  return opened !== null;
}

/** A page that was not opened by a script may not close itself, so it becomes an empty one. */
function endPage(): void {
  window.close();
  if (!window.closed) location.replace('about:blank');
}

if (!onPhone()) {
  standIn('outside', {
    open: (args) => openInBrowser((args as { url: string }).url),
    endProcess: endPage,
  });
}
