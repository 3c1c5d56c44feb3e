import { errorText, ResponseError } from '../net/index.ts';
import { joined } from '../records/joined.ts';
import { confirmed } from '../ui/dialog.tsx';
import { perform } from '../ui/perform.ts';
import { showToast } from '../ui/toast.tsx';
import { subscriptionsProvider } from './subscriptions.ts';

/** Says what failed, and why as far as that is known. */
function change(run: () => Promise<void>, done: string, failed: string): Promise<true | null> {
  const explained = async () => {
    try {
      await run();
    } catch (failure) {
      throw new ResponseError(0, joined('：', failed, errorText(failure, '')));
    }
  };
  return perform(explained, { running: '操作中...', done, tell: showToast });
}

/** Subscribes, and offers to push what the institution publishes from now on. */
export async function subscribeTo(origin: string, done = '订阅成功', failed = '订阅失败'): Promise<void> {
  if (await change(() => subscriptionsProvider.holder.subscribe(origin), done, failed)) await showPushPrompt(origin);
}

/** Asks first when it isn't clear from where it was tapped. */
export async function unsubscribeFrom(origin: string, question?: string): Promise<void> {
  if (question && !(await confirmed({ message: question }))) return;
  await change(() => subscriptionsProvider.holder.cancel(origin), '取消订阅成功', '取消订阅失败');
}

async function showPushPrompt(origin: string): Promise<void> {
  const isWanted = await confirmed({
    title: '订阅成功',
    message: `是否接收【${origin}】的招聘公告推送？开启后，该单位发布新公告时将推送提醒，可随时在订阅管理中关闭。`,
    cancelText: '暂不接收',
    confirmText: '接收推送',
  });
  const words = { done: '已开启该单位的公告推送', failed: '推送开启失败，可稍后在订阅管理中开启' };
  if (isWanted) await perform(() => subscriptionsProvider.holder.setPush(origin, 1), words);
}
