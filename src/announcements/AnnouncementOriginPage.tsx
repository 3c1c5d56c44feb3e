/*
 * Lists what one institution has published, under a header with its name, latest date and
 * subscription button. Header and list watch the same provider, so the date appears with the first
 * items. Whether it is subscribed starts as unknown, is asked for at set-up and afterwards follows
 * SubscriptionChangedEvent.
 */
import { useState } from 'preact/hooks';
import { AskerGoneError, errorText, isLoggedIn, needsLogin } from '../net/index.ts';
import { pushLocation, useEvent, useSetUp, useWatch } from '../pages/index.ts';
import { Page } from '../ui/Page.tsx';
import { PagedListView } from '../ui/PagedListView.tsx';
import { showModalSheet } from '../ui/sheet.tsx';
import { showToast } from '../ui/toast.tsx';
import { publisherAnnouncementsProvider } from './announcementLists.ts';
import { announcementCard, subscriptionChoice } from './cardActions.tsx';
import { SheetRows } from './SheetRows.tsx';
import { SubscribeButton } from './SubscribeButton.tsx';
import { isOriginSubscribed, SubscriptionChangedEvent } from './subscriptions.ts';

/** All that one institution has published. */
export function AnnouncementOriginPage({ origin }: { origin: string }) {
  return (
    <Page background="subtle">
      <PagedListView provider={publisherAnnouncementsProvider(origin)} header={<PublisherHeader origin={origin} />}>
        {announcementCard}
      </PagedListView>
    </Page>
  );
}

/** It can be subscribed to all the same. */
function tellOfFailure(failure: unknown): false {
  // A missing login and an AskerGoneError stay silent. The false makes the button offer a
  // subscription after a failed check, where null would leave its place blank.
  if (!(needsLogin(failure) || failure instanceof AskerGoneError)) showToast(errorText(failure));
  return false;
}

function PublisherHeader({ origin }: { origin: string }) {
  // Taken from the first item, so it relies on the order in which the service sends them; an empty
  // list gives undefined and hides the line.
  const latest = useWatch(publisherAnnouncementsProvider(origin), ({ items }) => items[0]?.create_time);
  const [isSubscribed, setSubscribed] = useState<boolean | null>(null);
  useSetUp(async () => {
    const answer = await isOriginSubscribed(origin).catch(tellOfFailure);
    // The event can come while the check is still under way, and what it set is newer. The answer
    // therefore only replaces null: a late false leaves a known true alone.
    setSubscribed((known) => known ?? answer);
  });
  useEvent(SubscriptionChangedEvent, (change) => {
    if (change.origin === origin) setSubscribed(change.isSubscribed);
  });

  const offer = () => {
    if (!isLoggedIn()) return pushLocation('/login');
    const manage = {
      title: '订阅管理',
      note: '编辑管理订阅的单位',
      onClick: () => pushLocation('/gongzhao/subscribe_setting'),
    };
    return showModalSheet((close) => (
      <SheetRows choices={[subscriptionChoice(origin, isSubscribed === true), manage]} close={close} />
    ));
  };

  return (
    <header class="px-20 pt-4 pb-10 flex items-start gap-12">
      <div class="flex-1 min-w-0">
        <h1 class="text-22 font-semibold leading-[1.35] break-words">{origin}</h1>
        {latest && (
          <p class="mt-8 text-12 text-secondary">
            近期招聘公告动态&ensp;<span class="whitespace-nowrap">{latest} 更新</span>
          </p>
        )}
      </div>
      <SubscribeButton isSubscribed={isSubscribed} onClick={offer} />
    </header>
  );
}
