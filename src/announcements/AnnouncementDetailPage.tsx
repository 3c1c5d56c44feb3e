/*
 * Shows one announcement, taken from the controller that is kept under its id. The page watches
 * that controller's provider, and what the title actions and the retry change there comes back
 * through the same watch. Once there is data, the content is laid out as a column of cards, where
 * attachments and timelines without entries are left out. Collecting and subscribing need a login
 * and lead to the login page without one.
 */
import { useState } from 'preact/hooks';
import { isLoggedIn } from '../net/index.ts';
import { pushLocation, useHolder, useSetUp, useWatch } from '../pages/index.ts';
import { ensureWeChatRegistered } from '../platform/wechat.ts';
import { Page } from '../ui/Page.tsx';
import { PageStateView } from '../ui/PageStateView.tsx';
import { perform } from '../ui/perform.ts';
import { TitleAction } from '../ui/TitleAction.tsx';
import { showToast } from '../ui/toast.tsx';
import { AnnouncementContentCard } from './AnnouncementContentCard.tsx';
import { announcementDetailProvider } from './AnnouncementDetailController.ts';
import { AnnouncementAttachmentsCard } from './attachments.tsx';
import type { AnnouncementDetail, AnnouncementDetailData } from './records.ts';
import { SubscribeButton } from './SubscribeButton.tsx';
import { AnnouncementSharing } from './sharing.tsx';
import { MedicalStaffGroupCard } from './staffGroup.tsx';
import { subscribeTo, unsubscribeFrom } from './subscriptionActions.tsx';
import { AnnouncementHistoryTimeline, AnnouncementProcessTimeline } from './timelines.tsx';

/** One announcement: what it says, its files, and how the recruitment goes on. */
export function AnnouncementDetailPage({ id }: { id: number }) {
  const provider = announcementDetailProvider(id);
  const detail = useHolder(provider);
  const { data, status, error } = useWatch(provider);
  // The initialiser runs only at the first render, so later renders share one object, bound to the
  // id of that first render.
  const [sharing] = useState(() => new AnnouncementSharing(id));
  // A failure is swallowed here, since the announcement can be read without WeChat.
  useSetUp(() => void ensureWeChatRegistered().catch(() => {}));

  // Without a login the tap ends at the login page; this handler does not collect the announcement
  // afterwards.
  const toggleFavourite = async () => {
    if (!isLoggedIn()) return pushLocation('/login');
    // `toggleCollect` can be passed without its object because the controller defines it as an
    // arrow function. It sets the star only through the published data, which is why the button
    // reads `data.is_collect` and keeps no state of its own.
    await perform(detail.toggleCollect, { tell: showToast });
  };

  return (
    <Page
      title="公告详情"
      background="subtle"
      right={
        data && (
          <>
            <TitleAction icon="star" label="收藏" pressed={data.is_collect === true} onClick={toggleFavourite} />
            <TitleAction icon="share" label="分享" onClick={sharing.showSheet} />
          </>
        )
      }
    >
      <PageStateView status={status} error={error} onRetry={() => void detail.load()} of={data}>
        {(announcement) => (
          <div class={announcement.detail?.files?.length ? 'pb-50' : 'pb-20'}>
            <Content id={id} data={announcement} />
          </div>
        )}
      </PageStateView>
    </Page>
  );
}

/**
 * `detail` and the two lists can be missing independently of each other, so each is checked for
 * itself. The lengths are compared with 0 because a bare length of 0 would appear on the page as a
 * digit.
 */
function Content({ id, data }: { id: number; data: AnnouncementDetailData }) {
  const { detail, process_list: steps, history_list: groups } = data;
  return (
    <>
      <header class="px-20 pt-6">
        <h1 class="text-18 font-semibold leading-[1.45] break-words select-text">{detail?.title}</h1>
        <p class="mt-10 flex flex-wrap gap-6">
          {detail?.cat_name?.map((name) => (
            <span key={name} class="px-6 py-2 rounded-4 bg-secondary/8 text-11 text-secondary">
              {name}
            </span>
          ))}
        </p>
      </header>
      <AnnouncementFactsCard detail={detail} isSubscribed={data.is_subscribe} />
      <AnnouncementContentCard content={detail?.content} />
      {detail?.files && detail.files.length > 0 && <AnnouncementAttachmentsCard files={detail.files} />}
      <MedicalStaffGroupCard data={data} />
      {steps && steps.length > 0 && <AnnouncementProcessTimeline steps={steps} shownId={id} />}
      {groups && groups.length > 0 && <AnnouncementHistoryTimeline groups={groups} shownId={id} />}
    </>
  );
}

interface FactsProps {
  detail: AnnouncementDetail | null;
  /**
   * Null as long as it is not known whether the institution is subscribed to; the controller
   * publishes the answer after the text has arrived.
   */
  isSubscribed: boolean | null;
}

/** Who publishes it, and until when one can apply. */
function AnnouncementFactsCard({ detail, isSubscribed }: FactsProps) {
  // The name of the institution serves as its key, for its own page as well as for subscribing, so
  // it is passed on exactly as received.
  const origin = detail?.origin ?? '';
  // Null counts as not subscribed, so a tap before the answer is there subscribes. Only
  // unsubscribing brings a question along. The card changes nothing itself: the controller hears
  // of the new subscription as an event and publishes it, and `isSubscribed` follows.
  const changeSubscription = () => {
    if (!isLoggedIn()) return pushLocation('/login');
    if (!isSubscribed) return subscribeTo(origin);
    return unsubscribeFrom(origin, `确定取消订阅「${origin}」吗？取消后将不再接收该单位的订阅消息`);
  };
  return (
    <div class="mx-10 mt-12 px-10 py-8 flex items-center gap-10 rounded-8 bg-surface text-12">
      <div class="flex-1 min-w-0">
        <button
          type="button"
          class="max-w-full min-h-40 -mt-8 flex items-center active:opacity-60"
          onClick={() => void pushLocation('/gongzhao/origin', origin)}
        >
          <span class="shrink-0 text-secondary">发布单位：</span>
          <span class="truncate text-link underline underline-offset-3 decoration-outline">{origin}</span>
        </button>
        <p class="min-h-28 flex items-center">
          <span class="text-secondary">截止时间：</span>
          {detail?.end_time}
        </p>
      </div>
      {origin && <SubscribeButton isSubscribed={isSubscribed} onClick={changeSubscription} />}
    </div>
  );
}
