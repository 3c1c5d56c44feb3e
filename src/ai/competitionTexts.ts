/*
 * Turns the records of a competition report into the words, tones and numbers its views show. The
 * functions are pure and keep no state, and each has an answer for missing or unfamiliar values,
 * so callers needn't check first.
 */
import { educationLevelLabel } from '../records/options.ts';
import type { CompetitionComparison, CompetitionQuota, CompetitionReport } from './competitionRecords.ts';
import { type Tone, tones } from './reportTones.ts';

/**
 * The service's own text wins, then unlimited use, then the balance. Without a quota no number is
 * claimed.
 */
export function competitionQuotaText(quota: CompetitionQuota | null): string {
  if (!quota) return '以实际额度为准';
  return quota.tip_text || (quota.vip_unlimited ? 'VIP会员可无限使用' : `剩余 ${quota.asset_balance} 次`);
}

export const competitionVerdict = (level: string) => {
  if (level === 'RECOMMEND') return { label: '建议投递', icon: 'like', tone: tones.good } as const;
  if (level === 'NOT_RECOMMEND') return { label: '不建议投递', icon: 'dislike', tone: tones.poor } as const;
  return { label: '谨慎考虑', icon: 'info', tone: tones.fair } as const;
};

/** The service words the status as it likes; "mismatch" and "不符合" hold the word for a match too. */
export function matchTone(status: string): Tone {
  // Has to come before the test for a match. "notmet" is caught here as well, while "partial" fits
  // neither pattern and stays fair.
  if (/mis|no|不符合/i.test(status)) return tones.poor;
  return /match|符合/i.test(status) ? tones.good : tones.fair;
}

/**
 * The order here is the order of the radar's scores, whatever order the service sends.
 */
const dimensions: Record<string, string> = {
  job_match: '岗位匹配',
  progress: '求职进度',
  salary: '薪资水平',
  certificate: '资质证书',
  resume_score: '简历评分',
  experience: '工作经验',
  education: '学历背景',
};

/** The scores that the report holds, from 0 to 100. */
export const radarScores = ({ radar }: CompetitionReport): { label: string; score: number }[] =>
  Object.entries(dimensions).flatMap(([key, label]) => {
    // Only a missing score is left out; a 0 is a real score and stays. 130 becomes 100, and -5
    // becomes 0.
    const score = radar[key];
    return score === undefined ? [] : [{ label, score: Math.min(Math.max(score, 0), 100) }];
  });

export const beatenText = (percent: number): string => `超过 ${Math.round(percent)}% 的投递者`;

interface Comparison {
  title: string;
  block: CompetitionComparison;
  /** The candidate's own value. */
  note?: string;
}

export function comparisons(report: CompetitionReport): Comparison[] {
  const { resume_score_pk, education_pk, experience_pk, certificate_pk } = report;
  const { user_score } = resume_score_pk;
  const education = educationLevelLabel(education_pk.user_education);
  // 0 stands for unknown and gives an empty note; 3.26 reads 3.3.
  const years = experience_pk.user_experience_years;
  return [
    { title: '简历评分', block: resume_score_pk, note: user_score > 0 ? `我的评分：${user_score}` : '' },
    { title: '学历对比', block: education_pk, note: education && `我的学历：${education}` },
    { title: '经验对比', block: experience_pk, note: years > 0 ? `我的经验：${years.toFixed(1)} 年` : '' },
    { title: '薪资对比', block: report.salary_pk },
    {
      title: '证书对比',
      block: certificate_pk,
      note: certificate_pk.has_cert ? '已持有相关证书' : '暂未持有相关证书',
    },
    { title: '求职进度对比', block: report.progress_pk },
  ];
}
