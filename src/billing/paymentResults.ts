import type { PaymentResult } from './types.ts';

export const failed = (message: string): PaymentResult => ({ success: false, message });

export const PAID: PaymentResult = { success: true, message: '支付成功' };
export const CANCELLED = failed('已取消支付');
export const TIMED_OUT = failed('支付结果确认超时');
export const CHANNEL_UNSUPPORTED = failed('当前支付方式不可用');
export const NO_CLIENT = failed('支付服务未初始化');
export const NO_ORDER_NUMBER = failed('订单号为空，请重试');
export const ORDER_NOT_CREATED = '创建订单失败';
