import { loginUserProvider } from '../net/index.ts';
import { goToLocation } from '../pages/index.ts';
import { showAppDialog } from '../ui/dialog.tsx';

/** Away from every page of the person, to where the app decides anew what to show. */
export async function leaveAccount(): Promise<void> {
  await loginUserProvider.holder.logout();
  goToLocation('/splash');
}

export const askToLogOut = (): Promise<void> =>
  showAppDialog({ message: '确定要退出当前账号吗？', cancelText: '取消', onConfirm: leaveAccount });
