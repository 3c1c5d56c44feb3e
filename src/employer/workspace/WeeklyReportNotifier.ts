import { list, record, text } from '../../records/index.ts';
import { pageHolder } from '../../state/index.ts';
import { formatPeriodRange } from './days.ts';
import { FiguresNotifier, figures } from './FiguresNotifier.ts';
import { ofJob, RecruitAnalyticsApi } from './RecruitAnalyticsApi.ts';
import { RecruitWeeklyReport, WeeklyAudience } from './records.ts';

class WeeklyReportState extends record('WeeklyReportState', {
  ...figures,
  /** The Mondays of the weeks that can be chosen. */
  periods: list(text).or([]),
  /** Empty until the service has told which weeks there are. */
  selectedPeriod: text.or(''),
  report: RecruitWeeklyReport,
  audience: WeeklyAudience,
  audienceTab: text.or('view'),
}) {}

/** The recruiter's figures of one complete week, and who the candidates were. */
class WeeklyReportNotifier extends FiguresNotifier<WeeklyReportState> {
  protected async fetch() {
    if (this.state.selectedPeriod === '') {
      const periods = (await RecruitAnalyticsApi.periods()).data?.weeks ?? [];
      if (periods.length === 0) return { outdated: false };
      this.publish({ periods, selectedPeriod: periods[0] });
    }
    const { selectedPeriod, jobId } = this.state;
    const week = { week_start: selectedPeriod, ...ofJob(jobId) };
    const [{ data: report }, { data: audience }] = await Promise.all([
      RecruitAnalyticsApi.weeklyReport(week),
      RecruitAnalyticsApi.weeklyAudience(week),
    ]);
    return { report: report ?? new RecruitWeeklyReport(), audience, outdated: false };
  }

  selectPeriod = (monday: string): void => this.choose('selectedPeriod', monday);
  selectTab = (audienceTab: string): void => this.publish({ audienceTab });
}

export const weeklyReportProvider = pageHolder(
  (ref) => new WeeklyReportNotifier(ref, new WeeklyReportState()),
  (holder) => holder.load(),
);

/** The week of the report, or the one that was just chosen. */
export const periodChipLabel = ({ report, selectedPeriod, outdated }: WeeklyReportState): string =>
  outdated || !report?.start ? formatPeriodRange(selectedPeriod) : formatPeriodRange(report.start, report.end);
