import type { PaymentResult } from './PaymentService.ts';

export const failed = (message: string): PaymentResult => ({ success: false, message });
/** The money may be gone: the order has to be looked at before anybody pays again. */
export const unknown = (message: string): PaymentResult => ({ success: false, message, unknown: true });

export const PAID: PaymentResult = { success: true, message: '支付成功' };
export const CANCELLED = failed('已取消支付');
export const CHANNEL_UNSUPPORTED = failed('当前支付方式不可用');
export const NO_CLIENT = failed('支付服务未初始化');
export const NO_ORDER_NUMBER = failed('订单号为空，请重试');
export const ORDER_NOT_CREATED = '创建订单失败';
