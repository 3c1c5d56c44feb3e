/*
 * Runs the dashboard and the weekly report against a test service, and checks the helpers for
 * dates, changes and shares directly. A provider test starts the phone in a role, watches the
 * provider, waits for its figures and then makes choices, comparing the state with the requests
 * the service recorded. Order matters: an answer set with answerNext has to be queued before the
 * request meant to get it.
 */
import { expect, test, vi } from 'vitest';
import { useAppPhone } from '../../../server/testing/appPhone.ts';
import { api } from '../../net/index.ts';
import { DynamicApiResponse } from '../../records/replies.ts';
import { PageStatus } from '../../state/index.ts';
import { toDistributionEntries } from './audience.ts';
import { formatPeriodRange, toDayLabel } from './days.ts';
import { formatWeekChange, metricValue } from './metrics.ts';
import { recentDashboardDates, recruitDashboardProvider } from './RecruitDashboardNotifier.ts';
import { AudienceBucket } from './records.ts';
import { periodChipLabel, weeklyReportProvider } from './WeeklyReportNotifier.ts';

const phone = useAppPhone();
const EMERGENCY_JOB = 5002;
const SUMMARY = 'GET /v1/company/analytics/dashboard/summary';
const WEEKLY = 'GET /v1/company/analytics/report/weekly';

type Figures = typeof recruitDashboardProvider | typeof weeklyReportProvider;

/**
 * After a choice the earlier figures stay in the state with outdated set, so both fields are
 * checked before a test goes on.
 */
const loaded = (figures: Figures) =>
  vi.waitFor(() => {
    const { status, outdated } = figures.read();
    expect([status, outdated]).toEqual([PageStatus.dataFetchState, false]);
  });

async function open(figures: Figures) {
  await phone.start({ role: 'employer' });
  // The watcher does nothing with the state; it stands in for an open page.
  figures.watch(() => {});
  await loaded(figures);
}

/**
 * Keeps the order and the repeats, so a test can tell what was asked and how often.
 */
const asked = (end: string) =>
  phone.service.requests.filter(({ path }) => path.endsWith(end)).map(({ query }) => query);

test('a chosen day comes with the week that leads to it, and both tell the same', async () => {
  await open(recruitDashboardProvider);
  const { holder } = recruitDashboardProvider;
  const [today, yesterday] = recentDashboardDates() as [string, string];
  holder.selectDate(yesterday);
  // The second choice of the same day must not ask again: one query for yesterday is expected
  // below.
  holder.selectDate(yesterday);
  await loaded(recruitDashboardProvider);
  expect(asked('/summary')).toEqual([{}, { date: yesterday }]);
  expect(asked('/trend')).toEqual([{}, { start: expect.stringMatching(/^\d{4}-\d\d-\d\d$/), end: yesterday }]);
  const { summary, trend } = holder.state;
  // The series ends with the chosen day. Its last entry must match the summary's metrics, and the
  // one before it the summary's yesterday.
  expect(trend?.series).toHaveLength(7);
  expect(trend?.series.at(-1)).toMatchObject({ date: yesterday, metrics: summary?.metrics });
  expect(trend?.series.at(-2)?.metrics).toEqual(summary?.yesterday);

  phone.service.clear();
  // Today is asked for without a date, just as on opening, so the query is empty again.
  holder.selectDate(today);
  await loaded(recruitDashboardProvider);
  expect(asked('/summary')).toEqual([{}]);
});

test('what a candidate does is in the figures', async () => {
  await open(recruitDashboardProvider);
  const before = recruitDashboardProvider.read().summary?.metrics;
  // The résumé has to be sent by a candidate, so the phone changes roles between the two readings
  // and the first one is kept in before.
  await phone.start({ role: 'candidate' });
  await api.post('/v3/castings', { job_id: EMERGENCY_JOB }, DynamicApiResponse);
  await open(recruitDashboardProvider);
  const after = recruitDashboardProvider.read().summary?.metrics;
  expect(metricValue(after, 'casting')).toBe(metricValue(before, 'casting') + 1);
});

test('the figures of an earlier choice never stand under a later one', async () => {
  await open(recruitDashboardProvider);
  const { holder } = recruitDashboardProvider;
  const ofAllJobs = holder.state.summary;
  // Queued for the load that follows, so that its 99 is still on the way when the job is chosen
  // and comes in after the job's own figures.
  phone.service.answerNext(SUMMARY, { delay: 100, data: { metrics: { casting: 99 } } });
  const late = holder.load();
  holder.selectJob(EMERGENCY_JOB);
  expect(holder.state).toMatchObject({ outdated: true, summary: ofAllJobs });
  await loaded(recruitDashboardProvider);
  const ofJob = holder.state.summary;
  expect(ofJob).not.toEqual(ofAllJobs);
  await late;
  // toBe and not toEqual: the late answer may not even put an equal object in its place.
  expect(holder.state.summary).toBe(ofJob);

  // Nor before any have come.
  await phone.start({ role: 'employer' });
  // One delay for the opening request and one for each past day. The second is shorter, so its
  // answer can overtake the first, and neither may be shown.
  for (const delay of [60, 30, 60]) phone.service.answerNext(SUMMARY, { delay });
  const chosen = recruitDashboardProvider;
  const [, ...past] = recentDashboardDates();
  const seen: unknown[] = [];
  // Pairs the chosen date with the date the summary is of, so figures under a wrong day would show
  // as an unequal pair.
  chosen.watch(({ date, summary }) => summary && seen.push([date, summary.date]));
  for (const date of past) {
    // The request for the present day must be out before the next day is chosen, so that each one
    // takes its own delay. No date is sent for an empty one, hence undefined.
    const day = chosen.read().date || undefined;
    await vi.waitFor(() => expect(asked('/summary').map((query) => query.date)).toContain(day));
    chosen.holder.selectDate(date);
  }
  await loaded(chosen);
  expect(seen).toEqual([[past[1], past[1]]]);
});

test('the report begins with the last complete week, and goes on from a failure with what was chosen', async () => {
  await open(weeklyReportProvider);
  const { holder } = weeklyReportProvider;
  const [latest, before] = holder.state.periods as [string, string];
  expect(asked('/weekly')).toEqual([{ week_start: latest }]);
  // A date without a time is read as UTC, so the weekday is taken in UTC too; getDay would give
  // Sunday west of Greenwich. 1 is Monday.
  expect(new Date(latest).getUTCDay()).toBe(1);
  // Kept until the week before is loaded: what this report says of that week must equal that
  // week's own metrics.
  const { prev } = holder.state.report!;

  phone.service.answerNext(WEEKLY, { status: 500, msg: '统计服务繁忙' });
  holder.selectPeriod(before);
  await vi.waitFor(() => expect(holder.state.status).toBe(PageStatus.errorState));
  expect(holder.state.error?.message).toBe('统计服务繁忙');
  // Nothing is chosen again here. The week has outlived the failure, and the chip must still name
  // it.
  await holder.load();
  expect(holder.state.report?.metrics).toEqual(prev);
  expect(periodChipLabel(holder.state)).toBe(formatPeriodRange(before));

  holder.selectJob(EMERGENCY_JOB);
  await loaded(weeklyReportProvider);
  expect(asked('/audience').at(-1)).toEqual({ week_start: before, job_id: `${EMERGENCY_JOB}` });
  // Once selectedPeriod is set, a load skips the list of weeks, so the failure, the retry and the
  // new job add no request for it.
  expect(asked('/periods')).toHaveLength(1);
  const { audience } = holder.state;
  expect(audience?.requirement?.education).not.toBe('');
  for (const { total, education } of Object.values(audience?.tabs ?? {})) {
    expect(education.reduce((sum, { count }) => sum + (count ?? 0), 0)).toBe(total);
  }
});

test('how weeks, days and changes are written', () => {
  const changes = [
    [15, 10],
    [5, 10],
    [10, 10],
    [1, 3],
    [7, 0],
    [0, 0],
    [1001, 1000],
    [999, 1000],
  ] as const;
  expect(changes.map(([now, before]) => formatWeekChange(now, before))).toEqual([
    '+50%',
    '-50%',
    '0%',
    '-67%',
    '—',
    '0%',
    '+0%',
    '0%',
  ]);
  // 2024-03 has no day and 2024-xx-05 no month in digits, so both come back unchanged.
  expect(['2024-03-05', '2024-12-25', '2024-03', '2024-xx-05', '', null].map(toDayLabel)).toEqual([
    '3.5',
    '12.25',
    '2024-03',
    '2024-xx-05',
    '',
    '',
  ]);
  expect(formatPeriodRange('2024-12-30')).toBe('2024.12.30 - 2025.01.05');
  // A text that is no date has no Sunday to work out, so it becomes its own end.
  expect(formatPeriodRange('week-23')).toBe('week.23 - week.23');
});

test('a group of people keeps its colour when nobody is in the one before it', () => {
  // 20 people in all: 12 make 60 per cent, 6 make 30 and 2 make 10. The last bucket has index 3,
  // which wraps round to red.
  const buckets = [0, 12, 6, 2].map((count, index) => new AudienceBucket({ label: `${index}`, count }));
  const found = toDistributionEntries(buckets, ['red', 'green', 'blue']);
  expect(found.map(({ colour, share }) => [colour, share])).toEqual([
    ['green', 60],
    ['blue', 30],
    ['red', 10],
  ]);
});
