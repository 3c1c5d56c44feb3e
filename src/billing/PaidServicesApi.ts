import { api, HttpFailure } from '../net/index.ts';
import {
  AlipayPaymentResult,
  CandidateOrdersResponse,
  HuaweiVerifyResult,
  OrderStatusResponse,
  PaymentCreateResult,
} from './paymentRecords.ts';

export interface HuaweiProof {
  purchase_data: string;
  signature: string;
  purchase_token: string;
  order_number?: string;
}

/** Turns an order into a payment; both roles have these calls, under paths of their own. */
export const payCalls = (role: 'candidate' | 'employer') => {
  const pay = `/v1/${role}/orders/pay`;
  const paying = (order_number: string) => ({ order_number, client: {} });
  return {
    createWechatPayment: (order: string) => api.post(`${pay}/wechat/app`, paying(order), PaymentCreateResult),
    createAlipayPayment: (order: string) => api.post(`${pay}/alipay/app`, paying(order), AlipayPaymentResult),
    verifyHuaweiPurchase: (proof: HuaweiProof) => api.post(`${pay}/huawei_hms/iap`, proof, HuaweiVerifyResult),
  };
};
export type PayCalls = ReturnType<typeof payCalls>;

/** The service itself says that this person has no such order; the page of a gateway says nothing. */
export const isUnknownOrder = (failure: unknown): boolean =>
  failure instanceof HttpFailure && (failure.reply?.data as { status?: unknown } | null)?.status === 404;

export const PaidServicesApi = {
  ...payCalls('candidate'),
  getOrderStatus: (order_number: string) =>
    api.post('/v1/candidate/orders/status', { order_number }, OrderStatusResponse),
  listOrders: (page: number, biz_scene: string | null) =>
    api.get('/v1/candidate/orders/list', { page, page_size: 20, biz_scene }, CandidateOrdersResponse),
};
