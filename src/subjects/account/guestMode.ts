import { goToLocation } from '../../pages/index.ts';
import { AppStorage } from '../../platform/AppStorage.ts';
import { showAppDialog } from '../../ui/dialog.tsx';

/** Leads a guest back to the consent page. */
export function exitGuestMode(): void {
  void AppStorage.setBool('guestMode', false);
  goToLocation('/launch_privacy');
}

/** For what a guest can't have without consent; the message says why. */
export const showConsentReminder = (message: string): Promise<void> =>
  showAppDialog({
    title: '隐私授权提示',
    message,
    cancelText: '取消',
    confirmText: '去授权',
    dismissible: false,
    onConfirm: exitGuestMode,
  });
