import { int, list, mapOf, record, text } from '../../records/index.ts';
import { envelope } from '../../records/replies.ts';

/** How often something happened, by the keys of `metrics.ts`; the service may count more than the app shows. */
const counts = mapOf(int);

// One day, and the days before it

export class DashboardSummary extends record('DashboardSummary', {
  date: text,
  metrics: counts,
  yesterday: counts,
  diff: counts,
}) {}
export class DashboardSummaryResponse extends envelope('DashboardSummaryResponse', DashboardSummary) {}

class DashboardTrendDay extends record('DashboardTrendDay', { date: text, metrics: counts }) {}

export class DashboardTrend extends record('DashboardTrend', {
  start: text,
  end: text,
  job_id: int,
  series: list(DashboardTrendDay).or([]),
}) {}
export class DashboardTrendResponse extends envelope('DashboardTrendResponse', DashboardTrend) {}

// One week, from Monday to Sunday

class ReportPeriods extends record('ReportPeriods', {
  earliest_date: text,
  /** The Mondays of the weeks there are, the latest first. */
  weeks: list(text).or([]),
  months: list(text).or([]),
}) {}
export class ReportPeriodsResponse extends envelope('ReportPeriodsResponse', ReportPeriods) {}

export class RecruitWeeklyReport extends record('RecruitWeeklyReport', {
  period: text,
  start: text,
  end: text,
  prev_start: text,
  prev_end: text,
  job_id: int,
  metrics: counts,
  prev: counts,
  detail: list(DashboardTrendDay).or([]),
  active: counts,
  passive: counts,
}) {}
export class RecruitWeeklyReportResponse extends envelope('RecruitWeeklyReportResponse', RecruitWeeklyReport) {}

export class AudienceBucket extends record('AudienceBucket', { label: text, count: int }) {}

export class AudienceTab extends record('AudienceTab', {
  total: int,
  work_year: list(AudienceBucket).or([]),
  education: list(AudienceBucket).or([]),
  salary: list(AudienceBucket).or([]),
}) {}

/** What the chosen job asks for, in the service's words. */
export class JobRequirementSummary extends record('JobRequirementSummary', {
  education: text,
  experience: text,
  salary: text,
}) {}

export class WeeklyAudience extends record('WeeklyAudience', {
  start: text,
  end: text,
  job_id: int,
  tabs: mapOf(AudienceTab),
  requirement: JobRequirementSummary,
}) {}
export class WeeklyAudienceResponse extends envelope('WeeklyAudienceResponse', WeeklyAudience) {}
