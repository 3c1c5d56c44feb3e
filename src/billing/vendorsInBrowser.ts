import { HttpClient } from '../net/index.ts';
import { config } from '../platform/config.ts';
import { HostError, hostCalls, standIn } from '../platform/host.ts';
import { wechatInBrowser } from '../platform/wechat.ts';

/** What can become of a payment; "unanswered" is paid, and the app never hears of it. */
export type Payment = 'paid' | 'unanswered' | 'cancelled' | 'failed';

interface Bill {
  payer: string;
  name: string;
  yuan: number;
}

const client = new HttpClient({ connectTimeout: 10_000, receiveTimeout: 10_000 });

/** The local service keeps what WeChat, Alipay and the shop know of the money. */
async function cashier<T>(method: 'GET' | 'POST', path: string, body: Record<string, unknown> | null = null) {
  const url = `https://${config.webHost}/cashier/${path}`;
  const { data } = await client.send<{ status: number; msg: string; data: T }>({ method, url, body });
  // The status inside the reply decides, not the one of HTTP. It serves as both code and details
  // of the HostError, so callers see it as a failure of the host.
  if (data.status !== 200) throw new HostError(`${data.status}`, data.msg, `${data.status}`);
  return data.data;
}

/** The person is back in the app. */
const comeBack = () => globalThis.document?.dispatchEvent(new Event('visibilitychange'));

/** Plays everybody who takes money, as `decide` says. */
export function playVendors(decide: (bill: Bill) => Promise<Payment>): void {
  // The money is booked before the end is returned, so a provider never reports "paid" for what
  // the cashier refused; such a refusal rejects instead.
  async function charge(payer: string, payment: string): Promise<Payment> {
    const bill = await cashier<Omit<Bill, 'payer'>>('GET', `bill/${payment}`);
    const end = await decide({ payer, ...bill });
    if (end === 'paid' || end === 'unanswered') await cashier('POST', 'pay', { payment });
    return end;
  }

  async function payInWechat(prepayId: string) {
    // It takes nothing for what was paid meanwhile on another phone.
    const end = await charge('微信支付', prepayId).catch(() => 'failed' as const);
    // No response is sent here. The app only sees that the person is back, and has to give up
    // waiting by itself.
    if (end === 'unanswered') comeBack();
    else hostCalls('wechat', 'response', { type: 'pay', errCode: { paid: 0, cancelled: -2, failed: -1 }[end] });
  }

  standIn('wechat', {
    // The call itself only tells whether WeChat is there. The result comes later through the
    // "response" call, so the payment isn't awaited. The attempt is recorded even when WeChat is
    // absent.
    pay(args) {
      wechatInBrowser.sent.push({ method: 'pay', args });
      if (wechatInBrowser.installed) void payInWechat((args as { prepayId: string }).prepayId);
      return wechatInBrowser.installed;
    },
  });

  standIn('alipay', {
    isInstalled: () => true,
    async pay(args) {
      const order = new URLSearchParams((args as { order: string }).order);
      const end = await charge('支付宝', `${order.get('out_trade_no')}`);
      if (end === 'unanswered') {
        comeBack();
        // This promise never settles, as the app has to cope with an answer that doesn't come.
        return new Promise(() => {});
      }
      return { paid: { resultStatus: '9000' }, cancelled: { resultStatus: '6001' }, failed: { resultStatus: '4000' } }[
        end
      ];
    },
  });

  standIn('tvrchan/iap', {
    init: () => '{"available":true}',
    querySandbox: () => '{"isSandboxUser":true}',
    queryProductInfo: (args) => JSON.stringify(args),
    queryPurchases: async (args) => JSON.stringify(await cashier('POST', 'shop/unfinished', args as never)),
    async createPurchase(args) {
      // The developerPayload is what the bill is looked up by, so the purchase must carry it.
      const { developerPayload } = args as { developerPayload: string };
      const bill = await cashier<Omit<Bill, 'payer'>>('GET', `bill/${developerPayload}`);
      const end = await decide({ payer: '华为应用内支付', ...bill });
      if (end === 'cancelled') throw new HostError('USER_CANCEL', '');
      if (end === 'failed') throw new HostError('-1', '');
      const purchase = await cashier('POST', 'shop/buy', args as never);
      // Thrown after the purchase was booked: the shop has the money while the app hears of a
      // failure. Moving it before the booking would make it the same as "failed".
      if (end === 'unanswered') throw new HostError('-1', '网络异常，请稍后查看购买结果');
      return JSON.stringify(purchase);
    },
    finishPurchase: (args) => cashier('POST', 'shop/finish', args as never),
  });
}
