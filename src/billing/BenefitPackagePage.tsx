/*
 * Shows the packages of a group as cards under tabs, with a bar below that buys the selected one.
 * The page, the list and the bar each take the same holder from assetPackagesProvider, so a tap on
 * a card changes the price in the bar without any props between them. The group prop is the key of
 * that holder and stays as it was when the page opened; the tab in sight is state.group, which
 * selectGroup changes inside the holder.
 */
import { pushLocation, useAfterFirstFrame, useHolder, useRoute, useSetUp, useWatch } from '../pages/index.ts';
import { PageStatus } from '../state/index.ts';
import { Icon, type IconName } from '../ui/Icon.tsx';
import { Page } from '../ui/Page.tsx';
import { PageStateView } from '../ui/PageStateView.tsx';
import { PlaceholderKind, StatusPlaceholderView } from '../ui/StatusPlaceholderView.tsx';
import { assetPackagesProvider, listPriceText, perUsePriceText, priceText } from './AssetPackagesController.ts';
import { payFromPage } from './payFromPage.ts';
import { tellOfPayments } from './tellOfPayments.ts';
import type { AssetPackageSku } from './ValueAddedServicesApi.ts';

/**
 * The codes are compared with the group of each package, so they have to match what the service
 * sends. A page opened with a code that is not listed here has no tab marked.
 */
const groups: { code: string; label: string; icon: IconName }[] = [
  { code: 'RESUME_DIAGNOSIS', label: 'AI 诊断', icon: 'sparkles' },
  { code: 'COMPETITION_ANALYSIS', label: '竞争力分析', icon: 'report' },
  { code: 'RESUME_PINNED', label: '简历置顶', icon: 'toTop' },
];
/**
 * A group without an entry above is shown by its bare code.
 */
const labelOf = (group: string) => groups.find(({ code }) => code === group)?.label ?? group;

/** Packs of uses; closes with true when one was bought. */
export function BenefitPackagePage({ group }: { group: string }) {
  const provider = assetPackagesProvider(group);
  const { load } = useHolder(provider);
  const { skus, pageStatus, error } = useWatch(provider);
  useSetUp(tellOfPayments);
  useAfterFirstFrame(() => void load());
  // The state view below is given the packages of all groups, not those of the open tab. A tab
  // that has none therefore keeps the tab bar, so the person can go on to another one.
  const empty = <StatusPlaceholderView kind={PlaceholderKind.empty} text="暂无可购买的权益包" onButton={load} />;
  return (
    <Page title="权益包" background="subtle" divider bottom={<PurchaseBar group={group} />}>
      <PageStateView status={pageStatus} error={error} onRetry={load} of={skus} empty={empty}>
        {() => <Packages group={group} />}
      </PageStateView>
    </Page>
  );
}

function Packages({ group }: { group: string }) {
  // Keyed by the prop and not by state.group: after a change of tab the latter would lead to
  // another holder, apart from the one that the page loads and the bar buys from.
  const provider = assetPackagesProvider(group);
  const { selectGroup, selectSku, load } = useHolder(provider);
  const state = useWatch(provider);
  // Comes from the same skus array as visibleSkus, so the cards can be compared with it by
  // identity. Even if two packages had the same code, only the first one found would be marked.
  const { selected } = state;
  return (
    <div class="p-15 pb-20 flex flex-col gap-12">
      <div role="tablist" class="p-4 flex rounded-12 border border-outline bg-surface">
        {groups.map(({ code, label, icon }) => (
          <button
            key={code}
            type="button"
            role="tab"
            aria-selected={code === state.group}
            class={`flex-1 min-w-0 min-h-44 px-2 flex items-center justify-center gap-2 rounded-9 text-13 text-left leading-[1.2] text-balance ${
              code === state.group ? `font-bold gilded` : 'font-medium text-secondary'
            }`}
            onClick={() => selectGroup(code)}
          >
            <Icon name={icon} size={18} />
            {label}
          </button>
        ))}
      </div>

      <button
        type="button"
        class="min-h-48 px-14 flex items-center gap-8 rounded-12 border border-[#c9a962]/50 bg-linear-to-r from-[#fff8e8] to-[#fdefd0] dark:from-[#2f2a1d] dark:to-[#3a3220] text-left"
        onClick={async () => {
          // Loading waits until this promise has resolved, so the packages are not fetched while
          // the push is still pending.
          await pushLocation('/my/vip');
          void load();
        }}
      >
        <Icon name="crown" size={22} class="text-gold" />
        <span class="grow text-13 font-semibold">开通会员，权益无限使用</span>
        <span class="shrink-0 text-12 text-gold-deep">去开通 &gt;</span>
      </button>

      {selected && (
        <p class="flex justify-between gap-10 text-12">
          <span class="font-semibold">{labelOf(selected.group)}</span>
          <span class="text-tertiary">{perUsePriceText(selected)}</span>
        </p>
      )}
      <div class="flex flex-col gap-10">
        {state.visibleSkus.map((sku) => (
          <SkuCard key={sku.sku_code} sku={sku} selected={sku === selected} onClick={() => selectSku(sku.sku_code)} />
        ))}
      </div>

      <section class="text-11 leading-[1.7] text-tertiary">
        <h2 class="mb-6 text-12 font-semibold text-secondary">购买须知</h2>
        <p>1. 权益包次数永久有效，不清零；</p>
        <p>2. 会员有效期内对应权益无限使用，不消耗次数；</p>
        <p>3. AI 生成内容仅供参考，虚拟商品购买后不支持退款。</p>
      </section>
    </div>
  );
}

/**
 * Keeps no state of its own: whether it is marked comes from the holder by way of the list, and a
 * tap only reports back. The choice thus can't differ between a card and the bar.
 */
function SkuCard({ sku, selected, onClick }: { sku: AssetPackageSku; selected: boolean; onClick(): void }) {
  // Empty unless the former price is higher, and an empty text leaves out the struck-through line:
  // 19.9 before and 9.9 now shows both prices, 9.9 and 9.9 shows one.
  const listPrice = listPriceText(sku);
  return (
    <button
      type="button"
      aria-pressed={selected}
      class={`p-15 flex items-center gap-12 rounded-12 bg-surface text-left ring-inset ${
        selected ? 'ring-2 ring-gold shadow-[0_4px_12px_rgb(201_169_98/0.25)]' : 'ring-1 ring-outline'
      }`}
      onClick={onClick}
    >
      <span class="grow min-w-0">
        <span class="flex items-center gap-6">
          <b class="text-20 leading-[1.3]">{sku.amount} 次</b>
          {sku.is_recommended && (
            <span class="px-5 py-1 rounded-4 bg-badge text-10 font-semibold text-white">推荐</span>
          )}
        </span>
        <span class="mt-2 block text-12 text-tertiary">{sku.product_name}</span>
      </span>
      <span class="shrink-0 text-right">
        <b class="block text-20 leading-[1.3] text-orange">{priceText(sku)}</b>
        {listPrice && <s class="block text-11 text-tertiary">{listPrice}</s>}
      </span>
      <Icon
        name={selected ? 'checkCircle' : 'circle'}
        size={20}
        class={selected ? 'text-gold' : 'text-tertiary opacity-60'}
      />
    </button>
  );
}

/**
 * Stands outside the state view, so it is drawn also while nothing is loaded or loading has
 * failed; the price reads '--' then and the button is disabled.
 */
function PurchaseBar({ group }: { group: string }) {
  const provider = assetPackagesProvider(group);
  const { purchase } = useHolder(provider);
  const { selected, paying, pageStatus } = useWatch(provider);
  const route = useRoute();
  // All three are needed: something to buy, no payment already running, and a list whose loading
  // succeeded. A package may still be selected from an earlier load while the status says
  // otherwise, and the button is off then too.
  const canPay = selected !== null && !paying && pageStatus === PageStatus.dataFetchState;
  const listPrice = selected && listPriceText(selected);
  return (
    <footer class="shrink-0 px-15 py-10 flex items-center gap-12 border-t border-second bg-surface">
      <p class="grow min-w-0 leading-[1.3]">
        <b class="text-22">{selected ? priceText(selected) : '--'}</b>
        {listPrice && <s class="ml-6 text-12 text-tertiary">{listPrice}</s>}
        <span class="mt-2 block text-11 text-tertiary">次数永久有效，不清零</span>
      </p>
      <button
        type="button"
        disabled={!canPay}
        class={`shrink-0 min-h-44 px-30 rounded-22 text-14 font-bold ${canPay ? 'gilded' : 'bg-second text-tertiary'}`}
        onClick={async () => {
          // The page closes, handing true to whoever opened it, only after a payment that counts
          // as made. Otherwise it stays with the choice intact, so the person can try again.
          if (await payFromPage(purchase, 1000)) route.close(true);
        }}
      >
        {paying ? '支付处理中...' : '立即购买'}
      </button>
    </footer>
  );
}
