import { useBackGuard, useRoute } from '../pages/index.ts';
import { showAppDialog } from './dialog.tsx';

/** Asks before typed text is lost, whichever way the page is left. */
export function useLeaveGuard(isChanged: () => boolean): void {
  const route = useRoute();
  useBackGuard(() => {
    if (!isChanged()) return true;
    void showAppDialog({
      title: '温馨提示',
      message: '您还没有保存，离开当前页面会丢失您更改的信息，确定离开？',
      cancelText: '取消',
      confirmText: '离开',
      onConfirm: (close) => {
        close();
        route.close();
      },
    });
    return false;
  });
}
