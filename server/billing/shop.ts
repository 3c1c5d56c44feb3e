import { createHmac, randomUUID } from 'node:crypto';
import { type Db, table } from '../http/db.ts';
import type { Fields } from '../http/endpoints.ts';

/** What people have bought in the shop of one maker of phones; it stays unfinished until the app says otherwise. */
interface ShopPurchase {
  orderId: string;
  productId: string;
  productType: number;
  developerPayload: string;
  purchaseToken: string;
  isFinished: boolean;
}

export const shopPurchases = table((): ShopPurchase[] => []);

const sealOf = (text: string) => createHmac('sha256', 'the-shop').update(text).digest('base64');

export function buyInShop(db: Db, { productId, productType, developerPayload }: Fields): ShopPurchase {
  const purchase = { orderId: randomUUID(), productId, productType, developerPayload, purchaseToken: randomUUID() };
  shopPurchases(db).push({ ...purchase, isFinished: false });
  return { ...purchase, isFinished: false };
}

/** In the form that the shop hands to the app. */
export function signedPurchase({ isFinished: _, ...purchase }: ShopPurchase) {
  const inAppPurchaseData = JSON.stringify(purchase);
  return { inAppPurchaseData, signature: sealOf(inAppPurchaseData) };
}

/** The purchase that a proof speaks of, when the shop has signed it. */
export function verifiedPurchase(db: Db, { purchase_data, signature, purchase_token }: Fields) {
  if (typeof purchase_data !== 'string' || signature !== sealOf(purchase_data)) return undefined;
  return shopPurchases(db).find(({ purchaseToken }) => purchaseToken === purchase_token);
}
