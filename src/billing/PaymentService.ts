import { isHuaweiChannel } from '../platform/AppChannel.ts';
import { EmployerPaidServicesApi } from './EmployerPaidServicesApi.ts';
import { HuaweiIapGateway } from './HuaweiIapGateway.ts';
import { PaidServicesApi } from './PaidServicesApi.ts';
import { WechatAlipayGateway } from './WechatAlipayGateway.ts';

export type PayChannel = 'iap' | 'wechat' | 'alipay';
export type PurchaseKind = 'membership' | 'resumeTemplate' | 'valueAddedPackage' | 'jobInsight';

export interface PaymentOrder {
  /** The order that the service already has. */
  orderNumber: string;
  skuCode: string;
  kind: PurchaseKind;
  /** The shop's id of the product, when the service names one. */
  storeProductId?: string | null;
  /** The one before, for the same thing, when nobody knows yet whether it was paid. */
  openOrderNumber?: string;
}

export interface PaymentResult {
  /** The provider took the money. Whether the order is paid is the service's to say. */
  success: boolean;
  /** For the person. */
  message: string;
  /** Nobody told how it ended: the money may be gone. */
  unknown?: boolean;
}

/** The calls of the role that pays; the other role's are absent. */
export interface PayingClients {
  candidateClient?: typeof PaidServicesApi;
  employerClient?: typeof EmployerPaidServicesApi;
}

export interface PaymentGateway {
  /** In the order of their display. */
  readonly supportedChannels: readonly PayChannel[];
  /** Prepares the provider; a payment that begins earlier does it by itself. */
  init(): Promise<unknown>;
  pay(channel: PayChannel, order: PaymentOrder): Promise<PaymentResult>;
  rechargeKesto(amount: number, channel: PayChannel): Promise<PaymentResult>;
}

const gatewayFor = (clients: PayingClients): PaymentGateway =>
  isHuaweiChannel() ? new HuaweiIapGateway(clients) : new WechatAlipayGateway(clients);

/** One shop pays through itself, everybody else through WeChat and Alipay. */
export const PaymentService = {
  create: () => gatewayFor({ candidateClient: PaidServicesApi }),
  createForEmployer: () => gatewayFor({ employerClient: EmployerPaidServicesApi }),
};
