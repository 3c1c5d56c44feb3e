import { showFailure } from '../ui/showFailure.ts';
import { showLoadingText } from '../ui/toast.tsx';

/** Sends a change, with a sign that it is under way. False when it was not done: the person has been told why. */
export async function sent(change: () => Promise<unknown>, caption = '保存中..'): Promise<boolean> {
  const close = showLoadingText(caption);
  try {
    await change();
    return true;
  } catch (failure) {
    showFailure(failure);
    return false;
  } finally {
    close();
  }
}
