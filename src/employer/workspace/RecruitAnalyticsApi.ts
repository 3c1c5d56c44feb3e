import { api } from '../../net/index.ts';
import {
  DashboardSummaryResponse,
  DashboardTrendResponse,
  RecruitWeeklyReportResponse,
  ReportPeriodsResponse,
  WeeklyAudienceResponse,
} from './records.ts';

/** Without a job the figures are those of all jobs. */
interface OfJob {
  job_id?: number;
}
/** Without days the service takes today, and the days that lead to it. */
type Day = OfJob & { date?: string };
type Days = OfJob & { start?: string; end?: string };
type Week = OfJob & { week_start: string };

const ANALYTICS = '/v1/company/analytics';

export const RecruitAnalyticsApi = {
  summary: (day: Day) => api.get(`${ANALYTICS}/dashboard/summary`, { ...day }, DashboardSummaryResponse),
  trend: (days: Days) => api.get(`${ANALYTICS}/dashboard/trend`, { ...days }, DashboardTrendResponse),
  periods: () => api.get(`${ANALYTICS}/report/periods`, null, ReportPeriodsResponse),
  weeklyReport: (week: Week) => api.get(`${ANALYTICS}/report/weekly`, { ...week }, RecruitWeeklyReportResponse),
  weeklyAudience: (week: Week) => api.get(`${ANALYTICS}/report/weekly/audience`, { ...week }, WeeklyAudienceResponse),
};

export const ofJob = (jobId: number): OfJob => (jobId > 0 ? { job_id: jobId } : {});
