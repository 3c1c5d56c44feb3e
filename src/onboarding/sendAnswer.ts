import { errorText } from '../net/index.ts';
import { showToast } from '../ui/toast.tsx';
import { NotSentError } from './reasonOf.ts';

/**
 * For an answer that is sent behind the next question. The person hears of one that has to be changed, wherever they are
 * by then; a lost connection is no reason to stop them.
 */
export function sendAnswer(sending: Promise<void>): void {
  sending.catch((failure) => {
    if (!(failure instanceof NotSentError)) showToast(errorText(failure), 4000);
  });
}
