import { JobCategoryPick } from '../../pickers/JobCategoryPickerNotifier.ts';
import type { EmployerJobDetail } from '../../records/employerJobs.ts';
import type { JobRecord } from '../../records/jobs.ts';
import { asyncValue, family, pageHolder, type Ref } from '../../state/index.ts';
import { EmployerJobApi } from '../../subjects/jobs/EmployerJobApi.ts';
import { employerJobDetailProvider } from './EmployerJobDetailNotifier.ts';
import { JobFormHolder, JobFormState, UNPROMOTED, wholeBodyOf } from './JobForm.ts';
import { jobPostFormProvider } from './JobPostFormNotifier.ts';

/** Stored as two texts with commas, in the same order. */
export function categoriesOf({ category_ids, category_labels }: JobRecord): JobCategoryPick[] {
  const labels = (category_labels ?? '').split(',');
  return (category_ids ?? '')
    .split(',')
    .map((id, index) => new JobCategoryPick({ id: Number(id), label: labels[index]?.trim() }))
    .filter(({ id, label }) => id && label);
}

function formOf({ job, address }: EmployerJobDetail): JobFormState | null {
  if (!job) return null;
  return new JobFormState({
    title: job.title,
    categories: categoriesOf(job),
    description: job.job_desc,
    experience: job.experience,
    education: job.education,
    salaryType: job.salary_type,
    // A job without amounts has zeros.
    salaryStart: job.salary_start || null,
    salaryEnd: job.salary_end || null,
    quantity: job.quantity ?? 1,
    address,
  });
}

/** What the form begins with: the job as it is now, or an empty one for 0. Nothing is loaded over what was entered. */
export const jobToEditProvider = family((jobId: number) =>
  asyncValue(
    async () => {
      if (!jobId) return new JobFormState();
      const { data } = await EmployerJobApi.detail(jobId);
      return data && formOf(data);
    },
    { kept: false },
  ),
);

/** A further job, or one that is there already. */
class JobEditNotifier extends JobFormHolder {
  constructor(
    ref: Ref,
    private readonly jobId: number,
  ) {
    super(ref, ref.watch(jobToEditProvider(jobId)).data ?? new JobFormState());
  }

  save = async (): Promise<void> => {
    if (this.jobId) await employerJobDetailProvider(this.jobId).holder.update(this.state);
    else await this.post({ ...wholeBodyOf(this.state), ...UNPROMOTED });
    jobPostFormProvider.invalidate();
  };
}

export const jobEditProvider = family((jobId: number) => pageHolder((ref) => new JobEditNotifier(ref, jobId)));
