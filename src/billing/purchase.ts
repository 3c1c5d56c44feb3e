import { errorText, isLoggedIn, ResponseError } from '../net/index.ts';
import { isHuaweiChannel } from '../platform/AppChannel.ts';
import { failed } from './paymentResults.ts';
import { purchaseKinds } from './purchaseKinds.ts';
import { findPaid, payments, settleOrders, showDelivered, stateOf, takeNews } from './settlement.ts';
import type { PayChannel, PaymentOrder, PaymentResult, PurchaseKind } from './types.ts';
import { unsettledOrders } from './unsettledOrders.ts';

export interface OrderToPay extends Omit<PaymentOrder, 'kind'> {
  /** Already open before this purchase. */
  reused?: boolean;
  /** There is nothing to pay. */
  isFree?: boolean;
}

/** What a room sells, and how its orders are made. */
export interface Purchase {
  kind: PurchaseKind;
  /** Tells one thing on sale from all others. */
  item: string;
  /** What the person chose; WeChat without a choice. */
  channel?: PayChannel | null;
  /** Throws when there is no order. */
  createOrder(): Promise<OrderToPay>;
  /** How often the service is asked after a payment, every three seconds. */
  attempts?: number;
}

let isBuying = false;

/** What there is to tell before anything is sold. A purchase that is under way tells it by itself. */
export async function paymentNews(): Promise<string[]> {
  if (isBuying || !isLoggedIn()) return [];
  await settleOrders();
  return isBuying ? [] : takeNews();
}

const refusal = (message: string) => new ResponseError(0, message);

/**
 * Orders something, pays it and asks the service what became of it: only its word counts. Brings what the person reads
 * when it was bought, and throws what they read when it wasn't.
 */
export async function buy(purchase: Purchase): Promise<string> {
  if (isBuying) throw refusal('支付处理中，请稍候');
  isBuying = true;
  try {
    return await sell(purchase);
  } finally {
    isBuying = false;
  }
}

async function sell({ kind, item, channel, createOrder, attempts = 20 }: Purchase): Promise<string> {
  const { texts } = purchaseKinds[kind];
  if (await findPaid(item)) return texts.settled;
  if (unsettledOrders.all().some((order) => order.item === item && order.isTaken)) throw refusal(texts.pending);

  const { isFree, reused, ...order } = await createOrder();
  const bought = reused ? texts.settled : texts.bought;
  if (!isFree) {
    const { orderNumber } = order;
    const kept = { orderNumber, kind, item, at: Date.now(), isTaken: false };
    unsettledOrders.keep(kept);
    const { success, message } = await pay({ ...order, kind }, channel);
    if (!success) {
      const paid = await findPaid(item);
      if (!paid) throw refusal(message);
      return paid.orderNumber === orderNumber ? bought : texts.settled;
    }
    unsettledOrders.keep({ ...kept, isTaken: true });
    const state = await stateOf(kept, attempts);
    if (state === 'open') throw refusal(texts.pending);
    unsettledOrders.forget(orderNumber);
    if (state === 'closed') throw refusal('订单已关闭，请重新下单');
  }
  showDelivered(kind);
  return bought;
}

async function pay(order: PaymentOrder, chosen?: PayChannel | null): Promise<PaymentResult> {
  try {
    return await payments.read().pay(isHuaweiChannel() ? 'iap' : (chosen ?? 'wechat'), order);
  } catch (error) {
    return failed(errorText(error));
  }
}
