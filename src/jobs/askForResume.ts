import { goToLocation } from '../pages/index.ts';
import { showAppDialog } from '../ui/dialog.tsx';

/** For what needs an online resume. */
export const askForResume = (message: string, confirmText: string): Promise<void> =>
  showAppDialog({
    message,
    cancelText: '取消',
    confirmText,
    onConfirm: () => goToLocation('/my/resume'),
  });
