/*
 * Shows the recruiter's figures of one day as tiles, and a metric's recent days in a sheet when
 * its tile is tapped. `RecruitDataPage` decides whether figures, waiting or an error is shown, and
 * `DayFigures` draws the figures and the two choices of day and job. Both watch the same provider:
 * a choice goes to its holder, which loads anew, and the result comes back through the watched
 * state. The weekly report is a page of its own behind the button in the head.
 */
import { pushPage, useHolder, useWatch } from '../../pages/index.ts';
import { onlineJobsProvider } from '../../subjects/jobs/onlineJobs.ts';
import { Icon } from '../../ui/Icon.tsx';
import { PageStateView } from '../../ui/PageStateView.tsx';
import { RefreshScrollView } from '../../ui/RefreshScrollView.tsx';
import { showTitledBottomSheet } from '../../ui/sheet.tsx';
import { TrendBarChart } from '../../ui/TrendBarChart.tsx';
import { useNewDay } from '../../ui/useNewDay.ts';
import { pickDate, pickJob, selectedJobLabel } from './choiceSheets.tsx';
import { DashboardMetricTile } from './DashboardMetricTile.tsx';
import { dateWithDots, toDayLabel } from './days.ts';
import { Figures, FiguresPage, NoFigures } from './FiguresPage.tsx';
import { type DashboardMetric, dashboardMetrics, metricValue } from './metrics.ts';
import { dashboardDayTitle, recentDashboardDates, recruitDashboardProvider } from './RecruitDashboardNotifier.ts';
import { RecruitmentWeeklyReportPage } from './RecruitmentWeeklyReportPage.tsx';
import type { DashboardTrend } from './records.ts';

interface TrendProps {
  metric: DashboardMetric;
  trend: DashboardTrend | null;
}

/** One figure over the last days. */
function DashboardTrendChart({ metric, trend }: TrendProps) {
  // A trend that never came is treated like an empty one, and both end in the note that there are
  // no figures.
  const points = (trend?.series ?? []).map(({ date, metrics }) => ({
    day: toDayLabel(date),
    date: dateWithDots(date),
    value: metricValue(metrics, metric.key),
  }));
  return (
    <div class="px-12 pt-4 pb-12">
      {points.length > 0 ? <TrendBarChart points={points} name={metric.label} /> : <NoFigures class="h-180" />}
    </div>
  );
}

/**
 * The sheet keeps the trend it was opened with; a load that ends later does not change the bars in
 * it.
 */
const showTrend = (metric: DashboardMetric, trend: DashboardTrend | null) =>
  showTitledBottomSheet(() => <DashboardTrendChart metric={metric} trend={trend} />, `近期趋势 · ${metric.label}`);

/** What happened around the recruiter's jobs on one day. */
export function RecruitDataPage() {
  const { load, renew } = useHolder(recruitDashboardProvider);
  const { summary, outdated, status, error } = useWatch(recruitDashboardProvider);
  // At a new day `renew` is needed rather than `load`: it marks the figures as outdated and
  // discards replies still on their way, which belong to the day before.
  useNewDay(renew);
  const weekly = (
    <button
      type="button"
      class="thumb shrink-0 h-32 pl-10 pr-6 flex items-center gap-4 rounded-16 bg-white text-13 font-medium text-brand"
      onClick={() => void pushPage(<RecruitmentWeeklyReportPage />)}
    >
      <Icon name="calendar" size={15} />
      周数据
      <Icon name="chevronRight" size={14} />
    </button>
  );
  // Outdated figures may stay, faded, while the right ones load. Once that load has failed they
  // are withheld, so that the error with its retry appears instead of another day's or job's
  // numbers under the new choice. An error after a plain refresh leaves the figures in place, as
  // they still fit.
  return (
    <FiguresPage title="我的招聘数据" right={weekly} class="pb-32 bg-linear-to-b from-band-deep to-band">
      <div class="relative grow min-h-0 -mt-16 pb-safe overflow-hidden rounded-t-16 bg-surface">
        <PageStateView status={status} error={error} onRetry={load} of={outdated && error ? null : summary}>
          {() => <DayFigures />}
        </PageStateView>
      </div>
    </FiguresPage>
  );
}

function DayFigures() {
  const { load, selectDate, selectJob } = useHolder(recruitDashboardProvider);
  const { summary, trend, date, jobId, outdated } = useWatch(recruitDashboardProvider);
  // Needed only to name the chosen job on its button, hence just the list is taken from the state.
  const jobs = useWatch(onlineJobsProvider, (state) => state.jobs);

  const chooseDay = async () => {
    const day = await pickDate(recentDashboardDates(), date);
    // Null means that the sheet gave no day, and the present one stays.
    if (day !== null) selectDate(day);
  };
  const chooseJob = async () => {
    const job = await pickJob(jobId);
    // Compared with null because 0 is a real choice, that of all jobs, which a test for truth
    // would drop.
    if (job !== null) selectJob(job);
  };

  // Pulling down uses `load`, since the choice is unchanged and the figures need not fade. The two
  // buttons stand outside `Figures`, so they show a new choice at full strength while the tiles
  // below still wait for it.
  return (
    <RefreshScrollView onRefresh={load}>
      <div class="p-16">
        <div class="flex items-center gap-12">
          <button type="button" class="thumb min-h-32 flex items-center gap-6 text-16 font-medium" onClick={chooseDay}>
            {dashboardDayTitle(date)}
            <Icon name="exchange" label="选择日期" size={20} class="text-tertiary" />
          </button>
          <button
            type="button"
            class="thumb ml-auto min-w-0 h-32 px-12 flex items-center gap-4 rounded-16 border border-outline text-12 text-secondary"
            onClick={chooseJob}
          >
            <span class="truncate">{selectedJobLabel(jobId, jobs)}</span>
            <Icon name="chevronDown" size={14} />
          </button>
        </div>
        <Figures outdated={outdated}>
          <div class="mt-16 grid grid-cols-2 gap-12">
            {dashboardMetrics.map((metric) => (
              <DashboardMetricTile
                key={metric.key}
                metric={metric}
                value={metricValue(summary?.metrics, metric.key)}
                change={metricValue(summary?.diff, metric.key)}
                onClick={() => void showTrend(metric, trend)}
              />
            ))}
          </div>
        </Figures>
      </div>
    </RefreshScrollView>
  );
}
