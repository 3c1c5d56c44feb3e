import type { ApiError } from '../net/index.ts';
import { useListen, useRoute } from '../pages/index.ts';
import { showToast } from '../ui/toast.tsx';
import { NotSentError } from './reasonOf.ts';
import { resumeWizardProvider } from './ResumeWizardController.ts';

/** Answers are sent behind the next question. The person hears of those that must be changed, not of a lost connection. */
export function useRefusals(): void {
  const route = useRoute();
  useListen(
    resumeWizardProvider,
    (error: ApiError | null) => {
      if (error && !(error instanceof NotSentError) && route.isInSight()) showToast(error.message, 4000);
    },
    ({ error }) => error,
  );
}
