import {
  anything,
  asIntOrNull,
  asJsonMap,
  type Field,
  lenientBool,
  lenientInt,
  lenientList,
  lenientReal,
  lenientRecord,
  lenientText,
  lenientTexts,
  record,
} from '../records/index.ts';
import { envelope } from '../records/replies.ts';
import { formatYuanAmount } from '../records/yuan.ts';

const number = lenientInt.or(0);

/** How often somebody may still compare themselves with other applicants. */
export class CompetitionQuota extends record('CompetitionQuota', {
  vip_unlimited: lenientBool,
  asset_balance: number,
  /** In place of the phone's own words. */
  tip_text: lenientText,
}) {}

class CompetitionOverall extends record('CompetitionOverall', {
  score: number,
  rank: number,
  total: number,
  percentile: lenientReal,
  /** In place of the phone's own words. */
  percentile_text: lenientText,
}) {}

/** A part of all applicants; the first of its three texts says which. */
export class CompetitionBucket extends record('CompetitionBucket', {
  range: lenientText,
  percent: lenientReal,
  is_user: lenientBool,
  type: lenientText,
  status: lenientText,
}) {
  get label(): string {
    return this.range || this.type || this.status;
  }
}

/** Where the candidate stands in one respect. */
export class CompetitionComparison extends record('CompetitionComparison', {
  percentile: lenientReal,
  match_status: lenientText,
  rank: number,
  user_score: number,
  user_bucket: lenientText,
  job_require: number,
  user_education: number,
  user_experience_years: lenientReal,
  has_cert: lenientBool,
  user_status: lenientText,
  distribution: lenientList(CompetitionBucket),
}) {}

class CompetitionJobHeat extends record('CompetitionJobHeat', {
  level: lenientText,
  level_text: lenientText,
  applicant_count: number,
}) {}

/** The candidate's own value as the service sends it: a text, an amount, or the two ends of a range. */
function matchValueText(value: unknown): string {
  if (typeof value === 'number') return formatYuanAmount(value);
  if (Array.isArray(value)) return value.map(matchValueText).filter(Boolean).join(' - ');
  return typeof value === 'string' ? value : '';
}

export class CompetitionMatchItem extends record('CompetitionMatchItem', {
  item: lenientText,
  match_status: lenientText,
  displayValue: lenientText,
  user_value: anything,
}) {
  get value(): string {
    return this.displayValue || matchValueText(this.user_value);
  }
}

export class CompetitionAnalysisPoint extends record('CompetitionAnalysisPoint', {
  title: lenientText,
  name: lenientText,
  description: lenientText,
  content: lenientText,
  text: lenientText,
}) {
  get heading(): string {
    return this.title || this.name;
  }
  get body(): string {
    return this.description || this.content || this.text;
  }
}

class CompetitionAiAnalysis extends record('CompetitionAiAnalysis', {
  /** "PROCESSING", "FAILED", or anything else when there is no more to wait for. */
  status: lenientText,
  error_message: lenientText,
  summary: lenientText,
  advantages: lenientList(CompetitionAnalysisPoint),
  disadvantages: lenientList(CompetitionAnalysisPoint),
}) {
  get isRunning(): boolean {
    return this.status === 'PROCESSING';
  }
}

const scores: Field<Readonly<Record<string, number>>> = {
  absent: {},
  read: (json) =>
    Object.fromEntries(Object.entries(asJsonMap(json) ?? {}).map(([key, value]) => [key, asIntOrNull(value) ?? 0])),
};

const comparison = lenientRecord(CompetitionComparison).or(new CompetitionComparison());

/** Where a candidate stands among all who applied for one job. */
export class CompetitionReport extends record('CompetitionReport', {
  overall: lenientRecord(CompetitionOverall).or(new CompetitionOverall()),
  radar: scores,
  resume_score_pk: comparison,
  education_pk: comparison,
  experience_pk: comparison,
  salary_pk: comparison,
  certificate_pk: comparison,
  progress_pk: comparison,
  job_heat: lenientRecord(CompetitionJobHeat).or(new CompetitionJobHeat()),
  matching_items: lenientList(CompetitionMatchItem),
  /** "RECOMMEND" or "NOT_RECOMMEND"; anything else asks to think it over. */
  rule_level: lenientText,
  rule_summary: lenientText,
  rule_reasons: lenientTexts,
  rule_actions: lenientTexts,
  ai_analysis: lenientRecord(CompetitionAiAnalysis),
}) {}

/** The service sends an empty object where there is no report. */
const report: Field<CompetitionReport | null> = {
  absent: null,
  read: (json) => (Object.keys(asJsonMap(json) ?? {}).length > 0 ? CompetitionReport.fromJson(json) : null),
};

class CompetitionCreateResult extends record('CompetitionCreateResult', {
  success: lenientBool,
  message: lenientText,
  data: report,
}) {}

export class CompetitionReportReply extends record('CompetitionReportReply', { msg: lenientText, data: report }) {}
export class CompetitionQuotaReply extends envelope('CompetitionQuotaReply', lenientRecord(CompetitionQuota)) {}
export class CompetitionCreateReply extends envelope(
  'CompetitionCreateReply',
  lenientRecord(CompetitionCreateResult),
) {}
