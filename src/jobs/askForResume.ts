import { goToLocation } from '../pages/index.ts';
import { confirmed } from '../ui/dialog.tsx';

/** For what needs an online resume. */
export async function askForResume(message: string, confirmText: string): Promise<void> {
  if (await confirmed({ message, confirmText })) goToLocation('/my/resume');
}
