/*
 * Sends the membership requests. An offer names the products, createOrder takes the sku_code of
 * one, and the order_number in its reply is what getOrderStatus asks about.
 */
import { api } from '../../net/index.ts';
import {
  CandidateVipStatusResponse,
  VipOfferResponse,
  VipOrderCreateResponse,
  VipOrderStatusResponse,
} from './records.ts';

/**
 * Posting here creates an order; its status is read one level below.
 */
const ORDERS = '/v1/candidate/vip/orders';

/** The candidate's membership. */
export const VipApi = {
  getCandidateVipStatus: () => api.get('/v1/candidate/vip/status', null, CandidateVipStatusResponse),
  getOffer: () => api.get('/v1/candidate/vip/offer', { platform: 'android' }, VipOfferResponse),
  createOrder: (sku_code: string) =>
    api.post(ORDERS, { sku_code, channel: 'APP', ks_deduction_enabled: 0 }, VipOrderCreateResponse),
  getOrderStatus: (orderNumber: string) => api.get(`${ORDERS}/${orderNumber}`, null, VipOrderStatusResponse),
};
