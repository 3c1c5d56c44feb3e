/*
 * Pays through the WeChat or Alipay app and expresses the outcome as a PaymentResult. pay takes a
 * candidate's existing order, whereas rechargeKesto first creates one for the employer; both then
 * go through payOrder, which fetches the parameters for the chosen app. payByWechat and
 * payByAlipay check those parameters and that the app is installed before they open it, and wait
 * for the answer within withinPayment.
 */
import { errorText } from '../net/index.ts';
import { Alipay } from '../platform/alipay.ts';
import { checkWeChatInstalled, ensureWeChatRegistered, Wechat, WechatResponseHub } from '../platform/wechat.ts';
import { checkPayer } from './onePayment.ts';
import type { PayCalls } from './PaidServicesApi.ts';
import type { WechatPrepayParams } from './paymentRecords.ts';
import {
  CANCELLED,
  CHANNEL_UNSUPPORTED,
  failed,
  NO_CLIENT,
  NO_ORDER_NUMBER,
  ORDER_NOT_CREATED,
  PAID,
  TIMED_OUT,
} from './paymentResults.ts';
import type { PayChannel, PayingClients, PaymentGateway, PaymentOrder, PaymentResult } from './types.ts';
import { withinPayment } from './withinPayment.ts';

/** Pays an order through the WeChat or Alipay app on the phone. */
export class WechatAlipayGateway implements PaymentGateway {
  readonly supportedChannels = ['wechat', 'alipay'] as const;

  constructor(private readonly clients: PayingClients) {}

  init = () => ensureWeChatRegistered();
  /** Both tell the service by themselves. */
  recover = async () => [];

  async pay(channel: PayChannel, { orderNumber }: PaymentOrder): Promise<PaymentResult> {
    if (channel === 'iap') return CHANNEL_UNSUPPORTED;
    if (!this.clients.candidateClient) return NO_CLIENT;
    if (!orderNumber) return NO_ORDER_NUMBER;
    return payOrder(this.clients.candidateClient, channel, orderNumber);
  }

  async rechargeKesto(amount: number, channel: PayChannel): Promise<PaymentResult> {
    if (channel === 'iap') return CHANNEL_UNSUPPORTED;
    if (!this.clients.employerClient) return NO_CLIENT;
    const { status, data, msg } = await this.clients.employerClient.createKestoRechargeOrder(amount, 'ANDROID');
    // Status 200 alone isn't enough: without an order number there is nothing to pay.
    if (status !== 200 || !data?.order_number) return failed(msg || ORDER_NOT_CREATED);
    return payOrder(this.clients.employerClient, channel, data.order_number);
  }
}

async function payOrder(calls: PayCalls, channel: 'wechat' | 'alipay', orderNumber: string): Promise<PaymentResult> {
  if (channel === 'wechat') {
    const { status, data, msg } = await calls.createWechatPayment(orderNumber);
    if (status !== 200 || !data) return failed(msg || '发起微信支付失败');
    return payByWechat(data.prepayParams?.provider_params);
  }
  const { status, data, msg } = await calls.createAlipayPayment(orderNumber);
  if (status !== 200 || !data) return failed(msg || '支付宝暂不可用，请使用微信支付或联系客服');
  return payByAlipay(data.payString);
}

async function payByWechat(params?: WechatPrepayParams | null): Promise<PaymentResult> {
  // Trimmed first, so a field of nothing but spaces counts as missing in the check below.
  const [appId, partnerId, prepayId, nonceStr, sign] = [
    params?.appid,
    params?.partnerid,
    params?.prepayid,
    params?.noncestr,
    params?.sign,
  ].map((value) => value?.trim());
  const timeStamp = params?.timestamp ?? 0;
  if (!appId || !partnerId || !prepayId || !nonceStr || !sign || timeStamp <= 0)
    return failed('微信支付参数不完整，请重试或联系客服');
  if (!(await checkWeChatInstalled())) return failed('请先安装微信客户端');
  // Comes after the last wait before the app is opened, so its check is still fresh when
  // Wechat.pay is called.
  checkPayer();

  // The listener is in place before Wechat.pay is called, so an answer that comes before that call
  // resolves is kept in the promise. Only the first answer counts.
  let hear = (_: PaymentResult) => {};
  const answer = new Promise<PaymentResult>((resolve) => {
    hear = resolve;
  });
  // Other answers of WeChat, such as to a share, say nothing about money.
  const stop = WechatResponseHub.listen(({ type, errCode }) => {
    if (type !== 'pay') return;
    // Number accepts the code as text too: 0 is paid, -2 is cancelled, and anything else, NaN
    // included, is a failure.
    const code = Number(errCode);
    hear(code === 0 ? PAID : code === -2 ? CANCELLED : failed('支付失败'));
  });
  try {
    const isOpen = await Wechat.pay({
      appId,
      partnerId,
      prepayId,
      nonceStr,
      timeStamp,
      sign,
      packageValue: 'Sign=WXPay',
      signType: params?.sign_type ?? 'RSA',
    });
    return isOpen ? ((await withinPayment(answer)) ?? TIMED_OUT) : failed('无法唤起微信支付，请确认已安装微信并重试');
  } finally {
    // Runs after an answer, a timeout or an error alike; otherwise this listener would go on
    // hearing the answers to later payments.
    stop();
  }
}

async function payByAlipay(payString: string | null): Promise<PaymentResult> {
  // Line breaks and tabs are removed everywhere, spaces only at the ends; a text with nothing left
  // counts as missing.
  const order = payString?.replace(/[\r\n\t]+/g, '').trim();
  if (!order) return failed('缺少支付宝拉起参数（请联系运营在后台配置支付宝应用）');
  if (!(await Alipay.isInstalled())) return failed('请先安装支付宝客户端');
  // Stands outside the try, so an error thrown here reaches the caller instead of being told as a
  // failure to open Alipay.
  checkPayer();
  try {
    // An empty answer from Alipay becomes an object, which leaves a missing answer to mean a
    // timeout. Without a resultStatus that object ends as a failure.
    const answer = await withinPayment(Alipay.pay(order).then((given) => given ?? {}));
    if (!answer) return TIMED_OUT;
    const { resultStatus, memo } = answer;
    if (resultStatus === '9000') return PAID;
    return resultStatus === '6001' ? CANCELLED : failed(memo || '支付失败');
  } catch (error) {
    return failed(`唤起支付宝失败：${errorText(error, '请稍后重试')}`);
  }
}
