/*
 * Loads the membership offer, remembers which plan was chosen, and runs its purchase. The state
 * keeps the chosen code, and selectedProduct looks the plan up in the current offer whenever it is
 * read. A purchase takes that plan and gives buy two callbacks: one creates the order, the other
 * publishes whether a payment is under way. While it is, the choice can't change.
 */
import { apiError, LoadedHolder, ResponseError } from '../../net/index.ts';
import { held, record, text } from '../../records/index.ts';
import { pageHolder, pageStatus } from '../../state/index.ts';
import { VipOffer, type VipProduct } from '../../subjects/membership/records.ts';
import { VipApi } from '../../subjects/membership/VipApi.ts';
import { buy, type OrderToPay } from '../purchase.ts';
import type { PayChannel } from '../types.ts';

class VipPurchaseState extends record('VipPurchaseState', {
  offer: VipOffer,
  pageStatus,
  error: apiError,
  selectedSku: text,
  paying: held(false),
}) {
  /** The chosen one, as long as it is on offer; else the one that the service recommends. */
  get selectedProduct(): VipProduct | null {
    // Null until an offer is there. A code that matches no product falls through to the default,
    // so a stale choice can't block the purchase.
    return this.offer?.findProduct(this.selectedSku) ?? this.offer?.defaultProduct ?? null;
  }
}

/**
 * An order is free if the service asks for no payment or if less than one cent is due: need_pay
 * true with 0 cents is still free.
 */
async function orderMembership({ sku_code, iap_product_id }: VipProduct): Promise<OrderToPay> {
  const { data, msg } = await VipApi.createOrder(sku_code ?? '');
  // A reply without an order number counts as a failure; || lets an empty msg fall back to the
  // fixed text too.
  if (!data?.order_number) throw new ResponseError(0, msg || '下单失败，请稍后重试');
  return {
    orderNumber: data.order_number,
    skuCode: sku_code ?? '',
    storeProductId: iap_product_id,
    reused: data.reused === 1,
    isFree: !data.need_pay || data.cash_payable_cents < 1,
  };
}

/** Sells the membership; every page that shows its plans shares the offer and the choice. */
class VipPurchaseController extends LoadedHolder<VipPurchaseState> {
  protected override readonly statusField = 'pageStatus';

  protected async fetch() {
    const { data: offer, msg } = await VipApi.getOffer();
    if (!offer) throw new ResponseError(200, msg || '会员商品加载失败');
    return { offer };
  }

  /**
   * An arrow function, as is purchase, because the page takes both off the holder and calls them
   * without it.
   */
  selectSku = (selectedSku: string | null): void => {
    if (!this.state.paying) this.publish({ selectedSku });
  };

  purchase = async (channel: PayChannel | null): Promise<string> => {
    // Read once, so that the order and its description concern the same plan.
    const product = this.state.selectedProduct;
    if (!product?.sku_code) throw new ResponseError(0, '暂未获取到套餐配置');
    return buy({
      kind: 'membership',
      item: `membership ${product.sku_code}`,
      channel,
      createOrder: () => orderMembership(product),
      onPaying: (paying) => this.publish({ paying }),
    });
  };
}

export const vipPurchaseProvider = pageHolder(
  (ref) => new VipPurchaseController(ref, new VipPurchaseState()),
  ({ load }) => load(),
);
