/*
 * Offers the packages of one group for sale by the use, as a list of cards and a bar that pays for
 * the chosen one. The two are separate components that meet in assetPackagesProvider: both must be
 * given the same group, or the bar would price a package from another list. A tap on a card goes
 * to selectSku, and the new selection comes back to the card's mark and the bar's label through
 * the watched state. The list asks for the load; the bar doesn't.
 */
import { useAfterFirstFrame, useHolder, useWatch } from '../../pages/index.ts';
import { isWaiting, PageStatus } from '../../state/index.ts';
import { Icon } from '../../ui/Icon.tsx';
import { assetPackagesProvider, listPriceText, pricePerUse, priceText } from '../AssetPackagesController.ts';
import type { AssetPackageSku } from '../ValueAddedServicesApi.ts';
import { CenteredActionMessage, failureMessage, GoldLoadingView } from './goldViews.tsx';
import { PayBar } from './PayBar.tsx';

/** A benefit by the use, without a membership. */
export function BenefitPackages({ group, unit }: { group: string; unit: string }) {
  const provider = assetPackagesProvider(group);
  const { load, selectSku } = useHolder(provider);
  const { visibleSkus, selected, pageStatus, error } = useWatch(provider);
  // The promise is dropped because the outcome comes back through pageStatus and error.
  useAfterFirstFrame(() => void load());
  // Comes before the test for an empty list, so that a failed load isn't shown as a shop with
  // nothing to sell.
  if (pageStatus === PageStatus.errorState)
    return <CenteredActionMessage {...failureMessage(error, '套餐加载失败', load)} />;
  if (isWaiting(pageStatus)) return <GoldLoadingView class="h-160" />;
  // Failure and waiting are ruled out by now, so empty means that nothing is on sale.
  if (visibleSkus.length === 0) return <CenteredActionMessage message="暂无可购买的套餐" label="刷新" onClick={load} />;
  // The selection is compared by identity: `selected` has to be one of the objects in visibleSkus,
  // as a copy with the same sku_code would mark no card.
  return (
    <div class="pt-8 flex flex-col gap-12">
      {visibleSkus.map((sku) => (
        <BenefitPackageSkuCard
          key={sku.sku_code}
          sku={sku}
          unit={unit}
          selected={sku === selected}
          onClick={() => selectSku(sku.sku_code)}
        />
      ))}
    </div>
  );
}

interface CardProps {
  sku: AssetPackageSku;
  /**
   * Follows the count and 次, so an amount of 5 reads "5 次" and then this word.
   */
  unit: string;
  selected: boolean;
  onClick: () => void;
}

function BenefitPackageSkuCard({ sku, unit, selected, onClick }: CardProps) {
  // Each is tested and then shown, so it is worked out once. An empty one leaves out the
  // crossed-out price or the bracket with the price per use.
  const [listPrice, perUse] = [listPriceText(sku), pricePerUse(sku)];
  return (
    <button
      type="button"
      aria-pressed={selected}
      class={`relative px-14 py-12 flex items-center gap-12 rounded-8 ring-inset text-left ${
        selected ? 'bg-tint ring-[1.5px] ring-report' : 'bg-surface ring-1 ring-outline'
      }`}
      onClick={onClick}
    >
      {sku.is_recommended && (
        <span class="absolute left-0 -top-8 px-6 py-1 rounded-6 bg-badge text-10 font-bold text-white">推荐</span>
      )}
      <span class="grow min-w-0">
        <span class="block text-13 leading-[1.4] font-bold">
          <span class="text-16">{sku.amount}</span> 次{unit}
          {perUse && <span class="text-11 font-normal">（{perUse}/次）</span>}
        </span>
        <span class="mt-4 flex items-baseline gap-6">
          {listPrice && <s class="text-12 text-tertiary">{listPrice}</s>}
          <b class="text-18 leading-[1.3]">{priceText(sku)}</b>
        </span>
      </span>
      <span
        class={`size-20 shrink-0 grid place-items-center rounded-full ${
          selected ? 'bg-report text-white' : 'border-2 border-outline'
        }`}
      >
        {selected && <Icon name="check" size={14} strokeWidth={3} />}
      </span>
    </button>
  );
}

export function PackagePayBar({ group }: { group: string }) {
  const provider = assetPackagesProvider(group);
  const { purchase } = useHolder(provider);
  const state = useWatch(provider);
  // Without a selection the label is empty as well, and PayBar then offers nothing to buy. A
  // package of 5 uses ends in "/5次".
  const label = state.selected && `支付 ${priceText(state.selected)}/${state.selected.amount}次`;
  return <PayBar label={label} state={state} purchase={purchase} />;
}
