import { navigator, useBackGuard, useRoute } from '../pages/index.ts';
import { showAppDialog } from './dialog.tsx';

const UNSAVED = '您还没有保存，离开当前页面会丢失您更改的信息，确定离开？';
const SAVING = '正在保存您更改的信息，确定现在离开？';

/**
 * Asks before typed text is lost, whichever way the page is left. The question goes when it no longer holds. A page may
 * have one of its own for what isn't saved yet.
 */
export function useLeaveGuard(isChanged: () => boolean, ownQuestion?: Parameters<typeof showAppDialog>[0]): void {
  const route = useRoute();
  useBackGuard(() => {
    if (!isChanged()) return true;
    const isSaving = route.isHeld();
    const answered = showAppDialog({
      title: '温馨提示',
      message: isSaving ? SAVING : UNSAVED,
      cancelText: '取消',
      confirmText: '离开',
      onConfirm: (close) => {
        close();
        route.close();
      },
      ...(!isSaving && ownQuestion),
    });
    const question = navigator.top!;
    const stop = navigator.watch(() => {
      if (!route.isOpen() || route.isHeld() !== isSaving) navigator.close(question);
    });
    void answered.then(stop);
    return false;
  });
}
