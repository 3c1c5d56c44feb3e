/*
 * Shows the first two plans of an offer as buttons, and under them a table that sets members
 * against everybody else. The choice belongs to the caller: a tap reports the plan's code through
 * onSelect, and the selected product that comes back highlights its card and sets the number of
 * days in the table. With no plan selected the table speaks of 30 days.
 */
import { formatVipPrice, perDayPriceText, type VipOffer, type VipProduct } from '../../subjects/membership/records.ts';
import { compareBenefits } from './comparison.ts';

interface PlansProps {
  offer: VipOffer;
  /**
   * Must be the very object from offer.products, since the cards compare with ===; an equal copy
   * would highlight none of them.
   */
  selected: VipProduct | null;
  /**
   * The code can be null because a product's sku_code can be.
   */
  onSelect: (skuCode: string | null) => void;
}

/** What a membership costs, and what it gives. */
export const VipPlanPanel = ({ offer, selected, onSelect }: PlansProps) => (
  <>
    <div class="pt-8 grid grid-cols-2 gap-12">
      {offer.products.slice(0, 2).map((product) => (
        <VipPlanCard
          key={product.sku_code}
          product={product}
          selected={product === selected}
          onClick={() => onSelect(product.sku_code)}
        />
      ))}
    </div>
    <VipComparisonTable offer={offer} days={selected?.duration_days ?? 30} />
  </>
);

/**
 * These two change colours alone. The ring's width is set on the button for both states, so
 * choosing a plan doesn't move the layout.
 */
const chosen = 'bg-cream ring-gold text-gold-deep';
const unchosen = 'bg-surface ring-outline';

/**
 * What is left in tap after the two named props is the onClick, which is spread onto the button.
 * The badge sticks out above the card's top edge, for which the grid around the cards keeps its
 * top padding.
 */
const VipPlanCard = ({ product, selected, ...tap }: { product: VipProduct; selected: boolean; onClick(): void }) => (
  <button
    type="button"
    aria-pressed={selected}
    class={`relative px-10 py-16 rounded-12 ring-2 ring-inset text-center ${
      selected ? `shadow-[0_4px_14px_rgb(201_169_98/0.35)] ${chosen}` : unchosen
    }`}
    {...tap}
  >
    {product.is_recommended === 1 && (
      <span class="absolute -top-8 right-8 px-8 py-2 rounded-10 text-10 leading-[1.4] font-bold gilded">推荐</span>
    )}
    <span class="line-clamp-2 text-14 leading-[1.4] font-bold">
      {product.name}会员 ({formatVipPrice(product)})
    </span>
    <span class={`mt-4 block text-11 ${selected ? 'opacity-80' : 'text-secondary'}`}>{perDayPriceText(product)}</span>
  </button>
);

/**
 * Shared by head and body, so that padding and alignment agree down a column.
 */
const cell = 'px-6 py-8 text-center text-balance';

/**
 * The outer columns take 30% each, and the fixed table layout leaves 40% to the middle one. The
 * heading depends on days alone: 30 gives 月度, 60 gives 双月. Row titles serve as keys and so must
 * differ.
 */
const VipComparisonTable = ({ offer, days }: { offer: VipOffer; days: number }) => (
  <div class="mt-16 rounded-16 overflow-hidden bg-surface">
    <table class="w-full table-fixed border-collapse text-12 leading-[1.4]">
      <thead>
        <tr class="h-40 *:font-normal">
          <th class={`w-[30%] ${cell} bg-second`}>专属权益</th>
          <th class={`${cell} bg-[#ffd68b] font-bold! text-[#7a4f08]`}>VIP会员({days < 60 ? '月度' : '双月'})</th>
          <th class={`w-[30%] ${cell} bg-[#e6e6fa] dark:bg-[#34344a]`}>普通用户</th>
        </tr>
      </thead>
      <tbody>
        {compareBenefits(offer, days).map(({ title, figure, member, note, others }) => (
          <tr key={title} class="h-48 border-b border-second last:border-0">
            <th class={`${cell} font-normal`}>{title}</th>
            <td class={`${cell} bg-cream text-gold-deep`}>
              <b class="text-13 text-orange">{figure}</b>
              {member}
              {note && <span class="mt-1 block text-10 leading-[1.3] text-secondary">{note}</span>}
            </td>
            <td class={`${cell} text-secondary`}>{others}</td>
          </tr>
        ))}
      </tbody>
    </table>
  </div>
);
