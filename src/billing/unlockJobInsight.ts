import { HttpFailure, ResponseError } from '../net/index.ts';
import { asJsonMap, asStringOrEmpty } from '../records/index.ts';
import { JobInsightApi } from '../subjects/jobs/JobInsightApi.ts';
import { buy, type OrderToPay } from './purchase.ts';

const orderUnlock = (jobId: number) =>
  JobInsightApi.unlock(jobId).catch((failure) => {
    const isSignedOut = failure instanceof HttpFailure && (failure.status === 401 || failure.status === 403);
    if (isSignedOut) throw new ResponseError(403, '登录状态已失效，请重新登录');
    if (failure instanceof HttpFailure && failure.kind !== 'badResponse')
      throw new ResponseError(0, '解锁失败，请稍后重试');
    throw failure;
  });

/** Buys the insight into one job. */
export async function unlockJobInsight(jobId: number): Promise<string> {
  if (!(jobId > 0)) throw new ResponseError(0, '职位参数无效');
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
      storeProductId: asStringOrEmpty(order.iap_product_id),
      isFree: isUnlocked,
    };
  }

  const text = await buy({ kind: 'jobInsight', item: `job insight ${jobId}`, attempts: 6, createOrder });
  return isUnlocked ? '该岗位已解锁' : text;
}
