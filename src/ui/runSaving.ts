import { type ApiError, errorText } from '../net/index.ts';
import { showCenterToast, showLoadingText } from './toast.tsx';

/** Saves, or deletes, with a sign that it is under way, and tells how it went. True when it is done. */
export async function runSaving(
  texts: { running: string; done: string },
  editor: { readonly state: { error: ApiError | null } },
  run: () => Promise<boolean>,
): Promise<boolean> {
  const close = showLoadingText(texts.running);
  try {
    const done = await run();
    showCenterToast(done ? texts.done : errorText(editor.state.error, '操作失败，请稍后重试'));
    return done;
  } finally {
    close();
  }
}
