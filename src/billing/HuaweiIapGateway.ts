import { HostError } from '../platform/host.ts';
import { HuaweiIap, ProductType } from '../platform/huaweiIap.ts';
import { asBool, asJsonMap } from '../records/index.ts';
import { type HuaweiPurchase, readHuaweiPurchase } from './HuaweiPurchase.ts';
import { huaweiProductOf, isKestoProduct, kestoProductOf } from './huaweiProducts.ts';
import type { HuaweiProof, PayCalls } from './PaidServicesApi.ts';
import type { PayChannel, PayingClients, PaymentGateway, PaymentOrder, PaymentResult } from './PaymentService.ts';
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

const UNAVAILABLE = failed('华为应用内支付暂不可用');
const RECOVERED = failed('检测到未完成的购买，已自动恢复，请重新发起支付');
const ALREADY_OWNED = '60051';

const log = (text: string) => console.log(`[HuaweiHmsIapGateway] ${text}`);

/**
 * Pays in the shop that the app came from. The shop remembers each purchase until it is finished, which happens when
 * our service has verified it; whatever was left half-way is looked for before anybody pays again.
 */
export class HuaweiIapGateway implements PaymentGateway {
  readonly supportedChannels = ['iap'] as const;
  private available = false;
  private diagnosticsDone = false;
  private check: Promise<boolean> | null = null;
  private recovery: Promise<void> = Promise.resolve();
  /** The shop may still hold something that was paid. */
  private isUnfinished = false;
  /** Orders that a recovery has completed, by their product, until somebody was told. */
  private readonly recovered = new Map<string, string>();

  constructor(private readonly clients: PayingClients) {}

  init = () => this.ensureAvailable();

  async pay(channel: PayChannel, order: PaymentOrder): Promise<PaymentResult> {
    const { candidateClient } = this.clients;
    if (!(await this.ensureAvailable())) return UNAVAILABLE;
    if (channel !== 'iap') return CHANNEL_UNSUPPORTED;
    if (!candidateClient) return NO_CLIENT;
    if (!order.orderNumber) return NO_ORDER_NUMBER;
    const product = order.storeProductId || huaweiProductOf(order.skuCode);
    if (!product) return failed('当前商品未配置华为应用市场商品');
    const type = order.kind === 'resumeTemplate' ? ProductType.permanent : ProductType.consumable;
    // Of any other recovered order the person has been told: now they want more of the same.
    const isNews = (recoveredOrder: string) => recoveredOrder === order.openOrderNumber;
    return this.purchase(candidateClient, product, type, order.orderNumber, isNews);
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
    if (status !== 200 || !orderNumber) return failed(msg || ORDER_NOT_CREATED);
    return this.purchase(employerClient, product, ProductType.consumable, orderNumber);
  }

  private async ensureAvailable(): Promise<boolean> {
    if (this.available) return true;
    this.check ??= this.checkEnvironment().finally(() => {
      this.check = null;
    });
    return this.check;
  }

  private async checkEnvironment(): Promise<boolean> {
    try {
      const { available, code, message } = asJsonMap(await HuaweiIap.init()) ?? {};
      this.available = asBool(available);
      if (this.available) void this.runDiagnostics();
      else log(`IAP 环境不可用 code=${code} message=${message}（非华为设备/未登录华为账号/AGC 未开通）`);
    } catch (error) {
      log(`环境检查异常: ${error}`);
    }
    void this.recover();
    return this.available;
  }

  private async runDiagnostics(): Promise<void> {
    if (this.diagnosticsDone) return;
    this.diagnosticsDone = true;
    const product = `${huaweiProductOf('CASTING_INSIGHT_30D')}`;
    const tell = (name: string, failure: string, answer: Promise<string | null>) =>
      answer.then(
        (text) => log(`diagnostics ${name}: ${text}`),
        (error) => log(`diagnostics ${failure} 查询失败: ${error}`),
      );
    await tell('sandbox', 'sandbox', HuaweiIap.querySandbox());
    await tell(`product [${product}]`, 'product', HuaweiIap.queryProductInfo(product));
  }

  private async purchase(
    calls: PayCalls,
    product: string,
    type: number,
    orderNumber: string,
    isNews: (recoveredOrder: string) => boolean = () => true,
  ): Promise<PaymentResult> {
    if (this.isUnfinished) void this.recover();
    await this.recovery;
    const recoveredOrder = this.recovered.get(product);
    this.recovered.delete(product);
    if (recoveredOrder === orderNumber) return PAID;
    if (recoveredOrder !== undefined && isNews(recoveredOrder)) return RECOVERED;

    let purchase: HuaweiPurchase;
    try {
      purchase = readHuaweiPurchase(await HuaweiIap.createPurchase(product, type, orderNumber));
    } catch (error) {
      return this.explain(error, product, orderNumber);
    }
    const result = await this.verify(calls, orderNumber, purchase);
    if (!result.success) this.isUnfinished = true;
    return result;
  }

  private async explain(error: unknown, product: string, orderNumber: string): Promise<PaymentResult> {
    if (!(error instanceof HostError)) {
      this.isUnfinished = true;
      return unknown(`支付失败：${(error as Error).message}`);
    }
    if (error.code === 'USER_CANCEL') return CANCELLED;
    if (error.details !== ALREADY_OWNED && !error.message.includes('already owned'))
      return failed(error.message || '支付失败');
    log('already owned (60051) → auto recover');
    await this.recover(orderNumber);
    this.recovered.delete(product);
    return RECOVERED;
  }

  /** Has the service check what the shop says was paid, and only then lets the shop forget it. */
  private async verify(calls: PayCalls, orderNumber: string, purchase: HuaweiPurchase): Promise<PaymentResult> {
    const { purchaseData, signature, purchaseToken, orderId } = purchase;
    if (!purchaseData || !signature) return unknown('支付凭证为空，请稍后重试或联系客服');
    if (!purchaseToken) return unknown('购买令牌为空，请稍后重试');
    const proof: HuaweiProof = { purchase_data: purchaseData, signature, purchase_token: purchaseToken };
    if (orderNumber) proof.order_number = orderNumber;
    try {
      const { status, code, msg, data } = await calls.verifyHuaweiPurchase(proof);
      if (status !== 200 && code !== 200) return unknown(msg || '验票失败，请联系管理员');
      await HuaweiIap.finishPurchase(orderId, purchaseToken).catch((error) => {
        this.isUnfinished = true;
        log(`finishPurchase failed (will retry on next recover): ${error}`);
      });
      return data?.already_paid === 1 ? { success: true, message: '订单已支付（幂等）' } : PAID;
    } catch (error) {
      return unknown(`验票失败：${(error as Error).message}`);
    }
  }

  /** One sweep after the other, so that no purchase is taken up twice at a time. */
  private recover(orderNumber = ''): Promise<void> {
    this.recovery = this.recovery.then(async () => {
      this.isUnfinished = false;
      try {
        for (const type of Object.values(ProductType)) await this.sweep(type, orderNumber);
      } catch (error) {
        this.isUnfinished = true;
        log(`Recovery sweep failed: ${error}`);
      }
    });
    return this.recovery;
  }

  private async sweep(type: number, orderNumber: string): Promise<void> {
    const found = await HuaweiIap.queryPurchases(type);
    if (!Array.isArray(found) || found.length === 0) return;
    log(`Found ${found.length} unfinished purchase(s), recovering…`);
    for (const purchase of found.map(readHuaweiPurchase)) {
      const isKesto = isKestoProduct(purchase.productId);
      const calls = isKesto ? this.clients.employerClient : this.clients.candidateClient;
      if (!purchase.purchaseToken || !calls) continue;
      const order = purchase.developerPayload || orderNumber;
      const result = await this.verify(calls, order, purchase);
      log(`Recover ${isKesto ? 'kesto' : 'candidate'} ${purchase.orderId}: ${result.success ? 'ok' : result.message}`);
      if (result === PAID) this.recovered.set(purchase.productId, order);
      else if (!result.success) this.isUnfinished = true;
    }
  }
}
