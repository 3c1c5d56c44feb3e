import { entrySaver, loginUserProvider } from '../../net/index.ts';
import { JobCategoryPick } from '../../pickers/JobCategoryPickerNotifier.ts';
import { deepEqual, int, list, record, text } from '../../records/index.ts';
import { CompanyAddress } from '../../records/jobs.ts';
import { EmployerJobsChanged } from '../../state/events.ts';
import { EventBus, StateHolder } from '../../state/index.ts';
import { EmployerJobApi } from '../../subjects/jobs/EmployerJobApi.ts';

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

/** What the first job says. */
const jobBodyOf = (form: JobFormState) => ({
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

type JobBody = ReturnType<typeof jobBodyOf>;

/** What every further one says too. */
export const wholeBodyOf = (form: JobFormState) => ({ ...jobBodyOf(form), quantity: form.quantity });
export const UNPROMOTED = { self_job_top: 0, quick: 0 };

/** Posts a job once: it is told from older ones with its title, and from those of colleagues. */
const poster = () =>
  entrySaver({
    save: (job: JobBody, id) => (id === null ? EmployerJobApi.create(job) : EmployerJobApi.update(id, job)),
    alike: async ({ title }) => {
      const { user } = loginUserProvider.read();
      const newest = (await EmployerJobApi.list(1)).data?.list ?? [];
      return newest.filter((job) => job.title === title && job.user_id === user?.id);
    },
  });

/** The form of a job, whichever page asks for its parts. */
export class JobFormHolder extends StateHolder<JobFormState> {
  private readonly store = poster();
  private readonly before = this.state;

  /** Whether the answers differ from those that the form began with. */
  get isChanged(): boolean {
    return !deepEqual(wholeBodyOf(this.state), wholeBodyOf(this.before));
  }

  change = (entered: Partial<JobFormState>): void => this.setState(this.state.with(entered));

  protected async post(job: JobBody = jobBodyOf(this.state)): Promise<void> {
    await this.store(job);
    EventBus.fire(new EmployerJobsChanged());
  }
}
