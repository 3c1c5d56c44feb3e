/*
 * Lists the candidate's orders under a bar of scene filters. The chosen filter gives a scene, the
 * scene gives the provider, and OrderRow draws each order it delivers. State, amount and time are
 * worked out in orderList.ts; the row adds the colour for the state and a button that copies the
 * order number.
 */
import type { ComponentChildren } from 'preact';
import { useState } from 'preact/hooks';
import { useRoute } from '../pages/index.ts';
import { AppTabBar } from '../ui/AppTabBar.tsx';
import { copyResult } from '../ui/copyResult.ts';
import { Icon } from '../ui/Icon.tsx';
import { Page } from '../ui/Page.tsx';
import { PagedListView } from '../ui/PagedListView.tsx';
import {
  type OrderTone,
  orderAmountText,
  orderSceneFilters,
  orderState,
  ordersProvider,
  orderTimeText,
} from './orderList.ts';
import type { CandidateOrderItem } from './paymentRecords.ts';

/** What the candidate has ordered, and what became of it. */
export function MemberOrdersPage() {
  const [filter, select] = useState(0);
  // Both picks the provider and keys the list, so choosing another scene mounts a fresh list
  // instead of handing a new provider to the old one. Two filters with the same scene would share
  // one list. A filter without a scene, like a position out of range, gives null.
  const scene = orderSceneFilters[filter]?.scene ?? null;
  return (
    <Page title="我的订单" background="subtle">
      <div class="h-full flex flex-col">
        <AppTabBar
          tabs={orderSceneFilters.map(({ label }) => label)}
          index={filter}
          onTap={select}
          tabClass="px-11"
          selectedClass="text-14 font-semibold text-primary"
          otherClass="text-14 text-secondary"
          indicatorClass="h-3 rounded-2 bg-brand"
        />
        <div class="flex-1 min-h-0">
          <PagedListView
            key={scene}
            provider={ordersProvider(scene)}
            empty="暂无订单，请先在购买页创建订单"
            endText="没有更多了"
          >
            {(order, index) => <OrderRow key={order.order_number || index} order={order} />}
          </PagedListView>
        </div>
      </div>
    </Page>
  );
}

/**
 * Typed by OrderTone, so a tone added there fails the type check here until it has a colour.
 */
const tones: Record<OrderTone, string> = {
  done: 'text-good',
  over: 'text-tertiary',
  open: 'text-accent',
};

function OrderRow({ order }: { order: CandidateOrderItem }) {
  // isTop is looked up at the tap, not when the row is drawn, so copyResult gets what holds at
  // that moment.
  const route = useRoute();
  // Wording and tone come from one call on the whole order, which keeps the label and its colour
  // in step.
  const { label, tone } = orderState(order);
  return (
    <article class="mx-15 mt-10 p-15 rounded-12 bg-surface">
      <header class="mb-10 flex items-baseline gap-12">
        <h2 class="grow min-w-0 line-clamp-2 text-15 font-semibold leading-[1.4]">{order.product_name || '订单'}</h2>
        <b class="shrink-0 text-17">{orderAmountText(order)}</b>
      </header>
      <LabelledLine label="订单状态">
        <b class={tones[tone]}>{label}</b>
      </LabelledLine>
      <LabelledLine label="订单时间">{orderTimeText(order)}</LabelledLine>
      <LabelledLine label="订单编号">
        <span class="min-w-0 break-all text-12 tabular-nums select-text">{order.order_number}</span>
        <button
          type="button"
          aria-label="复制订单编号"
          class="-my-10 -mr-12 size-44 shrink-0 grid place-items-center text-tertiary active:opacity-50"
          onClick={() => copyResult(order.order_number, route.isTop, '已复制订单号')}
        >
          <Icon name="copy" size={15} />
        </button>
      </LabelledLine>
    </article>
  );
}

/**
 * The left margin pushes the value to the right edge. The line may wrap, so a long order number
 * moves below its label instead of squeezing it.
 */
const LabelledLine = ({ label, children }: { label: string; children: ComponentChildren }) => (
  <div class="min-h-26 flex flex-wrap items-center gap-x-12 text-13">
    <span class="text-12 text-tertiary">{label}</span>
    <span class="min-w-0 ml-auto flex items-center text-right">{children}</span>
  </div>
);
