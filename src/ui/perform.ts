import { type ApiError, errorText, rememberSession, toApiError } from '../net/index.ts';
import { navigator } from '../pages/index.ts';
import { type confirmed, showAppDialog } from './dialog.tsx';
import type { DialogAnswers } from './dialogAnswers.ts';
import { showCenterToast, showLoadingText } from './toast.tsx';

interface Words {
  /** Stands over the page while the work runs. Without it the page stays as it is. */
  running?: string;
  /** Told when it is done. */
  done?: string;
  /** Told when it failed, and neither the service nor the network says why. */
  otherwise?: string;
  /** Told when it failed, whatever the reason. */
  failed?: string;
  /** What else the page does about a failure, once it is told. */
  onFailure?: (error: ApiError) => unknown;
  /** How it is told: in the middle of the screen unless the page has another way. */
  tell?: (text: string) => unknown;
}

/** What came of it; work that brings nothing is done all the same. */
type Done<T> = T extends object | string | number | boolean ? T : true;

/**
 * Does what a person has asked for, and tells how it went. Brings what the work brought, or true when that was nothing;
 * null when it failed, when the same page is still busy with an earlier tap, and when the person has left the page:
 * then there is nothing more to do on it.
 */
export async function perform<T>(work: () => Promise<T>, words: Words = {}): Promise<Done<T> | null> {
  const { running, done, otherwise, failed, onFailure, tell = showCenterToast } = words;
  const page = navigator.top;
  const isSameSession = rememberSession();
  if (running !== undefined && page?.held) return null;
  const close = running === undefined ? undefined : showLoadingText(running);
  try {
    const result = await work();
    if (done && isSameSession()) tell(done);
    return page?.leaving ? null : ((result ?? true) as Done<T>);
  } catch (failure) {
    if (failure instanceof TypeError) console.error('the app failed', failure);
    if (!isSameSession()) return null;
    tell(failed ?? errorText(failure, otherwise));
    onFailure?.(toApiError(failure));
    return null;
  } finally {
    close?.();
  }
}

/**
 * Asks first, and does it under the question, which stays open after a failure. True when it was done, also for whoever
 * has left the question meanwhile.
 */
export async function performAsked(
  question: Parameters<typeof confirmed>[0] & Pick<DialogAnswers, 'onCancel'>,
  work: () => Promise<unknown>,
  words: Words,
): Promise<boolean> {
  let isDone = false;
  let working: Promise<unknown> | undefined;
  const onConfirm = (close: () => void) => {
    working = perform(async () => {
      await work();
      isDone = true;
      close();
    }, words);
    return working;
  };
  await showAppDialog({ cancelText: '取消', ...question, onConfirm });
  await working;
  return isDone;
}
