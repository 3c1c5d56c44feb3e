import type { EmployerPaidServicesApi } from './EmployerPaidServicesApi.ts';
import type { PaidServicesApi } from './PaidServicesApi.ts';

export type PayChannel = 'iap' | 'wechat' | 'alipay';
export type PurchaseKind = 'membership' | 'resumeTemplate' | 'valueAddedPackage' | 'jobInsight';

export interface PaymentOrder {
  /** The order that the service already has. */
  orderNumber: string;
  skuCode: string;
  kind: PurchaseKind;
  /** The shop's id of the product, when the service names one. */
  storeProductId?: string | null;
}

export interface PaymentResult {
  /** The provider took the money. Whether the order is paid is the service's to say, also when it didn't. */
  success: boolean;
  /** For the person. */
  message: string;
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
  /** Has delivered what the provider knows to be paid and our service doesn't. Brings the numbers of these orders. */
  recover(): Promise<readonly string[]>;
  pay(channel: PayChannel, order: PaymentOrder): Promise<PaymentResult>;
  rechargeKesto(amount: number, channel: PayChannel): Promise<PaymentResult>;
}
