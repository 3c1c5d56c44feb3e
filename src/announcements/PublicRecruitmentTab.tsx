/*
 * Places public recruitment and the feed of subscriptions under two header tabs, with a button for
 * the settings at the end. The index held here decides which of the two is shown. The second label
 * carries a badge that it reads from the shared counters by itself.
 */
import { useState } from 'preact/hooks';
import { isLoggedIn } from '../net/index.ts';
import { pushLocation, useWatch } from '../pages/index.ts';
import { mineCountersProvider } from '../subjects/account/MineCountersNotifier.ts';
import { HeaderTabs } from '../ui/HeaderTabs.tsx';
import { Icon } from '../ui/Icon.tsx';
import { PublicRecruitmentListPage } from './PublicRecruitmentListPage.tsx';
import { SubscribedAnnouncementFeedPage } from './SubscribedAnnouncementFeedPage.tsx';

/** What hospitals and authorities publish, and beside it what the candidate has subscribed to. */
export function PublicRecruitmentTab() {
  const [index, choose] = useState(0);
  // The login is checked at the tap and not while drawing, so a login made in the meantime counts
  // at once. Without one the tap leads to the login page instead.
  const openSettings = () => pushLocation(isLoggedIn() ? '/gongzhao/subscribe_setting' : '/login');
  return (
    <HeaderTabs
      tabs={['公开招聘', <SubscriptionLabel key="subscriptions" />]}
      index={index}
      onIndexChange={choose}
      trailing={
        <button
          type="button"
          class="h-48 px-16 flex items-center gap-4 text-12 text-secondary active:opacity-40"
          onClick={() => void openSettings()}
        >
          <Icon name="settings" size={16} />
          订阅设置
        </button>
      }
    >
      {(i) => (i === 0 ? <PublicRecruitmentListPage /> : <SubscribedAnnouncementFeedPage />)}
    </HeaderTabs>
  );
}

function SubscriptionLabel() {
  // A missing counter is read as 0, and 0 shows no badge.
  const count = useWatch(mineCountersProvider, ({ subscribe }) => subscribe ?? 0);
  return (
    <span class="relative">
      订阅
      {count > 0 && (
        <span class="absolute -top-6 left-full -ml-4 min-w-16 h-16 px-4 grid place-items-center rounded-full bg-urgent text-10 leading-none font-medium text-white">
          {count}
        </span>
      )}
    </span>
  );
}
