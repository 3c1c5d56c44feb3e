import { randomInt } from 'node:crypto';
import { type Db, table } from '../http/db.ts';
import { refuse } from '../http/endpoints.ts';
import { MINUTE, timeText } from '../kit/time.ts';
import type { Person } from '../people/data.ts';
import { orderSeeds } from './seeds.ts';

export type OrderStatus = 'PENDING' | 'PAID' | 'CANCELLED' | 'EXPIRED' | 'REFUNDED';

/** What is sold; orders are listed by where they came from. */
interface Wanted {
  biz_scene: string;
  sku_code: string;
  product_name: string;
  /** In fen. */
  total_amount: number;
  /** Which of them, when one code sells many: the job of an insight. */
  subject?: number;
  /** Hands over what was bought: runs once, when the money is there. */
  deliver(order: Order): void;
}

export interface Order extends Wanted {
  id: number;
  order_number: string;
  user_id: number;
  status: OrderStatus;
  created: number;
  paid: number;
}

const PAYABLE_FOR = 30 * MINUTE;

export const orders = table<Order[]>(() => orderSeeds());

/** Orders wait half an hour for their money. */
export function currentOrder(order: Order): Order {
  if (order.status === 'PENDING' && Date.now() - order.created > PAYABLE_FOR) order.status = 'EXPIRED';
  return order;
}

const newNumber = (at: number) => `${timeText(at).replaceAll(/\D/g, '')}${randomInt(100_000, 999_999)}`;

/** An open order for the same thing is taken up again, so that two taps make one order. */
export function placeOrder(db: Db, user: Person, wanted: Wanted): { order: Order; reused: boolean } {
  const open = orders(db).find(
    (order) =>
      currentOrder(order).status === 'PENDING' &&
      order.user_id === user.id &&
      order.sku_code === wanted.sku_code &&
      order.subject === wanted.subject &&
      order.total_amount === wanted.total_amount,
  );
  if (open) return { order: open, reused: true };
  const created = Date.now();
  const id = 81_000 + orders(db).length;
  const place = { id, order_number: newNumber(created), user_id: user.id, created, paid: 0 };
  const order: Order = { ...wanted, ...place, status: 'PENDING' };
  orders(db).push(order);
  return { order, reused: false };
}

/** The provider has the money. Also for an order that has expired meanwhile: what was paid is handed over. */
export function settleOrder(order: Order): void {
  if (order.status === 'PAID') return;
  order.status = 'PAID';
  order.paid = Date.now();
  order.deliver(order);
}

export const orderOf = (db: Db, orderNumber: unknown): Order | undefined => {
  const found = orders(db).find(({ order_number }) => order_number === orderNumber);
  return found && currentOrder(found);
};

export function ownOrder(db: Db, user: Person, orderNumber: unknown): Order {
  const order = orderOf(db, orderNumber);
  if (order?.user_id !== user.id) throw refuse(404, '订单不存在');
  return order;
}

/** What WeChat and Alipay know of each payment: their own id, and the order that it pays. */
export const payments = table(() => new Map<string, string>());
