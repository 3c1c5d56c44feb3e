import { showToast } from '../ui/toast.tsx';
import { resumeWizardProvider } from './ResumeWizardController.ts';
import { NotSentError } from './reasonOf.ts';

/**
 * For an answer that is sent behind the next question. The person hears of one that has to be changed, wherever they are
 * by then; a lost connection is no reason to stop them.
 */
export function sendAnswer(sending: Promise<boolean>): void {
  void sending.then((sent) => {
    const { error } = resumeWizardProvider.read();
    if (!sent && error && !(error instanceof NotSentError)) showToast(error.message, 4000);
  });
}
