/*
 * Shows the candidate's items in three tabs: what is held, what was credited and what was used.
 * MemberAssetsPage keeps the index, and KeepAliveTabs calls the function at that position in lists
 * to build the tab. Each list takes its entries from a provider in myItems.ts and draws them with
 * its own row component, while the rows share Card and Name for their common look.
 */
import type { ComponentChildren } from 'preact';
import { useRef, useState } from 'preact/hooks';
import { pushLocation } from '../pages/index.ts';
import { AppTabBar, type FollowTabs } from '../ui/AppTabBar.tsx';
import { KeepAliveTabs } from '../ui/KeepAliveTabs.tsx';
import { Page } from '../ui/Page.tsx';
import { PagedListView } from '../ui/PagedListView.tsx';
import { BenefitIconBadge } from './BenefitIconBadge.tsx';
import type { MemberAssetItem, MemberCreditRecord, MemberUsageRecord } from './memberRecords.ts';
import { myAssetsProvider, myCreditsProvider, myUsageProvider } from './myItems.ts';

const NoticeBox = ({ text }: { text: string }) => (
  <p class="mx-15 mt-12 px-12 py-8 rounded-8 bg-tint text-12 leading-[1.5] text-secondary">{text}</p>
);

/**
 * Matched with lists by position, so both must change together; the length of this array is also
 * the number of tabs.
 */
const tabs = ['我的道具', '到账记录', '使用记录'];

/**
 * Functions, so a list is built only when its index is asked for; an index past the end gives
 * nothing. Rows are keyed by position, so they should keep no state of their own: after a refresh,
 * key 0 belongs to whichever entry is then first.
 */
const lists = [
  () => (
    <PagedListView
      provider={myAssetsProvider}
      followsPagesAbove
      empty="暂无道具"
      header={<NoticeBox text="会员赠送与单独购买的道具合并计入同一余额，使用时不区分来源" />}
    >
      {(asset, index) => <MemberAssetRow key={index} asset={asset} />}
    </PagedListView>
  ),
  () => (
    <PagedListView
      provider={myCreditsProvider}
      followsPagesAbove
      empty="暂无到账记录"
      endText="没有更多了"
      header={<NoticeBox text="仅展示已成功到账的道具收入；订单支付与退款请到「我的订单」查看" />}
    >
      {(credit, index) => <MemberCreditRow key={index} credit={credit} />}
    </PagedListView>
  ),
  () => (
    <PagedListView provider={myUsageProvider} followsPagesAbove empty="暂无使用记录" endText="没有更多了">
      {(usage, index) => <MemberUsageRow key={index} usage={usage} />}
    </PagedListView>
  ),
];

/** What the candidate can use: how much there is, where it came from and where it went. */
export function MemberAssetsPage() {
  const [tab, show] = useState(0);
  // A place reported by onMove reaches the bar through this ref rather than through state, so
  // moving doesn't render the page again. While the ref is still null the report is dropped.
  const follow = useRef<FollowTabs>(null);
  return (
    <Page title="我的道具" background="subtle">
      <div class="h-full flex flex-col">
        <AppTabBar
          tabs={tabs}
          index={tab}
          onTap={show}
          follow={follow}
          tabClass="flex-1 justify-center"
          selectedClass="text-14 font-semibold text-primary"
          otherClass="text-14 text-secondary"
          indicatorClass="h-3 rounded-2 bg-brand"
        />
        <div class="flex-1 min-h-0">
          <KeepAliveTabs
            index={tab}
            onIndexChange={show}
            count={tabs.length}
            onMove={(place) => follow.current?.(place)}
          >
            {(index) => lists[index]?.()}
          </KeepAliveTabs>
        </div>
      </div>
    </Page>
  );
}

const Card = ({ children }: { children: ComponentChildren }) => (
  <article class="mx-15 mt-10 p-14 flex items-center gap-12 rounded-12 bg-surface">{children}</article>
);

/**
 * A long name is cut with an ellipsis while the badge keeps its width, so the badge stays visible.
 */
const Name = ({ children, forMembers }: { children: string; forMembers?: boolean }) => (
  <h2 class="flex items-center gap-6">
    <span class="min-w-0 truncate text-15 font-semibold">{children}</span>
    {forMembers && <span class="shrink-0 px-5 py-1 rounded-4 bg-tint text-10 text-link">会员</span>}
  </h2>
);

/**
 * Keyed by the targetKind of an asset. A new kind needs an entry here, or its buy button in
 * MemberAssetRow would have no handler.
 */
const sellers = {
  diagnosis: () => pushLocation('/my/vip/benefit', { key: 'ai_polish' }),
  template: () => pushLocation('/my/resume/template'),
};

/**
 * An asset without a targetKind gets no buy button, so sellers is looked up only with a kind at
 * hand.
 */
const MemberAssetRow = ({ asset }: { asset: MemberAssetItem }) => (
  <Card>
    <BenefitIconBadge icon={asset.icon} size={40} />
    <div class="grow min-w-0">
      <Name forMembers={asset.is_member_only}>{asset.name}</Name>
      <p class="mt-2 text-12 leading-[1.4] text-tertiary">{asset.description}</p>
      <p class="mt-4 text-13 font-semibold text-link">{asset.value_text}</p>
    </div>
    {asset.targetKind && (
      <button type="button" class="shrink-0 min-h-44 flex items-center" onClick={sellers[asset.targetKind]}>
        <span class="px-16 py-6 rounded-16 bg-brand text-13 text-on-brand">购买</span>
      </button>
    )}
  </Card>
);

/**
 * A negative balance_after means no balance line, while 0 is shown as a real balance: amount 3
 * with balance_after 8 gives +3 and 8, but with -1 only the +3 remains. The badge depends on
 * source_type here, not on is_member_only as in MemberAssetRow.
 */
const MemberCreditRow = ({ credit }: { credit: MemberCreditRecord }) => (
  <Card>
    <BenefitIconBadge icon={credit.icon} size={36} />
    <div class="grow min-w-0">
      <Name forMembers={credit.source_type === 'MEMBERSHIP'}>{credit.name}</Name>
      <Origin what={credit.source_text} at={credit.created_at} />
      {credit.balance_after >= 0 && (
        <p class="mt-2 text-12 text-tertiary">
          到账后余额 {credit.balance_after}
          {credit.unit}
        </p>
      )}
    </div>
    <b class="shrink-0 text-16 text-link">
      +{credit.amount}
      {credit.unit}
    </b>
  </Card>
);

/**
 * The minus is written here, so amount has to be positive: 2 reads as -2, but -2 would read as
 * --2.
 */
const MemberUsageRow = ({ usage }: { usage: MemberUsageRecord }) => (
  <Card>
    <div class="grow min-w-0">
      <Name>{usage.name}</Name>
      <Origin what={usage.channel_text} at={usage.created_at} />
    </div>
    <b class="shrink-0 text-16 text-tertiary">-{usage.amount}</b>
  </Card>
);

/**
 * The dot goes with the first text, so an empty one leaves the time without a stray separator. The
 * time itself isn't broken across lines.
 */
const Origin = ({ what, at }: { what: string; at: string }) => (
  <p class="mt-2 text-12 leading-[1.4] text-tertiary">
    {what && `${what} · `}
    <span class="whitespace-nowrap">{at}</span>
  </p>
);
