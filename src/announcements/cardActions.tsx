import { errorText, isLoggedIn, toApiError } from '../net/index.ts';
import { pushLocation } from '../pages/index.ts';
import type { AnnouncementItem } from '../records/announcements.ts';
import { AnnouncementListItem } from '../subjects/announcements/AnnouncementListItem.tsx';
import { showTitledBottomSheet } from '../ui/sheet.tsx';
import { showLoadingText, showToast } from '../ui/toast.tsx';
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

async function toggleFavourite(id: number, isCollected: boolean): Promise<void> {
  const endWaiting = showLoadingText('操作中...');
  const detail = announcementDetailProvider(id).holder;
  const changed = await detail.toggleCollect().finally(endWaiting);
  const done = isCollected ? '取消收藏成功' : '收藏成功';
  showToast(changed ? done : errorText(detail.state.error, '操作失败，请稍后重试'));
}

/** Asks how things stand, then offers to keep the announcement and to subscribe to its institution. */
export async function showAnnouncementActions({ id, origin: publisher }: AnnouncementItem): Promise<void> {
  if (!isLoggedIn()) return void pushLocation('/login');
  if (!id) return;
  const origin = publisher ?? '';
  const endWaiting = showLoadingText('请稍后...');
  let isCollected: boolean;
  let isSubscribed: boolean;
  try {
    const [collected, subscribed] = await Promise.all([
      AnnouncementCollectCheckApi.check(id),
      SubscriptionApi.check(origin),
    ]);
    isCollected = collected.data === true;
    isSubscribed = subscribed.data === true;
  } catch (failure) {
    return void showToast(errorText(toApiError(failure), '网络不太顺畅，请稍后重试'));
  } finally {
    endWaiting();
  }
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
