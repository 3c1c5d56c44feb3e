import { toApiError } from '../../net/index.ts';
import { JobCategoryPick } from '../../pickers/JobCategoryPickerNotifier.ts';
import type { EmployerJobDetail } from '../../records/employerJobs.ts';
import type { JobRecord } from '../../records/jobs.ts';
import { family, PageStatus, pageHolder, type Ref } from '../../state/index.ts';
import { EmployerJobApi } from '../../subjects/jobs/EmployerJobApi.ts';
import { JobFormHolder, JobFormState } from './JobForm.ts';
import { jobPostFormProvider } from './JobPostFormNotifier.ts';

/** Stored as two texts with commas, in the same order. */
export function categoriesOf({ category_ids, category_labels }: JobRecord): JobCategoryPick[] {
  const labels = (category_labels ?? '').split(',');
  return (category_ids ?? '')
    .split(',')
    .map((id, index) => new JobCategoryPick({ id: Number(id), label: labels[index]?.trim() }))
    .filter(({ id, label }) => id && label);
}

function formOf({ job, address }: EmployerJobDetail): Partial<JobFormState> {
  if (!job) return { address };
  return {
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
  };
}

/** A further job, or one that is there already. */
class JobEditNotifier extends JobFormHolder {
  constructor(
    ref: Ref,
    private readonly jobId: number,
  ) {
    super(ref, new JobFormState({ status: jobId ? PageStatus.initializedState : PageStatus.dataFetchState }), jobId);
  }

  load = async (): Promise<void> => {
    if (!this.jobId) return;
    const current = this.begin();
    this.change({ status: PageStatus.busyState });
    try {
      const { data } = await EmployerJobApi.detail(this.jobId);
      if (!current()) return;
      if (data?.job) this.beginWith({ ...formOf(data), status: PageStatus.dataFetchState });
      else this.change({ status: PageStatus.emptyDataState });
    } catch (failure) {
      if (current()) this.change({ status: PageStatus.errorState, error: toApiError(failure) });
    }
  };

  save = async (): Promise<void> => {
    await this.send({ quantity: this.state.quantity, self_job_top: 0, quick: 0 });
    jobPostFormProvider.invalidate();
  };
}

/** 0 for a new job. */
export const jobEditProvider = family((jobId: number) =>
  pageHolder(
    (ref) => new JobEditNotifier(ref, jobId),
    (holder) => holder.load(),
  ),
);
