/*
 * Orders the unlocking of one job's insight and hands that order to `buy`, which calls createOrder
 * and brings the text for the person. A job that turns out to be unlocked already goes the same
 * way as a free order, and only the closing text differs.
 */
import { HttpFailure, ResponseError } from '../net/index.ts';
import { asJsonMap, asStringOrEmpty } from '../records/index.ts';
import { JobInsightApi } from '../subjects/jobs/JobInsightApi.ts';
import { buy, type OrderToPay } from './purchase.ts';

const orderUnlock = (jobId: number) =>
  JobInsightApi.unlock(jobId).catch((failure) => {
    // Only failures of the request are reworded; anything else passes on unchanged.
    if (!(failure instanceof HttpFailure)) throw failure;
    // A gateway answers with a page.
    const { status, msg } = asJsonMap(failure.reply?.data) ?? {};
    if (status) console.log(`[JobInsight] unlock 下单失败: status=${status} msg=${msg}`);
    else console.log(`[JobInsight] unlock 请求异常: ${failure.kind} ${failure.message}`);
    // 401 and 403 both end as 403, so callers have one code to test for a lost login.
    if (status === 401 || status === 403) throw new ResponseError(403, '登录状态已失效，请重新登录');
    throw new ResponseError(0, asStringOrEmpty(msg) || '解锁失败，请稍后重试');
  });

/** Buys the insight into one job. */
export async function unlockJobInsight(jobId: number): Promise<string> {
  // Written as a negation so that NaN is refused as well.
  if (!(jobId > 0)) throw new ResponseError(0, '职位参数无效');
  // Set while the order is made, and read after `buy` is done to choose the text.
  let isUnlocked = false;

  async function createOrder(): Promise<OrderToPay> {
    const order = asJsonMap((await orderUnlock(jobId)).data);
    if (!order) throw new ResponseError(0, '下单响应异常，请稍后重试');
    isUnlocked = order.already_unlocked === true;
    const orderNumber = asStringOrEmpty(order.order_number);
    // An unlocked job needs no order number; without one, nothing else could be paid.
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
