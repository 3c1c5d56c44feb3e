/*
 * Builds the four rows that compare a membership of a given length with what everybody has. The
 * members' column asks grantsAny about the plus tier, and the first row takes its free quota from
 * the free tier. The remaining texts are fixed here, prices included.
 */
import type { VipOffer, VipTierEntitlements } from '../../subjects/membership/records.ts';

interface ComparisonRow {
  title: string;
  /** "30", "每周": stands out before the rest. */
  figure: string;
  /**
   * Continues figure without a space: "30" and "天内不限次数" read as one phrase.
   */
  member: string;
  /**
   * Empty where there is nothing to add; the table then leaves the line out.
   */
  note: string;
  others: string;
}

/** What a membership of this length gives, and what everybody has anyway. */
export function compareBenefits(offer: VipOffer, planDays: number): ComparisonRow[] {
  // A missing tier becomes null, which counts as everything for members and as no quota for the
  // rest.
  const { free = null, plus = null } = offer.benefits_compare ?? {};
  // A length below one day reads as 30; 60 stays 60.
  const days = `${planDays < 1 ? 30 : planDays}`;
  // One of the two codes is enough.
  const hasAi = grantsAny(plus, 'ENT_AI_RESUME_EDIT_UNLIMITED', 'ENT_RESUME_DIAGNOSIS_AI_UNLIMITED');
  const either = (code: string, granted: string) => (grantsAny(plus, code) ? granted : '未包含');
  return [
    {
      title: 'AI 简历诊断+润色',
      figure: days,
      member: hasAi ? '天内不限次数' : '天内可用',
      note: hasAi ? '' : '以实际额度为准',
      others: freeAiQuotaText(free),
    },
    {
      title: '投递透视',
      figure: days,
      member: either('ENT_CASTING_INSIGHT_VIP', '天内不限岗位'),
      note: '单位处理节奏与替代建议',
      others: '6元/岗位 30天',
    },
    {
      title: '投递周报',
      figure: '每周',
      member: either('ENT_CASTING_WEEKLY_REPORT', '1 份'),
      note: '超时未初筛 / 建议跟进 / 同类可投',
      others: '—',
    },
    {
      title: '简历模板',
      figure: days,
      member: either('ENT_RESUME_TEMPLATE_VIP_ACCESS', '天内不限次数'),
      note: '会员有效期内不限下载',
      others: '6元/个',
    },
  ];
}

/** A service that doesn't say what members have gives them everything. */
function grantsAny(tier: VipTierEntitlements | null, ...codes: string[]): boolean {
  if (!tier || tier.entitlements.length === 0) return true;
  // All three conditions must hold for the same entry. Once the list has an entry, a code that
  // isn't in it counts as not granted.
  return tier.entitlements.some(
    ({ entitlement_code, behavior_type, default_bool }) =>
      codes.includes(entitlement_code ?? '') && behavior_type === 'ACCESS_BOOL' && default_bool === 1,
  );
}

/**
 * The order is the order of preference.
 */
const aiQuotas = ['ENT_AI_RESUME_EDIT', 'ENT_RESUME_DIAGNOSIS_AI', 'ENT_AI_RESUME_POLISH_DAILY'];

function freeAiQuotaText(tier: VipTierEntitlements | null): string {
  const limits = aiQuotas.map(
    (code) => tier?.entitlements.find(({ entitlement_code }) => entitlement_code === code)?.default_limit ?? 0,
  );
  // Takes the first limit above zero, neither the sum nor the largest: 2 and 3 give 2, 0 and 3
  // give 3. If there is none, the price of a pack is shown.
  const limit = limits.find((one) => one > 0);
  return limit ? `${limit} 次` : '18元 20次';
}
