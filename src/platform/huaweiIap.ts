import { callHost } from './host.ts';

const ask = (method: string, args: unknown = null, limit?: number) =>
  callHost<string>('tvrchan/iap', method, args, limit);
const askJson = async (method: string, args: unknown = null, limit?: number): Promise<unknown> =>
  JSON.parse(`${await ask(method, args, limit)}`);

/** What is used up, such as a pack of uses or a month, and what is bought for good. */
export const ProductType = { consumable: 0, permanent: 1 } as const;
const STORE_LIMIT = 20_000;

/** The in-app payment of one shop. Its answers are JSON texts, read by those who ask. */
export const HuaweiIap = {
  init: () => askJson('init', null, STORE_LIMIT),
  querySandbox: () => ask('querySandbox', null, STORE_LIMIT),
  queryProductInfo: (productId: string) =>
    ask('queryProductInfo', { productId, productType: ProductType.consumable }, STORE_LIMIT),
  /** Paid, and not yet finished: the shop keeps them until the service has delivered. */
  queryPurchases: (productType: number) => askJson('queryPurchases', { productType }, STORE_LIMIT),
  /** Opens the shop's own payment, which takes as long as the person does. */
  createPurchase: (productId: string, productType: number, developerPayload: string) =>
    askJson('createPurchase', { productId, productType, developerPayload }, 0),
  finishPurchase: (purchaseOrderId: string, purchaseToken: string) =>
    ask('finishPurchase', { purchaseOrderId, purchaseToken }, STORE_LIMIT),
};
