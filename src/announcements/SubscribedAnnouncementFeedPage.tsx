/*
 * Shows what the subscribed institutions have published, one card for each group, or a prompt to
 * log in. A card passes its group's list through shownInFeed together with the hidden ids, so what
 * appears depends on the feed and on shared local state. The title and the row at the bottom both
 * lead to the institution's page, while the icons open sheets for the institution or for one
 * announcement.
 */
import { loginUserProvider } from '../net/index.ts';
import { pushLocation, useWatch } from '../pages/index.ts';
import type { AnnouncementItem } from '../records/announcements.ts';
import { AnnouncementCard } from '../subjects/announcements/AnnouncementListItem.tsx';
import { Icon } from '../ui/Icon.tsx';
import { PagedListView } from '../ui/PagedListView.tsx';
import { PlaceholderKind, StatusPlaceholderView } from '../ui/StatusPlaceholderView.tsx';
import { showTitledBottomSheet } from '../ui/sheet.tsx';
import { showHideSheet, subscriptionChoice } from './cardActions.tsx';
import { hiddenAnnouncementsProvider, shownInFeed } from './hiddenAnnouncements.ts';
import type { SubscriptionFeedGroup } from './records.ts';
import { SheetRows } from './SheetRows.tsx';
import { subscriptionFeedProvider } from './subscriptions.ts';

/**
 * The settings are reached from two places, the empty feed and the sheet of a card.
 */
const openSubscriptions = () => void pushLocation('/gongzhao/subscribe_setting');

/** What the subscribed institutions have published, one after the other. */
export function SubscribedAnnouncementFeedPage() {
  // Watching the user, rather than asking once, lets the page change over by itself at login and
  // logout. A user without an id counts as not logged in.
  const isLoggedIn = useWatch(loginUserProvider, ({ user }) => Boolean(user?.id));
  return (
    <div class="h-full bg-subtle">
      {isLoggedIn ? (
        <Feed />
      ) : (
        <StatusPlaceholderView kind={PlaceholderKind.notLogin} onButton={() => void pushLocation('/login')} />
      )}
    </div>
  );
}

/**
 * As a component of its own this is mounted only for a logged-in user, so the page doesn't use
 * subscriptionFeedProvider before that.
 */
const Feed = () => (
  <PagedListView
    provider={subscriptionFeedProvider}
    empty={
      <StatusPlaceholderView
        kind={PlaceholderKind.empty}
        text="订阅关注的单位，新公告会出现在这里"
        buttonText="添加订阅单位"
        onButton={openSubscriptions}
      />
    }
  >
    {(group, index) => <SubscriptionFeedGroupCard key={group.origin ?? index} group={group} />}
  </PagedListView>
);

/**
 * Compared with the list as it was sent, hidden ones included: 3 sent with 2 of them hidden still
 * offer the way to the rest, and 2 sent do not.
 */
const MORE_THAN = 2;

function SubscriptionFeedGroupCard({ group }: { group: SubscriptionFeedGroup }) {
  // Each card watches the hidden ids, so a change to them redraws its rows without loading the
  // feed again.
  const hidden = useWatch(hiddenAnnouncementsProvider);
  const origin = group.origin ?? '';
  const openOrigin = () => void pushLocation('/gongzhao/origin', origin);
  // The choice is built with a fixed true, because a group stands in this feed only for an
  // institution that is subscribed to.
  const offer = () =>
    showTitledBottomSheet((close) => (
      <SheetRows
        choices={[subscriptionChoice(origin, true), { title: '订阅管理', onClick: openSubscriptions }]}
        close={close}
      />
    ));
  return (
    <section class="mx-12 mt-10 rounded-12 bg-surface overflow-hidden">
      <div class="flex items-center border-b-[0.5px] border-second">
        <button type="button" class="flex-1 min-w-0 h-48 pl-15 text-left active:opacity-60" onClick={openOrigin}>
          <h2 class="truncate text-16 font-semibold">{origin}</h2>
        </button>
        <button
          type="button"
          aria-label={`${origin}：更多操作`}
          class="size-48 grid place-items-center text-tertiary active:opacity-40"
          onClick={() => void offer()}
        >
          <Icon name="more" size={18} />
        </button>
      </div>
      {shownInFeed(group.list, hidden).map((item) => (
        <SubscriptionFeedItem key={item.id} item={item} />
      ))}
      {(group.list?.length ?? 0) > MORE_THAN && (
        <button
          type="button"
          class="w-full h-50 flex items-center justify-center gap-2 text-13 text-secondary active:bg-second"
          onClick={openOrigin}
        >
          查看更多
          <Icon name="chevronRight" size={14} />
        </button>
      )}
    </section>
  );
}

/**
 * The cross concerns this one announcement, unlike the icon at the head of the card. Staffing is
 * passed on only for '编内'; for other values the card gets null.
 */
const SubscriptionFeedItem = ({ item }: { item: AnnouncementItem }) => (
  <AnnouncementCard
    item={item}
    staffing={item.organization === '编内' ? item.organization : null}
    action={{ icon: 'close', label: '屏蔽此条公告', onClick: () => showHideSheet(item) }}
    class="border-b-[0.5px] border-second last:border-0"
  />
);
