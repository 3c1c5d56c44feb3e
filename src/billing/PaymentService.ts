import { isHuaweiChannel } from '../platform/AppChannel.ts';
import { onPhone } from '../platform/host.ts';
import { EmployerPaidServicesApi } from './EmployerPaidServicesApi.ts';
import { HuaweiIapGateway } from './HuaweiIapGateway.ts';
import { PaidServicesApi } from './PaidServicesApi.ts';
import type { PayingClients, PaymentGateway } from './types.ts';
import { WechatAlipayGateway } from './WechatAlipayGateway.ts';

// Nobody takes money in a browser: the whole room waits for those who play them.
if (!onPhone()) await import('./cashierInBrowser.tsx');

const gatewayFor = (clients: PayingClients): PaymentGateway =>
  isHuaweiChannel() ? new HuaweiIapGateway(clients) : new WechatAlipayGateway(clients);

/** One shop pays through itself, everybody else through WeChat and Alipay. */
export const PaymentService = {
  create: () => gatewayFor({ candidateClient: PaidServicesApi }),
  createForEmployer: () => gatewayFor({ employerClient: EmployerPaidServicesApi }),
};
