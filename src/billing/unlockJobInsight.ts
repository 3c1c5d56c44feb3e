import { HttpFailure, ResponseError } from '../net/index.ts';
import { asJsonMap, asStringOrEmpty } from '../records/index.ts';
import { JobInsightApi } from '../subjects/jobs/JobInsightApi.ts';
import { buy, type OrderToPay } from './purchase.ts';

export interface JobUnlockOutcome {
  status: 'alreadyUnlocked' | 'paid' | 'pending' | 'failed';
  /** For the person. */
  message: string;
}

const orderUnlock = (jobId: number) =>
  JobInsightApi.unlock(jobId).catch((failure) => {
    const isSignedOut = failure instanceof HttpFailure && (failure.status === 401 || failure.status === 403);
    if (isSignedOut) throw new ResponseError(403, '登录状态已失效，请重新登录');
    if (failure instanceof HttpFailure && failure.kind !== 'badResponse')
      throw new ResponseError(0, '解锁失败，请稍后重试');
    throw failure;
  });

/** Buys the insight into one job; who calls asks for the insight anew when it ends well. */
export async function unlockJobInsight(jobId: number): Promise<JobUnlockOutcome> {
  if (!(jobId > 0)) return { status: 'failed', message: '职位参数无效' };
  let isUnlocked = false;

  async function createOrder(): Promise<OrderToPay> {
    const order = asJsonMap((await orderUnlock(jobId)).data);
    if (!order) throw new ResponseError(0, '下单响应异常，请稍后重试');
    isUnlocked = order.already_unlocked === true;
    const orderNumber = asStringOrEmpty(order.order_number);
    if (!isUnlocked && !orderNumber) throw new ResponseError(0, '下单失败，请稍后重试');
    return {
      orderNumber,
      skuCode: asStringOrEmpty(order.sku_code),
      kind: 'jobInsight',
      storeProductId: asStringOrEmpty(order.iap_product_id),
      isFree: isUnlocked,
    };
  }

  const result = await buy({ item: `job insight ${jobId}`, attempts: 6, createOrder });
  if (isUnlocked) return { status: 'alreadyUnlocked', message: '该岗位已解锁' };
  switch (result.end) {
    case 'paid':
      return { status: 'paid', message: '购买成功' };
    case 'pending':
      return { status: 'pending', message: '支付结果确认中，请稍后刷新' };
    case 'closed':
      return { status: 'failed', message: '订单已关闭，请重新下单' };
    case 'failed':
      return { status: 'failed', message: result.message };
  }
}
