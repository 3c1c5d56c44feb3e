import { apiError, toApiError } from '../net/index.ts';
import { held, list, record, text } from '../records/index.ts';
import { formatYuanAmount } from '../records/yuan.ts';
import { family, PageStatus, pageHolder, pageStatus, StateHolder } from '../state/index.ts';
import { polishQuotaProvider } from '../subjects/writing/PolishQuotaNotifier.ts';
import type { PayChannel } from './PaymentService.ts';
import { createPackageOrder, loadPackages } from './packages.ts';
import { buy } from './purchase.ts';
import { AssetPackageSku } from './ValueAddedServicesApi.ts';

export class AssetPackagesState extends record('AssetPackagesState', {
  skus: list(AssetPackageSku).or([]),
  group: text.or(''),
  selectedSku: text,
  pageStatus,
  error: apiError,
  paying: held(false),
}) {
  get visibleSkus(): readonly AssetPackageSku[] {
    return this.skus.filter(({ group }) => group === this.group);
  }

  /** The chosen one, as long as it is on offer; else the one that the service recommends. */
  get selected(): AssetPackageSku | null {
    const visible = this.visibleSkus;
    return (
      visible.find(({ sku_code }) => sku_code === this.selectedSku) ??
      visible.find(({ is_recommended }) => is_recommended) ??
      visible[0] ??
      null
    );
  }
}

/** What became of a purchase, in words for the person. */
export interface PurchaseOutcome {
  success: boolean;
  message: string;
}

export class AssetPackagesController extends StateHolder<AssetPackagesState> {
  load = async (): Promise<void> => {
    const current = this.begin();
    // What is on show stays until the new offer is there.
    if (this.state.pageStatus !== PageStatus.dataFetchState)
      this.change({ pageStatus: PageStatus.busyState, error: null });
    try {
      const skus = await loadPackages();
      const status = skus.length > 0 ? PageStatus.dataFetchState : PageStatus.emptyDataState;
      if (current()) this.change({ skus, pageStatus: status });
    } catch (failure) {
      if (current()) this.change({ pageStatus: PageStatus.errorState, error: toApiError(failure) });
    }
  };

  selectGroup = (group: string): void => {
    if (group !== this.state.group) this.change({ group, selectedSku: null });
  };

  selectSku = (selectedSku: string): void => this.change({ selectedSku });

  purchase = async (channel: PayChannel | null): Promise<PurchaseOutcome> => {
    const sku = this.state.selected;
    if (!sku?.sku_code) return { success: false, message: '请先选择套餐' };
    if (this.state.paying) return { success: false, message: '支付处理中，请稍候' };
    this.change({ paying: true });
    const result = await buy({ item: sku.sku_code, channel, createOrder: () => createPackageOrder(sku) });
    this.change({ paying: false });
    switch (result.end) {
      case 'paid':
        this.ref.invalidate(polishQuotaProvider);
        return { success: true, message: result.reused ? '订单已支付，次数已到账' : '购买成功，次数已到账' };
      case 'closed':
        return { success: false, message: '订单已关闭，请重新下单' };
      case 'pending':
        return { success: false, message: '支付结果确认中，请稍后在权益页刷新' };
      case 'failed':
        return { success: false, message: result.message };
    }
  };

  private change(changes: Partial<AssetPackagesState>): void {
    this.updateState((state) => state.with(changes));
  }
}

/** One for each group that a page was opened with. */
export const assetPackagesProvider = family((group: string) =>
  pageHolder((ref) => new AssetPackagesController(ref, new AssetPackagesState({ group }))),
);

export const priceText = ({ price_yuan }: AssetPackageSku): string => `¥${formatYuanAmount(price_yuan)}`;

/** What it cost before; empty when nothing was taken off. */
export const listPriceText = ({ price_yuan, price_original_yuan }: AssetPackageSku): string =>
  price_original_yuan > price_yuan ? `¥${formatYuanAmount(price_original_yuan)}` : '';

export function perUsePriceText({ price_yuan, amount }: AssetPackageSku): string {
  const price = amount > 0 ? price_yuan / amount : 0;
  return price > 0 ? `折合每次 ¥${price.toFixed(price >= 1 ? 1 : 2)}` : '';
}

/** The same in few signs: ¥3, ¥2.5, ¥1.98. */
export function pricePerUse({ price_yuan, amount }: AssetPackageSku): string {
  const price = amount > 0 ? price_yuan / amount : 0;
  return price > 0 ? `¥${formatYuanAmount(price)}` : '';
}
