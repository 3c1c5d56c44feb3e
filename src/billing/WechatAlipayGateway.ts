import { Alipay } from '../platform/alipay.ts';
import { onLifecycle } from '../platform/lifecycle.ts';
import { checkWeChatInstalled, ensureWeChatRegistered, Wechat, WechatResponseHub } from '../platform/wechat.ts';
import type { PayCalls } from './PaidServicesApi.ts';
import type { PayChannel, PayingClients, PaymentGateway, PaymentOrder, PaymentResult } from './PaymentService.ts';
import type { WechatPrepayParams } from './paymentRecords.ts';
import {
  CANCELLED,
  CHANNEL_UNSUPPORTED,
  failed,
  NO_CLIENT,
  NO_ORDER_NUMBER,
  ORDER_NOT_CREATED,
  PAID,
  unknown,
} from './paymentResults.ts';

const TIMED_OUT = unknown('支付结果确认超时');
const LONGEST_PAYMENT = 180_000;
/** Whoever came back from the other app has paid or not: its answer comes at once or never. */
const ANSWER_AFTER_RETURN = 5000;

/** Pays an order through the WeChat or Alipay app on the phone. */
export class WechatAlipayGateway implements PaymentGateway {
  readonly supportedChannels = ['wechat', 'alipay'] as const;

  constructor(private readonly clients: PayingClients) {}

  init = () => ensureWeChatRegistered();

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

  let hear = (_: PaymentResult) => {};
  const answer = new Promise<PaymentResult>((resolve) => {
    hear = resolve;
  });
  // Other answers of WeChat, such as to a share, say nothing about money.
  const stop = WechatResponseHub.listen(({ type, errCode }) => {
    if (type !== 'pay') return;
    const code = Number(errCode);
    hear(code === 0 ? PAID : code === -2 ? CANCELLED : failed('支付失败'));
  });
  try {
    const isOpen = await Wechat.pay({
      ...{ appId, partnerId, prepayId, nonceStr, timeStamp, sign },
      packageValue: 'Sign=WXPay',
      signType: params?.sign_type ?? 'RSA',
    });
    return isOpen ? await withinPayment(answer) : failed('无法唤起微信支付，请确认已安装微信并重试');
  } finally {
    stop();
  }
}

async function payByAlipay(payString: string | null): Promise<PaymentResult> {
  const order = payString?.replace(/[\r\n\t]+/g, '').trim();
  if (!order) return failed('缺少支付宝拉起参数（请联系运营在后台配置支付宝应用）');
  if (!(await Alipay.isInstalled())) return failed('请先安装支付宝客户端');
  return withinPayment(
    Alipay.pay(order).then(
      (answer) => {
        const { resultStatus, memo } = answer ?? {};
        if (resultStatus === '9000') return PAID;
        if (resultStatus === '6001') return CANCELLED;
        // "Being processed" and "unknown": Alipay itself can't tell yet.
        return { ...failed(memo || '支付失败'), unknown: resultStatus === '8000' || resultStatus === '6004' };
      },
      (error: Error) => failed(`唤起支付宝失败：${error.message}`),
    ),
  );
}

/** The other app may never answer: then the wait ends soon after the person is back. */
function withinPayment(answer: Promise<PaymentResult>): Promise<PaymentResult> {
  return new Promise((resolve) => {
    let timer = setTimeout(() => end(TIMED_OUT), LONGEST_PAYMENT);
    const stop = onLifecycle((state) => {
      clearTimeout(timer);
      timer = setTimeout(() => end(TIMED_OUT), state === 'resumed' ? ANSWER_AFTER_RETURN : LONGEST_PAYMENT);
    });
    const end = (result: PaymentResult) => {
      clearTimeout(timer);
      stop();
      resolve(result);
    };
    void answer.then(end);
  });
}
