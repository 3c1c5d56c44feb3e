/*
 * Holds the paged list of new jobs and says how old a job is in words. Loading page 1 compares
 * each job's publish_ts with the stored time of the last visit, counts the later ones and then
 * calls rememberPull for this visit. Job times come in seconds and are multiplied by 1000 before
 * they meet the clock or the stored time.
 */
import { readNotices } from '../im/pages.ts';
import { listPage, PagedList, paging } from '../net/index.ts';
import { formatDateByTokens } from '../pickers/formatDate.ts';
import { AppStorage } from '../platform/AppStorage.ts';
import { timeOf } from '../records/chinaTime.ts';
import { bool, held, int, list, record } from '../records/index.ts';
import { JobListItem } from '../records/jobs.ts';
import { keptHolder, StateHolder } from '../state/index.ts';
import { rememberPull } from '../subjects/account/pullTimes.ts';
import { JobApi } from '../subjects/jobs/JobApi.ts';

const PULL_TIME = 'doctorPullNewJobsTime';

/**
 * With no earlier visit known, no job passes. A missing publish_ts counts as 0, the start of 1970.
 */
const isPublishedAfter = ({ publish_ts }: JobListItem, time: number | null): boolean =>
  time !== null && (publish_ts ?? 0) * 1000 > time;

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

/** Came since the last visit, and not long ago. */
export const isFreshNewJob = (job: JobListItem, lastPullTime: number | null): boolean =>
  isPublishedAfter(job, lastPullTime) && isPublishedAfter(job, Date.now() - 2 * DAY);

/** How long ago a job was published; nothing when that isn't known. */
export function newJobTimeLabel(publish_ts: number | null): string {
  // Null, 0 and negative times give an empty label. A time slightly ahead of the clock gives a
  // negative age and falls under 刚刚 below.
  if (!publish_ts || publish_ts < 0) return '';
  const published = publish_ts * 1000;
  const age = Date.now() - published;
  if (age < MINUTE) return '刚刚';
  if (age < HOUR) return `${Math.floor(age / MINUTE)}分钟前`;
  if (age < DAY) return `${Math.floor(age / HOUR)}小时前`;
  const days = Math.floor(age / DAY);
  // Whole spans of 24 hours, not calendar days: 47 hours floors to 1 and reads 昨天, 48 hours reads
  // 前天.
  if (days <= 2) return days === 1 ? '昨天' : '前天';
  if (days <= 7) return `${days}天前`;
  return formatDateByTokens(new Date(published), ['mm', '-', 'dd']);
}

class NewJobsState extends record('NewJobsState', {
  jobs: list(JobListItem).or([]),
  /** Without one the candidate is asked for it. */
  hasIntention: bool.or(true),
  /** When the list was last looked at before this time, in milliseconds. */
  lastPullTime: held<number | null>(null),
  /** How many have come since then. */
  newCount: int.or(0),
  ...paging,
}) {}

class NewJobsController extends StateHolder<NewJobsState> {
  readonly pages = new PagedList<NewJobsState, 'jobs'>(this, 'jobs', async (page) => {
    // Read before rememberPull runs below, so the count refers to the earlier visit.
    const lastPullTime = timeOf(AppStorage.getString(PULL_TIME)) || null;
    const { data } = await JobApi.newJobs(page);
    const found = listPage(data, page);
    const hasIntention = data?.has_intention ?? true;
    // Later pages leave lastPullTime and newCount out; both come from page 1.
    if (page > 1) return { ...found, also: { hasIntention } };
    const newCount = found.items.filter((job) => isPublishedAfter(job, lastPullTime)).length;
    rememberPull(PULL_TIME);
    void readNotices('new_jobs').catch(() => {});
    return { ...found, also: { hasIntention, lastPullTime, newCount } };
  });
}

export const newJobsProvider = keptHolder(
  (ref) => new NewJobsController(ref, new NewJobsState()),
  ({ pages }) => pages.refresh(),
);
