import { templateOrderStatus } from '../resume/pages.ts';
import { jobDeliveryInsightProvider } from '../subjects/jobs/jobInsight.ts';
import { candidateVipStatusProvider } from '../subjects/membership/candidateVipStatus.ts';
import { VipApi } from '../subjects/membership/VipApi.ts';
import { polishQuotaProvider } from '../subjects/writing/PolishQuotaNotifier.ts';
import { PaidServicesApi } from './PaidServicesApi.ts';
import type { PurchaseKind } from './types.ts';

interface Kind {
  /** What the person reads: it was bought; an order that was there before is paid; the service hasn't heard of it yet. */
  texts: Record<'bought' | 'settled' | 'pending', string>;
  /** What the service knows of an order. */
  readStatus(orderNumber: string): Promise<string | null | undefined>;
  /** Asked for anew when it was bought. */
  opens: { invalidate(): void }[];
}

const readStatus = async (order: string) => (await PaidServicesApi.getOrderStatus(order)).data?.status;

/** What differs between the things on sale, once they are ordered. */
export const purchaseKinds: Record<PurchaseKind, Kind> = {
  membership: {
    texts: {
      bought: '开通成功',
      settled: '订单已支付，会员已开通',
      pending: '支付结果确认中，请稍后刷新会员状态',
    },
    readStatus: async (order) => (await VipApi.getOrderStatus(order)).data?.status,
    opens: [candidateVipStatusProvider, jobDeliveryInsightProvider, polishQuotaProvider],
  },
  valueAddedPackage: {
    texts: {
      bought: '购买成功，次数已到账',
      settled: '订单已支付，次数已到账',
      pending: '支付结果确认中，请稍后在权益页刷新',
    },
    readStatus,
    opens: [polishQuotaProvider],
  },
  resumeTemplate: {
    texts: { bought: '购买成功', settled: '订单已支付，模板已可使用', pending: '支付结果确认中，请稍后刷新' },
    readStatus: templateOrderStatus,
    opens: [],
  },
  jobInsight: {
    texts: { bought: '购买成功', settled: '订单已支付，岗位已解锁', pending: '支付结果确认中，请稍后刷新' },
    readStatus,
    opens: [jobDeliveryInsightProvider],
  },
};
