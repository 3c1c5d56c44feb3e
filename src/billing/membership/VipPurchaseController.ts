import { apiError, ResponseError, toApiError } from '../../net/index.ts';
import { held, record, text } from '../../records/index.ts';
import { PageStatus, pageHolder, pageStatus, StateHolder } from '../../state/index.ts';
import { jobDeliveryInsightProvider } from '../../subjects/jobs/jobInsight.ts';
import { candidateVipStatusProvider } from '../../subjects/membership/candidateVipStatus.ts';
import { VipOffer, type VipProduct } from '../../subjects/membership/records.ts';
import { VipApi } from '../../subjects/membership/VipApi.ts';
import { polishQuotaProvider } from '../../subjects/writing/PolishQuotaNotifier.ts';
import type { PurchaseOutcome } from '../AssetPackagesController.ts';
import type { PayChannel } from '../PaymentService.ts';
import { buy, type OrderToPay } from '../purchase.ts';

export class VipPurchaseState extends record('VipPurchaseState', {
  offer: VipOffer,
  pageStatus,
  error: apiError,
  selectedSku: text,
  paying: held(false),
}) {
  /** The chosen one, as long as it is on offer; else the one that the service recommends. */
  get selectedProduct(): VipProduct | null {
    return this.offer?.findProduct(this.selectedSku) ?? this.offer?.defaultProduct ?? null;
  }
}

async function orderMembership({ sku_code, iap_product_id }: VipProduct): Promise<OrderToPay> {
  const { data, msg } = await VipApi.createOrder(sku_code ?? '');
  if (!data?.order_number) throw new ResponseError(0, msg || '下单失败，请稍后重试');
  return {
    ...{ orderNumber: data.order_number, skuCode: sku_code ?? '', kind: 'membership', storeProductId: iap_product_id },
    ...{ reused: data.reused === 1, isFree: !data.need_pay || data.cash_payable_cents < 1 },
  };
}

const readStatus = async (orderNumber: string): Promise<string> =>
  (await VipApi.getOrderStatus(orderNumber)).data?.status ?? '';

/** Sells the membership; every page that shows its plans shares the offer and the choice. */
export class VipPurchaseController extends StateHolder<VipPurchaseState> {
  load = async (): Promise<void> => {
    const current = this.begin();
    this.change({ pageStatus: PageStatus.busyState, error: null });
    try {
      const { data: offer, msg } = await VipApi.getOffer();
      if (!offer) throw new ResponseError(200, msg || '会员商品加载失败');
      if (current()) this.change({ offer, pageStatus: PageStatus.dataFetchState });
    } catch (failure) {
      if (current()) this.change({ pageStatus: PageStatus.errorState, error: toApiError(failure) });
    }
  };

  selectSku = (selectedSku: string | null): void => {
    if (!this.state.paying) this.change({ selectedSku });
  };

  purchase = async (channel: PayChannel | null): Promise<PurchaseOutcome> => {
    const product = this.state.selectedProduct;
    if (this.state.paying) return { success: false, message: '支付处理中，请稍候' };
    if (!product?.sku_code) return { success: false, message: '暂未获取到套餐配置' };
    this.change({ paying: true });
    const item = `membership ${product.sku_code}`;
    const result = await buy({ item, channel, createOrder: () => orderMembership(product), readStatus });
    this.change({ paying: false });
    switch (result.end) {
      case 'paid':
        this.refreshAfterPayment();
        return { success: true, message: result.reused ? '订单已支付，会员已开通' : '开通成功' };
      case 'closed':
        return { success: false, message: '订单已关闭，请重新下单' };
      case 'pending':
        return { success: false, message: '支付结果确认中，请稍后刷新会员状态' };
      case 'failed':
        return { success: false, message: result.message };
    }
  };

  /** Whatever a membership opens is asked for anew. */
  private refreshAfterPayment(): void {
    for (const changed of [candidateVipStatusProvider, jobDeliveryInsightProvider, polishQuotaProvider])
      this.ref.invalidate(changed);
  }

  private change(changes: Partial<VipPurchaseState>): void {
    this.updateState((state) => state.with(changes));
  }
}

export const vipPurchaseProvider = pageHolder(
  (ref) => new VipPurchaseController(ref, new VipPurchaseState()),
  ({ load }) => load(),
);
