import { asJsonMap, asStringOrEmpty, type JsonMap } from '../records/index.ts';

/** A purchase as the shop tells it. */
export interface HuaweiPurchase {
  /** The shop's own number of the order. */
  orderId: string;
  productId: string;
  purchaseToken: string;
  /** The number of our order, given when the purchase began. */
  developerPayload: string;
  /** The shop's words exactly as it signed them; without them nothing can be verified. */
  purchaseData: string;
  signature: string;
}

function mapIn(text: string): JsonMap {
  try {
    return asJsonMap(JSON.parse(text)) ?? {};
  } catch {
    return {};
  }
}

/** What can't be read gives a purchase without a token: one such must not keep the others from being recovered. */
export function readHuaweiPurchase(json: unknown): HuaweiPurchase {
  const answer = typeof json === 'string' ? mapIn(json) : (asJsonMap(json) ?? {});
  const signed = typeof answer.inAppPurchaseData === 'string' ? answer.inAppPurchaseData : '';
  const source = signed ? mapIn(signed) : answer;
  return {
    orderId: asStringOrEmpty(source.orderId) || asStringOrEmpty(source.purchaseOrderId),
    productId: asStringOrEmpty(source.productId),
    purchaseToken: asStringOrEmpty(source.purchaseToken),
    developerPayload: asStringOrEmpty(source.developerPayload),
    purchaseData: signed,
    signature: signed && asStringOrEmpty(answer.signature),
  };
}
