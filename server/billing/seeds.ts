import { NURSE } from '../people/data.ts';
import { DAY } from '../kit/time.ts';
import type { Order, OrderStatus } from './orders.ts';

type Sold = [scene: string, sku: string, name: string, fen: number];
const sold: Sold[] = [
  ['CANDIDATE_VIP', 'D_PLUS_30D', 'VIP 求职会员 · 30 天', 1990],
  ['CANDIDATE_ASSET_PACKAGE', 'RESUME_DIAGNOSIS_5', 'AI 诊断 5 次', 990],
  ['CANDIDATE_RESUME_TEMPLATE', 'RESUME_TEMPLATE_1003', '简历模板 · 清雅蓝', 600],
  ['CANDIDATE_CASTING_INSIGHT', 'CASTING_INSIGHT_30D', '投递透视 · 重症医学科护士（三甲医院急招，提供住宿）', 990],
  ['CANDIDATE_ASSET_PACKAGE', 'COMPETITION_ANALYSIS_5', '竞争力分析 5 次', 1250],
];
const ends: OrderStatus[] = ['PAID', 'PAID', 'EXPIRED', 'PAID', 'CANCELLED', 'PAID', 'REFUNDED'];

/** What a candidate has bought, and nearly bought, in the last year. */
export const orderSeeds = (): Order[] =>
  Array.from({ length: 46 }, (_, index) => {
    const [biz_scene, sku_code, product_name, total_amount] = sold[(index + 1) % sold.length] as Sold;
    const created = Date.now() - (46 - index) * 8.3 * DAY;
    const status = ends[index % ends.length] as OrderStatus;
    return {
      ...{ id: 81_000 + index, user_id: NURSE, biz_scene, sku_code, product_name, total_amount, status, created },
      order_number: `${new Date(created).toISOString().replaceAll(/\D/g, '').slice(0, 14)}${100_000 + index * 7919}`,
      paid: status === 'PAID' || status === 'REFUNDED' ? created + 40_000 : 0,
      deliver() {},
    };
  });
