import { randomInt, randomUUID } from 'node:crypto';
import type { Db } from '../http/db.ts';
import { type Endpoints, type Fields, refuse } from '../http/endpoints.ts';
import { pageOf } from '../kit/paging.ts';
import { seconds } from '../kit/time.ts';
import type { Person } from '../people/data.ts';
import { currentOrder, type Order, orders, ownOrder, payments, settleOrder } from './orderData.ts';
import { verifiedPurchase } from './shop.ts';

function payableOrder(db: Db, user: Person, body: Fields): Order {
  const order = ownOrder(db, user, body.order_number);
  if (order.status === 'PAID') throw refuse(400, '订单已支付，请勿重复支付');
  if (order.status !== 'PENDING') throw refuse(410, '订单已关闭，请重新下单');
  return order;
}

function beginPayment(db: Db, { order_number }: Order): string {
  const id = randomUUID().replaceAll('-', '');
  payments(db).set(id, order_number);
  return id;
}

export const orderEndpoints: Endpoints = {
  'POST /v1/:role/orders/pay/wechat/app': ({ db, user, body }) => {
    const prepayid = beginPayment(db, payableOrder(db, user, body));
    const provider_params = {
      ...{ appid: 'wx-lanxiutong-dev', partnerid: '1900000109', prepayid, package: 'Sign=WXPay' },
      ...{ noncestr: randomUUID().slice(0, 8), timestamp: seconds(), sign: randomUUID(), sign_type: 'RSA' },
    };
    return { paymentId: randomInt(1, 1_000_000), method: 'WECHAT_APP', prepayParams: { provider_params } };
  },

  'POST /v1/:role/orders/pay/alipay/app': ({ db, user, body }) => {
    const order = payableOrder(db, user, body);
    const out_trade_no = beginPayment(db, order);
    const pay_string = new URLSearchParams({
      ...{ app_id: '2021000000000001', method: 'alipay.trade.app.pay', out_trade_no },
      ...{ total_amount: (order.total_amount / 100).toFixed(2), sign: randomUUID() },
    });
    return {
      payment_id: randomInt(1, 1_000_000),
      method: 'ALIPAY_APP',
      prepay_params: { provider_params: { pay_string: `${pay_string}`, out_trade_no } },
    };
  },

  'POST /v1/:role/orders/pay/huawei_hms/iap': ({ db, user, body }) => {
    const purchase = verifiedPurchase(db, body);
    if (!purchase) throw refuse(400, '购买凭证无效');
    const order = ownOrder(db, user, purchase.developerPayload || body.order_number);
    const already_paid = order.status === 'PAID' ? 1 : 0;
    settleOrder(order);
    return { order_number: order.order_number, product_id: purchase.productId, already_paid };
  },

  'POST /v1/candidate/orders/status': ({ db, user, body }) => {
    const { order_number, status, total_amount, created } = ownOrder(db, user, body.order_number);
    return { order_number, status, total_amount, currency: 'CNY', created_at: seconds(created) };
  },

  'GET /v1/candidate/orders/list': ({ db, user, query }) => {
    const found = orders(db)
      .filter(({ user_id, biz_scene }) => user_id === user.id && biz_scene === (query.biz_scene || biz_scene))
      .sort((one, other) => other.created - one.created);
    const page = pageOf(found, query);
    return {
      ...page,
      list: page.list
        .map(currentOrder)
        .map(({ id, order_number, biz_scene, status, total_amount, product_name, ...times }) => ({
          ...{ id, order_number, biz_scene, status, total_amount, product_name },
          ...{ created_at: seconds(times.created), paid_at: seconds(times.paid) },
        })),
    };
  },
};
