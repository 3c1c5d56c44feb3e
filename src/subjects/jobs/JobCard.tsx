import { AnalyticsTracker } from '../../net/index.ts';
import { pushLocation } from '../../pages/index.ts';
import type { JsonMap } from '../../records/index.ts';
import type { JobListItem } from '../../records/jobs.ts';
import { joined } from '../../records/joined.ts';
import { Thumbnail } from '../../ui/NetworkImage.tsx';
import { SmallTagBadge } from '../../ui/SmallTagBadge.tsx';
import { JobImpressionTracker } from './JobImpressionTracker.tsx';

interface Props {
  job: JobListItem;
  /** Reports that the card was seen, and taps on promoted jobs. */
  tracked?: boolean;
  /** Where the card stands, for those reports: the list, what was searched, the part of the list. */
  source?: string;
  keyword?: string;
  position?: string;
  /** In place of when the recruiter was last there. */
  timeText?: string;
  isNew?: boolean;
  /** Opens what people without an account may see of the job, and promotes none. */
  forGuest?: boolean;
}

/** With its distance to the next one; a long list of benefits adds a line. */
export const JOB_CARD_HEIGHT = 168;

/** A job as every list of the candidate shows it. */
export function JobCard({ job, tracked, source, keyword = '', position, timeText, isNew, forGuest }: Props) {
  const isAd = job.is_search_ad ?? 0;
  const properties: JsonMap = {
    ...(source && { source }),
    ...(keyword && { keyword }),
    ...(position && { position }),
    is_ad: isAd,
  };
  const open = () => {
    if (!job.id) return;
    if (forGuest) return void pushLocation('/guest/job_detail', job.id);
    if (tracked && isAd === 1) AnalyticsTracker.track('click_job', { job_id: job.id, ...properties });
    pushLocation(`/job/detail?is_ad=${isAd}&keyword=${encodeURIComponent(keyword)}`, job.id);
  };
  const card = (
    <button
      type="button"
      data-job-card
      class="block w-[calc(100%-24px)] mx-12 mt-10 p-15 rounded-12 bg-surface text-left active:bg-second contain-content"
      onClick={open}
    >
      <Title job={job} isPromoted={isAd === 1 && !forGuest} />
      <Place job={job} time={timeText || job.active_time} isNew={isNew} />
      {job.benefit.length > 0 && (
        <span class="mt-8 text-12 text-secondary break-keep line-clamp-2">{job.benefit.join('\u00a0· ')}</span>
      )}
      <Company job={job} />
    </button>
  );
  if (!tracked) return card;
  return (
    <JobImpressionTracker jobId={job.id} extraProperties={properties}>
      {card}
    </JobImpressionTracker>
  );
}

const Title = ({ job, isPromoted }: { job: JobListItem; isPromoted: boolean }) => (
  <span class="flex items-center gap-4 text-16 font-semibold">
    {job.quick === 1 && <SmallTagBadge text="急" />}
    {isPromoted && <SmallTagBadge text="诚聘" ground="brand" />}
    <span class="flex-1 truncate">{job.title}</span>
    <span class="shrink-0 ml-4 text-urgent">{job.salary}</span>
  </span>
);

const Place = ({ job, time, isNew }: { job: JobListItem; time: string | null; isNew?: boolean }) => (
  <span class="mt-8 flex items-center gap-4 text-14 text-secondary">
    <span class="flex-1 truncate">
      {joined(' ', job.city_name, job.area_name)}
      {job.township && <span class="text-12"> · {job.township}</span>} {joined(' ', job.experience, job.education)}
    </span>
    {isNew && <SmallTagBadge text="new" />}
    <span class="shrink-0 ml-4 text-12 text-tertiary">{time}</span>
  </span>
);

const Company = ({ job }: { job: JobListItem }) => (
  <span class="mt-12 flex items-center gap-8">
    <Thumbnail src={job.company_logo} class="size-30 rounded-8" />
    <span class="flex-1 min-w-0">
      <span class="block truncate text-13 text-secondary">{job.short_name}</span>
      <span class="mt-2 flex items-center gap-8 text-12 text-tertiary">
        <span class="truncate">{joined(' ', job.company_category, job.company_size)}</span>
        {job.hospital_level && <span class="shrink-0 px-4 rounded-4 bg-tint text-link">{job.hospital_level}</span>}
      </span>
    </span>
  </span>
);
