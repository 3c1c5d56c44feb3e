import { apiError, entrySaver } from '../../net/index.ts';
import { JobCategoryPick } from '../../pickers/JobCategoryPickerNotifier.ts';
import { deepEqual, int, list, record, text } from '../../records/index.ts';
import { CompanyAddress } from '../../records/jobs.ts';
import { EmployerJobsChanged } from '../../state/events.ts';
import { EventBus, pageStatus, type Ref, StateHolder } from '../../state/index.ts';
import { EmployerJobApi } from '../../subjects/jobs/EmployerJobApi.ts';
import { OFFLINE } from '../../subjects/jobs/jobStatus.ts';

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

/** The newest job with this title, when all else is the same too. */
async function findJob({ title, job_desc, salary_start, salary_end }: JobBody) {
  const posted = (await EmployerJobApi.list(1)).data?.list?.find((job) => job.title === title);
  const job = posted?.id && posted.status !== OFFLINE ? (await EmployerJobApi.detail(posted.id)).data?.job : null;
  const isSame = job?.job_desc === job_desc && job?.salary_start === salary_start && job?.salary_end === salary_end;
  return isSame ? job : null;
}

/** The form of a job, whichever page asks for its parts. */
export class JobFormHolder extends StateHolder<JobFormState> {
  private readonly store: (body: JobBody) => Promise<unknown>;

  /** Without an id it is a new job. */
  constructor(ref: Ref, state: JobFormState, jobId?: number) {
    super(ref, state);
    this.store = entrySaver({
      id: jobId || null,
      save: (body: JobBody, id) => (id === null ? EmployerJobApi.create(body) : EmployerJobApi.update(id, body)),
      find: findJob,
    });
  }

  private before = this.state;

  /** Whether the answers differ from those that the form began with. */
  get isChanged(): boolean {
    const answersOf = (form: JobFormState) => ({ ...jobBodyOf(form), quantity: form.quantity });
    return !deepEqual(answersOf(this.state), answersOf(this.before));
  }

  change = (entered: Partial<JobFormState>): void => this.setState(this.state.with(entered));

  protected beginWith(stored: Partial<JobFormState>): void {
    this.change(stored);
    this.before = this.state;
  }

  protected async send(more?: object): Promise<void> {
    await this.store({ ...jobBodyOf(this.state), ...more });
    EventBus.fire(new EmployerJobsChanged());
  }
}
