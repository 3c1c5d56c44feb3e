import { apiError, toApiError } from '../../net/index.ts';
import { JobCategoryPick } from '../../pickers/JobCategoryPickerNotifier.ts';
import { int, list, record, text } from '../../records/index.ts';
import { CompanyAddress } from '../../records/jobs.ts';
import { EmployerJobsChanged } from '../../state/events.ts';
import { EventBus, pageStatus, StateHolder } from '../../state/index.ts';

/** What a recruiter enters of a job. */
export class JobFormState extends record('JobFormState', {
  title: text,
  categories: list(JobCategoryPick).or([]),
  description: text,
  experience: int,
  education: int,
  /** 4 for a month, 5 for a year; the amounts are in yuan. */
  salaryType: int,
  salaryStart: int,
  salaryEnd: int,
  quantity: int.or(1),
  address: CompanyAddress,
  status: pageStatus,
  error: apiError,
}) {
  /** What the job is. */
  get isDescribed(): boolean {
    return Boolean(this.title && this.categories.length > 0 && this.description);
  }

  /** Whom it asks for, what it pays, and where it is done. */
  get hasRequirements(): boolean {
    const { experience, education, salaryType, salaryStart, salaryEnd, address } = this;
    return [experience, education, salaryType, salaryStart, salaryEnd, address].every((answer) => answer !== null);
  }
}

export const jobBodyOf = (form: JobFormState) => ({
  title: form.title,
  category_ids: form.categories.map(({ id }) => id),
  category_labels: form.categories.map(({ label }) => label),
  experience: form.experience,
  salary_type: form.salaryType,
  salary_start: form.salaryStart,
  salary_end: form.salaryEnd,
  education: form.education,
  address_id: form.address?.id ?? null,
  job_desc: form.description,
});

/** The form of a job, whichever page asks for its parts. */
export class JobFormHolder extends StateHolder<JobFormState> {
  /** Whether the recruiter has entered something here. */
  isChanged = false;

  change = (entered: Partial<JobFormState>): void => {
    this.isChanged = true;
    this.patch(entered);
  };

  protected patch(changes: Partial<JobFormState>): void {
    this.setState(this.state.with(changes));
  }

  /** False leaves the reason in `error`. */
  protected async send(call: () => Promise<unknown>): Promise<boolean> {
    this.patch({ error: null });
    try {
      await call();
    } catch (failure) {
      this.patch({ error: toApiError(failure) });
      return false;
    }
    EventBus.fire(new EmployerJobsChanged());
    return true;
  }
}
