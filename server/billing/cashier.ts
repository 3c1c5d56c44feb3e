import { type Db, table } from '../http/db.ts';
import { type Endpoints, refuse, withoutSignature } from '../http/endpoints.ts';
import { type Order, orderOf, payments, settleOrder } from './orderData.ts';
import { buyInShop, shopPurchases, signedPurchase } from './shop.ts';

// Plays those who take the money: WeChat, Alipay and the shop. The app's stand-ins ask here what a payment costs, and
// say here that the person has paid.

/** Every time that somebody's money was taken. */
export const charges = table((): { order_number: string; amount: number }[] => []);

function charge(db: Db, orderNumber: string | undefined): Order {
  const order = orderOf(db, orderNumber);
  if (!order) throw refuse(404, '没有这笔付款');
  charges(db).push({ order_number: order.order_number, amount: order.total_amount });
  return order;
}

export const cashier: Endpoints = {
  'GET /web/cashier/bill/:payment': withoutSignature(({ db, params: { payment = '' } }) => {
    const order = orderOf(db, payments(db).get(payment) ?? payment);
    if (!order) throw refuse(404, '没有这笔付款');
    return { name: order.product_name, yuan: order.total_amount / 100 };
  }),

  'POST /web/cashier/pay': withoutSignature(({ db, body }) => {
    const number = payments(db).get(body.payment);
    if (orderOf(db, number)?.status === 'PAID') throw refuse(400, '该订单已支付');
    settleOrder(charge(db, number));
  }),

  'POST /web/cashier/shop/buy': withoutSignature(({ db, body }) => {
    const isOwned = shopPurchases(db).some(({ productId, isFinished }) => productId === body.productId && !isFinished);
    if (isOwned) throw refuse(60051, 'already owned');
    charge(db, body.developerPayload);
    return signedPurchase(buyInShop(db, body));
  }),

  'POST /web/cashier/shop/unfinished': withoutSignature(({ db, body }) =>
    shopPurchases(db)
      .filter(({ isFinished, productType }) => !isFinished && productType === body.productType)
      .map(signedPurchase),
  ),

  'POST /web/cashier/shop/finish': withoutSignature(({ db, body }) => {
    const purchase = shopPurchases(db).find(({ purchaseToken }) => purchaseToken === body.purchaseToken);
    if (purchase) purchase.isFinished = true;
  }),
};
