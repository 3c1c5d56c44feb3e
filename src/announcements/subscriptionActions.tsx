import { errorText } from '../net/index.ts';
import { showAppDialog } from '../ui/dialog.tsx';
import { showCenterToast, showLoadingText, showToast } from '../ui/toast.tsx';
import { subscriptionsProvider } from './subscriptions.ts';

/** Runs a change of the subscriptions with a sign that it is under way, and tells how it went. */
async function tell(run: () => Promise<boolean>, done: string, failed: string): Promise<boolean> {
  const endWaiting = showLoadingText('操作中...');
  try {
    const changed = await run();
    const reason = errorText(subscriptionsProvider.read().error, '');
    showToast(changed ? done : [failed, reason].filter(Boolean).join('：'));
    return changed;
  } finally {
    endWaiting();
  }
}

/** Subscribes, and offers to push what the institution publishes from now on. */
export async function subscribeTo(origin: string, done = '订阅成功', failed = '订阅失败'): Promise<void> {
  const { subscribe } = subscriptionsProvider.holder;
  if (await tell(() => subscribe(origin), done, failed)) void showPushPrompt(origin);
}

export async function unsubscribeFrom(origin: string): Promise<void> {
  const { cancel } = subscriptionsProvider.holder;
  await tell(() => cancel(origin), '取消订阅成功', '取消订阅失败');
}

export const showPushPrompt = (origin: string): Promise<void> =>
  showAppDialog({
    title: '订阅成功',
    message: `是否接收【${origin}】的招聘公告推送？开启后，该单位发布新公告时将推送提醒，可随时在订阅管理中关闭。`,
    cancelText: '暂不接收',
    confirmText: '接收推送',
    onConfirm: async (close) => {
      close();
      const done = await subscriptionsProvider.holder.setPush(origin, 1);
      showCenterToast(done ? '已开启该单位的公告推送' : '推送开启失败，可稍后在订阅管理中开启');
    },
  });
