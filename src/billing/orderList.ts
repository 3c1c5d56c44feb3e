import { listPage, plainList } from '../net/index.ts';
import { formatDateByTokens } from '../pickers/formatDate.ts';
import { formatFen } from '../records/yuan.ts';
import { DeliveredEvent } from '../state/events.ts';
import { family } from '../state/index.ts';
import { PaidServicesApi } from './PaidServicesApi.ts';
import type { CandidateOrderItem } from './paymentRecords.ts';

export const orderSceneFilters = [
  { scene: null, label: '全部' },
  { scene: 'CANDIDATE_VIP', label: 'VIP 求职会员' },
  { scene: 'CANDIDATE_RESUME_TEMPLATE', label: '简历模板' },
  { scene: 'CANDIDATE_CASTING_INSIGHT', label: '投递透视' },
];

export const ordersProvider = family((scene: string | null) =>
  plainList(async (page) => listPage((await PaidServicesApi.listOrders(page, scene)).data, page), {
    renewedBy: [DeliveredEvent],
  }),
);

export type OrderTone = 'done' | 'over' | 'open';

const states: [statuses: string[], label: string, tone: OrderTone][] = [
  [['PAID', 'SUCCESS'], '已支付', 'done'],
  [['EXPIRED'], '订单已过期', 'over'],
  [['CANCELLED', 'CANCELED', 'CLOSED'], '已取消', 'over'],
  [['REFUNDED'], '已退款', 'over'],
  [['FAILED', 'FAIL'], '付款失败', 'open'],
  [['PENDING', 'UNPAID'], '待付款', 'open'],
];

export function orderState({ status }: CandidateOrderItem): { label: string; tone: OrderTone } {
  const [, label, tone] = states.find(([statuses]) => statuses.includes(status.toUpperCase())) ?? [];
  return { label: label ?? (status || '未知'), tone: tone ?? 'open' };
}

export const orderAmountText = ({ total_amount }: CandidateOrderItem): string => `¥ ${formatFen(total_amount)}`;

export const orderTimeText = ({ created_at }: CandidateOrderItem): string =>
  created_at < 1
    ? '-'
    : formatDateByTokens(new Date(created_at * 1000), ['yyyy', '-', 'mm', '-', 'dd', ' ', 'HH', ':', 'nn']);
