import { errorText, toApiError } from '../net/index.ts';
import { isHuaweiChannel } from '../platform/AppChannel.ts';
import { pause } from '../platform/host.ts';
import { keptHolder, StateHolder } from '../state/index.ts';
import { PaidServicesApi } from './PaidServicesApi.ts';
import { type PayChannel, type PaymentOrder, type PaymentResult, PaymentService } from './PaymentService.ts';
import { unsettledOrders } from './unsettledOrders.ts';

export interface OrderToPay extends PaymentOrder {
  /** Already open before this purchase. */
  reused?: boolean;
  /** There is nothing to pay. */
  isFree?: boolean;
}

/** What a room sells, and how its orders are made and asked for. */
export interface Purchase {
  /** Tells one thing on sale from all others, for as long as the person may pay for it twice. */
  item: string;
  /** What the person chose; WeChat without a choice. */
  channel?: PayChannel | null;
  /** Throws a `ResponseError` with words for the person when there is no order. */
  createOrder(): Promise<OrderToPay>;
  /** Where orders of this kind are not asked for like all others. */
  readStatus?(orderNumber: string): Promise<string>;
  /** How often the service is asked after a payment, every three seconds. */
  attempts?: number;
}

export type PurchaseEnd =
  | { end: 'paid'; reused: boolean }
  /** The money was taken and the service hasn't heard of it yet. */
  | { end: 'pending' }
  | { end: 'closed' }
  | { end: 'failed'; message: string };

const CLOSED = ['CANCELLED', 'CANCELED', 'CLOSED', 'EXPIRED', 'REFUNDED'];
const BETWEEN_ATTEMPTS = 3000;

/** Made with the first payment of a person, and used for all others. */
const payments = keptHolder(
  (ref) => new StateHolder(ref, PaymentService.create()),
  ({ state }) => void state.init().catch(() => {}),
);

/** Lets the shop's payment look for what was paid and never delivered, before anything is bought again. */
export const preparePayments = (): void => void payments.read();

const readOrderStatus = async (orderNumber: string): Promise<string> =>
  (await PaidServicesApi.getOrderStatus(orderNumber)).data?.status ?? '';

async function stateOf(
  orderNumber: string,
  { readStatus = readOrderStatus }: Purchase,
  attempts = 1,
): Promise<'paid' | 'closed' | 'open'> {
  for (let attempt = 0; attempt < attempts; attempt++) {
    if (attempt > 0) await pause(BETWEEN_ATTEMPTS);
    const status = (await readStatus(orderNumber).catch(() => '')).toUpperCase();
    if (status === 'PAID') return 'paid';
    if (CLOSED.includes(status)) return 'closed';
  }
  return 'open';
}

let isBuying = false;

/**
 * Makes an order, pays it and asks the service what became of it: only its word counts. An order that may already be
 * paid is asked for before another is made, so that nobody pays twice for one thing.
 */
export async function buy(purchase: Purchase): Promise<PurchaseEnd> {
  if (isBuying) return { end: 'failed', message: '支付处理中，请稍候' };
  isBuying = true;
  try {
    return await settle(purchase);
  } catch (error) {
    return { end: 'failed', message: purchaseErrorText(error) };
  } finally {
    isBuying = false;
  }
}

async function settle(purchase: Purchase): Promise<PurchaseEnd> {
  const { item, attempts = 20 } = purchase;
  const earlier = unsettledOrders.of(item);
  if (earlier) {
    const state = await stateOf(earlier.orderNumber, purchase);
    if (state !== 'open') unsettledOrders.forget(item);
    if (state === 'paid') return { end: 'paid', reused: true };
    if (state === 'open' && earlier.isTaken) return { end: 'pending' };
  }

  const order = await purchase.createOrder();
  const { orderNumber, reused = false } = order;
  if (order.isFree) return { end: 'paid', reused };
  unsettledOrders.keep(item, { orderNumber, isTaken: false });
  const { success, unknown, message } = await pay(
    { ...order, openOrderNumber: earlier?.orderNumber },
    purchase.channel,
  );
  const state = await stateOf(orderNumber, purchase, success ? attempts : 1);
  // What a shop has recovered meanwhile may belong to the order before this one.
  const isEarlierPaid =
    earlier && !success && state !== 'paid' && (await stateOf(earlier.orderNumber, purchase)) === 'paid';
  if (state !== 'open' || isEarlierPaid || !(success || unknown)) unsettledOrders.forget(item);
  else unsettledOrders.keep(item, { orderNumber, isTaken: success });

  if (state === 'paid' || isEarlierPaid) return { end: 'paid', reused: reused || Boolean(isEarlierPaid) };
  if (!success) return { end: 'failed', message };
  return { end: state === 'closed' ? 'closed' : 'pending' };
}

async function pay(order: PaymentOrder, chosen: PayChannel | null = null): Promise<PaymentResult> {
  try {
    return await payments.read().pay(isHuaweiChannel() ? 'iap' : (chosen ?? 'wechat'), order);
  } catch (error) {
    return { success: false, message: purchaseErrorText(error), unknown: true };
  }
}

const purchaseErrorText = (error: unknown): string => errorText(toApiError(error), '网络不太顺畅，请稍后重试');
