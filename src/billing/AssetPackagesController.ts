/*
 * Keeps the packages on offer for a page, the group in sight and the choice made in it, and buys
 * what is chosen. Loading brings the packages of all groups at once; the visible ones and the
 * selected one are worked out from them on each read, so no stored choice can point at something
 * that is gone. While buy runs, it reports back through the paying flag.
 */
import { apiError, LoadedHolder, ResponseError } from '../net/index.ts';
import { held, list, record, text } from '../records/index.ts';
import { formatYuanAmount } from '../records/yuan.ts';
import { family, pageHolder, pageStatus } from '../state/index.ts';
import { createPackageOrder, loadPackages } from './packages.ts';
import { buy } from './purchase.ts';
import type { PayChannel } from './types.ts';
import { AssetPackageSku } from './ValueAddedServicesApi.ts';

class AssetPackagesState extends record('AssetPackagesState', {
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
    // With A, B (recommended) and C visible, a selectedSku of C gives C, null or an unknown code
    // gives B, and without a recommendation A is taken. An empty group gives null.
    const visible = this.visibleSkus;
    return (
      visible.find(({ sku_code }) => sku_code === this.selectedSku) ??
      visible.find(({ is_recommended }) => is_recommended) ??
      visible[0] ??
      null
    );
  }
}

class AssetPackagesController extends LoadedHolder<AssetPackagesState> {
  protected override readonly statusField = 'pageStatus';

  protected async fetch() {
    return { skus: await loadPackages() };
  }

  selectGroup = (group: string): void => {
    // A tap on the open group keeps the choice; a real change clears it.
    if (group !== this.state.group) this.publish({ group, selectedSku: null });
  };

  selectSku = (selectedSku: string): void => this.publish({ selectedSku });

  purchase = async (channel: PayChannel | null): Promise<string> => {
    // Read once, so the order is made for what was selected at the tap, even if the choice changes
    // meanwhile.
    const sku = this.state.selected;
    if (!sku?.sku_code) throw new ResponseError(0, '请先选择套餐');
    return buy({
      kind: 'valueAddedPackage',
      item: sku.sku_code,
      channel,
      createOrder: () => createPackageOrder(sku),
      onPaying: (paying) => this.publish({ paying }),
    });
  };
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
  // Without uses the division would give Infinity or NaN; 0 leads to an empty text. From one yuan
  // up there is one decimal, below it two: 9.9 for 5 uses reads ¥2.0, 4 for 8 uses reads ¥0.50.
  const price = amount > 0 ? price_yuan / amount : 0;
  return price > 0 ? `折合每次 ¥${price.toFixed(price >= 1 ? 1 : 2)}` : '';
}

/** The same in few signs: ¥3, ¥2.5, ¥1.98. */
export function pricePerUse({ price_yuan, amount }: AssetPackageSku): string {
  const price = amount > 0 ? price_yuan / amount : 0;
  return price > 0 ? `¥${formatYuanAmount(price)}` : '';
}
