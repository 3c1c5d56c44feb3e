import { pushLocation } from '../../pages/index.ts';
import { joined } from '../../records/joined.ts';
import { companyScaleLabel, educationLevelLabel, lookupExperienceLabel } from '../../records/options.ts';
import { formatJobSalary, type JobPay } from '../../records/salaryRange.ts';
import { Avatar } from '../../ui/NetworkImage.tsx';
import { TextTag } from '../../ui/TextTag.tsx';

/** What the candidate's own lists say about a job, each beside other things. */
interface RecordedJob extends JobPay {
  readonly job_id: number | null;
  readonly job_title: string | null;
  readonly company_name: string | null;
  readonly company_size: number | null;
  readonly city_name: string | null;
  readonly area_name: string | null;
  readonly education: number | null;
  readonly experience: number | null;
  readonly hr_avatar: string | null;
  readonly hr_name: string | null;
  readonly hr_post: string | null;
}

interface Props {
  job: RecordedJob;
  /** A job that hires nobody any more stays in the list, pale. */
  isRecruiting: boolean;
  /** At the right of the recruiter: when something was done about the job, or where the recruiter is. */
  aside: string | null;
  /** Below everything: what the recruiter did. */
  note?: string;
}

/** A job that the candidate applied to, kept, or talked about. */
export const RecordJobCard = ({ job, isRecruiting, aside, note }: Props) => (
  <button
    type="button"
    class={`block w-[calc(100%-24px)] mx-12 mt-10 p-15 rounded-12 bg-surface text-left active:bg-second ${isRecruiting ? '' : 'opacity-50'}`}
    onClick={() => job.job_id && pushLocation('/job/detail', job.job_id)}
  >
    <span class="flex items-center gap-8 text-16 font-semibold">
      <span class="flex-1 truncate">{job.job_title}</span>
      {isRecruiting ? (
        <span class="shrink-0 text-urgent">{formatJobSalary(job)}</span>
      ) : (
        <span class="shrink-0 text-14 font-normal text-tertiary">停止招聘</span>
      )}
    </span>
    <span class="mt-8 flex items-center gap-8 text-13 text-secondary">
      <span class="truncate">{job.company_name}</span>
      <span class="shrink-0">{companyScaleLabel(job.company_size)}</span>
    </span>
    <span class="mt-10 flex flex-wrap gap-6">
      <TextTag text={joined(' ', job.city_name, job.area_name)} />
      <TextTag text={educationLevelLabel(job.education)} />
      <TextTag text={lookupExperienceLabel(job.experience)} />
    </span>
    <span class="mt-12 flex flex-wrap items-center gap-x-8 gap-y-2 text-12 text-secondary">
      <span class="min-w-0 flex items-center gap-8">
        <Avatar src={job.hr_avatar} name={job.hr_name} size={24} />
        <span class="truncate">{joined(' • ', job.hr_name, job.hr_post)}</span>
      </span>
      <span class="ml-auto text-tertiary">{aside}</span>
    </span>
    {note && <span class="block mt-12 pt-10 border-t border-second text-12 text-secondary">{note}</span>}
  </button>
);

interface TimedJob extends RecordedJob {
  /** 1 still hires. */
  readonly status: number | null;
  readonly updated_at: string | null;
}

/** In the lists of what the candidate did with jobs, by day. */
export const timedJobCard = (job: TimedJob) => (
  <RecordJobCard job={job} isRecruiting={job.status === 1} aside={job.updated_at} />
);
