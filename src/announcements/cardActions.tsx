import { isLoggedIn } from '../net/index.ts';
import { pushLocation } from '../pages/index.ts';
import type { AnnouncementItem } from '../records/announcements.ts';
import { AnnouncementListItem } from '../subjects/announcements/AnnouncementListItem.tsx';
import { perform } from '../ui/perform.ts';
import { showTitledBottomSheet } from '../ui/sheet.tsx';
import { showToast } from '../ui/toast.tsx';
import { AnnouncementCollectCheckApi } from './AnnouncementCollectCheckApi.ts';
import { announcementDetailProvider } from './AnnouncementDetailController.ts';
import { hideAnnouncement } from './hiddenAnnouncements.ts';
import { type SheetChoice, SheetRows } from './SheetRows.tsx';
import { SubscriptionApi } from './SubscriptionApi.ts';
import { subscribeTo, unsubscribeFrom } from './subscriptionActions.tsx';

/** The row that subscribes to an institution, or ends it. */
export const subscriptionChoice = (origin: string, isSubscribed: boolean): SheetChoice =>
  isSubscribed
    ? {
        title: '取消订阅单位',
        note: `不再接收【${origin}】最新公告`,
        mark: 'clear',
        onClick: () => unsubscribeFrom(origin),
      }
    : { title: '订阅单位', note: `接收【${origin}】最新公告`, onClick: () => subscribeTo(origin) };

function toggleFavourite(id: number, isCollected: boolean): Promise<unknown> {
  const words = { running: '操作中...', done: isCollected ? '取消收藏成功' : '收藏成功', tell: showToast };
  return perform(() => announcementDetailProvider(id).holder.toggleCollect(isCollected), words);
}

/** Asks how things stand, then offers to keep the announcement and to subscribe to its institution. */
export async function showAnnouncementActions({ id, origin: publisher }: AnnouncementItem): Promise<void> {
  if (!isLoggedIn()) return void pushLocation('/login');
  if (!id) return;
  const origin = publisher ?? '';
  const ask = () => Promise.all([AnnouncementCollectCheckApi.check(id), SubscriptionApi.check(origin)]);
  const answers = await perform(ask, { running: '请稍后...', tell: showToast });
  if (!answers) return;
  const [isCollected, isSubscribed] = answers.map(({ data }) => data === true) as [boolean, boolean];
  const favourite: SheetChoice = {
    title: isCollected ? '取消收藏公告' : '收藏公告',
    mark: isCollected ? 'clear' : undefined,
    onClick: () => toggleFavourite(id, isCollected),
  };
  await showTitledBottomSheet((close) => (
    <SheetRows choices={[favourite, subscriptionChoice(origin, isSubscribed)]} close={close} />
  ));
}

/** Offers to leave an announcement out of the subscriptions from now on. */
export const showHideSheet = ({ id }: AnnouncementItem): Promise<unknown> =>
  showTitledBottomSheet((close) => (
    <SheetRows
      choices={[
        {
          title: '屏蔽此条公告',
          mark: 'clear',
          onClick: () => {
            if (id) hideAnnouncement(id);
            showToast('已屏蔽该公告');
          },
        },
      ]}
      close={close}
    />
  ));

/** A row of a list of announcements, with all that can be done with it. */
export const announcementCard = (item: AnnouncementItem, index: number) => (
  <AnnouncementListItem key={item.id ?? index} item={item} onMore={showAnnouncementActions} />
);
