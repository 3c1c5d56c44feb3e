/*
 * Takes a payment through Huawei's shop and has our service confirm it. Both ways to pay check
 * that the shop is available, find the product and go through purchase to verify. Purchases left
 * open reach the same verify by way of sweep, started by recover or by the shop's answer that a
 * product is already owned. Outcomes are returned as PaymentResult values, and some of the shared
 * constants are compared by identity, so a copy of PAID would not count as PAID.
 */
import { errorText } from '../net/index.ts';
import { HostError } from '../platform/host.ts';
import { HuaweiIap, ProductType } from '../platform/huaweiIap.ts';
import { asBool, asJsonMap } from '../records/index.ts';
import { together } from '../state/index.ts';
import { type HuaweiPurchase, readHuaweiPurchase } from './HuaweiPurchase.ts';
import { huaweiProductOf, isKestoProduct, kestoProductOf } from './huaweiProducts.ts';
import { checkPayer } from './onePayment.ts';
import { type HuaweiProof, isUnknownOrder, type PayCalls } from './PaidServicesApi.ts';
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

const UNAVAILABLE = failed('华为应用内支付暂不可用');
const RECOVERED = failed('检测到未完成的购买，已自动恢复');
const PAY_AGAIN = failed('检测到未完成的购买，已自动恢复，请重新发起支付');
const OF_OTHERS = failed('此手机上另一个账号有未完成的购买，请先登录该账号');
const ALREADY_PAID: PaymentResult = { success: true, message: '订单已支付（幂等）' };
const ALREADY_OWNED = '60051';

const log = (text: string) => console.log(`[HuaweiHmsIapGateway] ${text}`);

/**
 * Either sign is enough, the code in the details or the words in the message.
 */
const isAlreadyOwned = (error: unknown): boolean =>
  error instanceof HostError && (error.details === ALREADY_OWNED || error.message.includes('already owned'));

/**
 * Giving up yields the shared CANCELLED itself, which EmployerRechargeNotifier compares by
 * identity to skip looking for money on its way.
 */
function explain(error: unknown): PaymentResult {
  if (!(error instanceof HostError)) return failed('支付失败：请稍后重试');
  return error.code === 'USER_CANCEL' ? CANCELLED : failed(error.message || '支付失败');
}

/** What the shop still held, and what came of having it verified. */
interface Unfinished {
  orderNumber: string;
  result: PaymentResult;
}

/**
 * Pays in the shop that the app came from. The shop remembers each purchase until it is finished, which happens when
 * our service has verified it; whatever was left half-way is looked for before anybody pays again.
 */
export class HuaweiIapGateway implements PaymentGateway {
  readonly supportedChannels = ['iap'] as const;
  private available = false;
  private diagnosticsDone = false;
  /**
   * The tail of a queue: each sweep is chained to the one before and then takes its place here.
   */
  private sweeping: Promise<Unfinished[]> = Promise.resolve([]);

  constructor(private readonly clients: PayingClients) {}

  init = () => this.ensureAvailable();

  async recover(): Promise<readonly string[]> {
    await this.ensureAvailable();
    // Lists only what was confirmed just now. Purchases that the service had already booked, and
    // those that failed, are left out, so a caller that stops for recovered orders is not stopped
    // by them.
    return (await this.sweep()).filter(({ result }) => result === PAID).map(({ orderNumber }) => orderNumber);
  }

  async pay(channel: PayChannel, order: PaymentOrder): Promise<PaymentResult> {
    const { candidateClient } = this.clients;
    if (!(await this.ensureAvailable())) return UNAVAILABLE;
    if (channel !== 'iap') return CHANNEL_UNSUPPORTED;
    if (!candidateClient) return NO_CLIENT;
    if (!order.orderNumber) return NO_ORDER_NUMBER;
    // An empty storeProductId counts as none, and the product is then looked up by SKU code.
    const product = order.storeProductId || huaweiProductOf(order.skuCode);
    if (!product) return failed('当前商品未配置华为应用市场商品');
    const type = order.kind === 'resumeTemplate' ? ProductType.permanent : ProductType.consumable;
    return this.purchase(candidateClient, product, type, order.orderNumber);
  }

  async rechargeKesto(amount: number, channel: PayChannel): Promise<PaymentResult> {
    const { employerClient } = this.clients;
    if (!(await this.ensureAvailable())) return UNAVAILABLE;
    if (channel !== 'iap') return CHANNEL_UNSUPPORTED;
    if (!employerClient) return NO_CLIENT;
    const product = kestoProductOf(amount);
    if (!product) return failed('当前金额未配置华为商品');
    const { status, data, msg } = await employerClient.createKestoRechargeOrder(amount, 'HUAWEI_HMS');
    const orderNumber = data?.order_number || data?.order?.order_number;
    // Without an order number the shop is never opened, so nothing can be paid that the service
    // has no order for.
    if (status !== 200 || !orderNumber) return failed(msg || ORDER_NOT_CREATED);
    return this.purchase(employerClient, product, ProductType.consumable, orderNumber);
  }

  /**
   * Only a yes is remembered. After a no the next call asks the shop again, so signing in to
   * Huawei meanwhile can help.
   */
  private ensureAvailable = async (): Promise<boolean> => this.available || this.checkEnvironment();

  private checkEnvironment = together(async (): Promise<boolean> => {
    try {
      const { available, code, message } = asJsonMap(await HuaweiIap.init()) ?? {};
      this.available = asBool(available);
      // Not awaited, so that a payment doesn't wait for queries that only write to the log.
      if (this.available) void this.runDiagnostics();
      else log(`IAP 环境不可用 code=${code} message=${message}（非华为设备/未登录华为账号/AGC 未开通）`);
    } catch (error) {
      log(`环境检查异常: ${error}`);
    }
    return this.available;
  });

  private async runDiagnostics(): Promise<void> {
    if (this.diagnosticsDone) return;
    // Set before the first await, so a check that succeeds meanwhile doesn't start a second run.
    this.diagnosticsDone = true;
    const product = `${huaweiProductOf('CASTING_INSIGHT_30D')}`;
    // Handles both outcomes, so a failed sandbox query is logged and the product query still
    // follows.
    const tell = (name: string, failure: string, answer: Promise<string | null>) =>
      answer.then(
        (text) => log(`diagnostics ${name}: ${text}`),
        (error) => log(`diagnostics ${failure} 查询失败: ${error}`),
      );
    await tell('sandbox', 'sandbox', HuaweiIap.querySandbox());
    await tell(`product [${product}]`, 'product', HuaweiIap.queryProductInfo(product));
  }

  private async purchase(calls: PayCalls, product: string, type: number, orderNumber: string): Promise<PaymentResult> {
    // Outside the try, so an exception from it reaches the caller and is not turned into a payment
    // result.
    checkPayer();
    try {
      const purchase = await withinPayment(HuaweiIap.createPurchase(product, type, orderNumber));
      // After a time-out nothing is verified here; a purchase that the shop holds nonetheless is
      // left to a later sweep.
      return purchase === null ? TIMED_OUT : await this.verify(calls, orderNumber, readHuaweiPurchase(purchase));
    } catch (error) {
      return isAlreadyOwned(error) ? this.finishEarlier(orderNumber) : explain(error);
    }
  }

  /** The shop sells nothing twice before the first is finished: who only has to pay again is told so. */
  private async finishEarlier(orderNumber: string): Promise<PaymentResult> {
    log('already owned (60051) → auto recover');
    const results = (await this.sweep(orderNumber)).map(({ result }) => result);
    // A failure comes first, then a fresh confirmation: PAID with OF_OTHERS gives OF_OTHERS, PAID
    // with ALREADY_PAID gives RECOVERED, and an empty list gives PAY_AGAIN. The last two are
    // failed results themselves, so the new order is not taken for paid.
    return results.find(({ success }) => !success) ?? (results.includes(PAID) ? RECOVERED : PAY_AGAIN);
  }

  /** Has the service check what the shop says was paid, and only then lets the shop forget it. */
  private async verify(
    calls: PayCalls,
    orderNumber: string,
    purchase: HuaweiPurchase,
    unknown?: PaymentResult,
  ): Promise<PaymentResult> {
    const { purchaseData, signature, purchaseToken, orderId } = purchase;
    if (!purchaseData || !signature) return failed('支付凭证为空，请稍后重试或联系客服');
    if (!purchaseToken) return failed('购买令牌为空，请稍后重试');
    const proof: HuaweiProof = { purchase_data: purchaseData, signature, purchase_token: purchaseToken };
    // Left out when unknown, as in a recovery where the purchase carries no payload.
    if (orderNumber) proof.order_number = orderNumber;
    try {
      const { status, code, msg, data } = await calls.verifyHuaweiPurchase(proof);
      // One 200 is enough, in either field; it fails only when both say something else.
      if (status !== 200 && code !== 200) return failed(msg || '验票失败，请联系管理员');
      // A failure here doesn't undo the confirmed payment. The shop goes on holding the purchase,
      // and the next sweep has it verified again.
      await HuaweiIap.finishPurchase(orderId, purchaseToken).catch((error) =>
        log(`finishPurchase failed (will retry on next recover): ${error}`),
      );
      return data?.already_paid === 1 ? ALREADY_PAID : PAID;
    } catch (error) {
      // Only a sweep passes unknown; for a new purchase an unknown order is told as a failed
      // verification.
      if (unknown && isUnknownOrder(error)) return unknown;
      return failed(`验票失败：${errorText(error)}。已付的款项不会丢失，稍后会自动到账`);
    }
  }

  /** Verifies whatever the shop still holds. One sweep after the other, so that no purchase is taken up twice. */
  private sweep(orderNumber = ''): Promise<Unfinished[]> {
    // The next sweep asks the shop only after this one has ended. Errors are caught inside, since
    // a rejected promise would block every later sweep; what earlier product types brought is
    // still returned.
    this.sweeping = this.sweeping.then(async () => {
      const found: Unfinished[] = [];
      try {
        for (const type of Object.values(ProductType)) found.push(...(await this.finishAll(type, orderNumber)));
      } catch (error) {
        log(`Recovery sweep failed: ${error}`);
      }
      return found;
    });
    return this.sweeping;
  }

  private async finishAll(type: number, orderNumber: string): Promise<Unfinished[]> {
    const held = await HuaweiIap.queryPurchases(type);
    if (!Array.isArray(held) || held.length === 0) return [];
    log(`Found ${held.length} unfinished purchase(s), recovering…`);
    const found: Unfinished[] = [];
    for (const purchase of held.map(readHuaweiPurchase)) {
      const isKesto = isKestoProduct(purchase.productId);
      // The product decides who verifies. Without that client or a purchase token the purchase is
      // skipped: it stays in the shop and doesn't appear among the results.
      const calls = isKesto ? this.clients.employerClient : this.clients.candidateClient;
      if (!purchase.purchaseToken || !calls) continue;
      // The purchase's own payload goes first; the number of the order being paid now serves only
      // where there is none.
      const order = purchase.developerPayload || orderNumber;
      const result = await this.verify(calls, order, purchase, OF_OTHERS);
      log(`Recover ${isKesto ? 'kesto' : 'candidate'} ${purchase.orderId}: ${result.success ? 'ok' : result.message}`);
      found.push({ orderNumber: order, result });
    }
    return found;
  }
}
