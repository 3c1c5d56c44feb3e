/*
 * Manages the subscribed institutions: lists them, adds one by name, switches push for each and
 * removes them. The rows and the count in the heading read one shared state in
 * subscriptionsProvider, so no row keeps a copy of its own. Changes go through its holder or the
 * subscription actions, and setting up the page loads the list anew.
 */
import { pushLocation, pushSlideUpRoute, useHolder, useSetUp, useWatch } from '../pages/index.ts';
import { SuggestInputPage } from '../subjects/writing/pages.ts';
import { Icon } from '../ui/Icon.tsx';
import { Page } from '../ui/Page.tsx';
import { PageStateView } from '../ui/PageStateView.tsx';
import { PrimaryButtonBar } from '../ui/PrimaryButtonBar.tsx';
import { perform } from '../ui/perform.ts';
import { ToggleSwitch } from '../ui/ToggleSwitch.tsx';
import type { InstitutionSubscription } from './records.ts';
import { subscribeTo, unsubscribeFrom } from './subscriptionActions.tsx';
import { subscriptionsProvider } from './subscriptions.ts';

/**
 * For display only: the limit is kept behind subscribe, which rejects the one too many. The
 * paragraph under the heading writes out 20 as well, so the two have to change together.
 */
const MOST = 20;
const LONGEST_NAME = 50;

async function addInstitution(): Promise<void> {
  const name = await pushSlideUpRoute<string>(<SuggestInputPage type="company" content="" maxLength={LONGEST_NAME} />);
  // Leaving without a name, or with nothing but blanks, ends here without a request. The name is
  // sent trimmed, since it is also the key by which the service knows the institution.
  if (name?.trim()) await subscribeTo(name.trim(), '添加订阅单位成功', '添加失败');
}

/** The institutions that the candidate follows, and which of them may push what they publish. */
export function AnnouncementSubscriptionPage() {
  const { load } = useHolder(subscriptionsProvider);
  const { items, status, error } = useWatch(subscriptionsProvider);
  useSetUp(() => void load());
  return (
    <Page bottom={<PrimaryButtonBar caption="添加订阅单位" onClick={addInstitution} />}>
      <header class="px-20 pb-20 border-b border-second">
        <h1 class="text-24 font-semibold">
          订阅单位
          <span class="ml-10 text-16">
            <span class="text-link">{items?.length ?? 0}</span>/{MOST}
          </span>
        </h1>
        <p class="mt-10 text-13 leading-[1.6] text-secondary">
          添加您关注的单位发布的公告，及时掌握招聘公告通知，最多可订阅20家发布单位。新订阅的消息推送默认关闭，可按单位单独开启。
        </p>
      </header>
      <PageStateView status={status} error={error} onRetry={load} of={items}>
        {(subscriptions) => subscriptions.map((one) => <SubscriptionRow key={one.resource} subscription={one} />)}
      </PageStateView>
    </Page>
  );
}

function SubscriptionRow({ subscription }: { subscription: InstitutionSubscription }) {
  const { setPush, load } = useHolder(subscriptionsProvider);
  // The name serves as the key too: setPush, unsubscribing and the institution's page all take it.
  const name = subscription.resource ?? '';
  // Anything but 1, a missing value included, counts as switched off.
  const isPushed = subscription.push === 1;

  const switchPush = async (on: boolean) => {
    const done = on ? '已开启该单位的公告推送' : '已关闭该单位的公告推送';
    // The switch shows the shared state and not the tap, so after a failure the list is loaded
    // again to show what the service really holds.
    await perform(() => setPush(name, on ? 1 : 0), { done, failed: '设置失败，请重试', onFailure: load });
  };

  return (
    <div class="min-h-72 pl-20 pr-8 flex items-center gap-10 border-b-[0.5px] border-second">
      <button
        type="button"
        class="flex-1 min-w-0 py-12 text-left active:opacity-60"
        onClick={() => void pushLocation('/gongzhao/origin', name)}
      >
        <span class="block text-15 font-medium leading-[1.4] line-clamp-2 break-words">{name}</span>
        <span class={`mt-4 block text-12 ${isPushed ? 'text-secondary' : 'text-tertiary'}`}>
          {isPushed ? '推送已开启' : '推送已关闭'}
        </span>
      </button>
      <ToggleSwitch label={`${name}：公告推送`} value={isPushed} onChange={switchPush} />
      <button
        type="button"
        aria-label={`取消订阅${name}`}
        class="size-48 grid place-items-center text-tertiary active:opacity-40"
        onClick={() => void unsubscribeFrom(name, `确定取消订阅「${name}」吗？`)}
      >
        <Icon name="close" size={18} />
      </button>
    </div>
  );
}
