/*
 * Loads the summary of a chosen day and the trend leading to it, for one job or for all.
 * `selectDate` and the inherited `selectJob` change the state and start a load, and `fetch` then
 * reads its day and job from that state. An empty date stands for today.
 */
import { today } from '../../records/chinaTime.ts';
import { record, text } from '../../records/index.ts';
import { pageHolder } from '../../state/index.ts';
import { dateWithDots, dayAfter } from './days.ts';
import { FiguresNotifier, figures } from './FiguresNotifier.ts';
import { ofJob, RecruitAnalyticsApi } from './RecruitAnalyticsApi.ts';
import { DashboardSummary, DashboardTrend } from './records.ts';

class RecruitDashboardState extends record('RecruitDashboardState', {
  ...figures,
  summary: DashboardSummary,
  trend: DashboardTrend,
  /** Empty for today. */
  date: text.or(''),
}) {}

/**
 * With the chosen day itself this makes seven days.
 */
const DAYS_BEFORE = 6;

/** The recruiter's figures of one day, and how they came about. */
class RecruitDashboardNotifier extends FiguresNotifier<RecruitDashboardState> {
  protected async fetch() {
    const { date, jobId } = this.state;
    // Today is sent without a date, which leaves the day to the service.
    const isPast = date !== '' && date !== today();
    // For the 10th the trend runs from the 4th to the 10th. If either request fails, neither
    // result is used, so the two cannot come from different loads.
    const [{ data: summary }, { data: trend }] = await Promise.all([
      RecruitAnalyticsApi.summary({ ...ofJob(jobId), ...(isPast && { date }) }),
      RecruitAnalyticsApi.trend({
        ...ofJob(jobId),
        ...(isPast && { start: dayAfter(date, -DAYS_BEFORE) ?? date, end: date }),
      }),
    ]);
    // `outdated` is lifted in the same change that brings the new figures.
    return { summary: summary ?? new DashboardSummary(), trend, outdated: false };
  }

  selectDate = (date: string): void => this.choose('date', date);
}

export const recruitDashboardProvider = pageHolder(
  (ref) => new RecruitDashboardNotifier(ref, new RecruitDashboardState()),
  (holder) => holder.load(),
);

/** Today and the two days before it. */
export function recentDashboardDates(): string[] {
  // Read once, so that midnight cannot fall between the three dates.
  const newest = today();
  return [0, -1, -2].map((days) => dayAfter(newest, days) ?? newest);
}

export const dashboardDayTitle = (date: string): string => (date === '' ? '今日数据' : `${dateWithDots(date)}数据`);
