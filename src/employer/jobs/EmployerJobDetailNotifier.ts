import { LoadedHolder, loading } from '../../net/index.ts';
import { EmployerJobDetail, type JobActionReply } from '../../records/employerJobs.ts';
import { record } from '../../records/index.ts';
import type { CompanyAddress, JobRecord } from '../../records/jobs.ts';
import { EmployerJobsChanged } from '../../state/events.ts';
import { EventBus, family, pageHolder, type Ref } from '../../state/index.ts';
import { EmployerJobApi } from '../../subjects/jobs/EmployerJobApi.ts';
import { OFFLINE, ONLINE } from '../../subjects/jobs/jobStatus.ts';
import { type JobFormState, UNPROMOTED, wholeBodyOf } from './JobForm.ts';

class EmployerJobDetailState extends record('EmployerJobDetailState', {
  detail: EmployerJobDetail,
  ...loading,
}) {}

/** One of the company's own jobs. It loads anew behind the page whenever a job changes. */
export class EmployerJobDetailNotifier extends LoadedHolder<EmployerJobDetailState> {
  constructor(
    ref: Ref,
    private readonly jobId: number,
  ) {
    super(ref, new EmployerJobDetailState());
    ref.onDispose(EventBus.on(EmployerJobsChanged, () => void this.load()));
  }

  protected async fetch() {
    const { data } = await EmployerJobApi.detail(this.jobId);
    return { detail: data?.job ? data : null };
  }

  /** Candidates find the job again. */
  online = () => this.changeJob(() => EmployerJobApi.online(this.jobId), { status: ONLINE });
  /** Candidates don't find it any more. */
  offline = () => this.changeJob(() => EmployerJobApi.offline(this.jobId), { status: OFFLINE });

  update = (form: JobFormState) => {
    const body = wholeBodyOf(form);
    // Stored as two texts with commas.
    const categories = { category_ids: body.category_ids.join(), category_labels: body.category_labels.join() };
    return this.changeJob(
      () => EmployerJobApi.update(this.jobId, { ...body, ...UNPROMOTED }),
      { ...body, ...categories },
      form.address,
    );
  };

  private async changeJob(
    send: () => Promise<JobActionReply>,
    changes: Partial<JobRecord>,
    place?: CompanyAddress | null,
  ): Promise<void> {
    try {
      await this.changeState(send, (state, answered) => {
        const { detail } = state;
        // What is said in a job may have to be looked at first.
        const status = answered?.data?.status ?? changes.status;
        const remark = answered?.data?.remark ?? undefined;
        const job = detail?.job?.with({ ...changes, status, remark });
        const address = place?.id === detail?.address?.id ? undefined : place;
        return state.with({ detail: detail?.with({ job, address }) });
      });
    } finally {
      // Also after a refusal: a colleague may have changed the job.
      EventBus.fire(new EmployerJobsChanged());
    }
  }
}

export const employerJobDetailProvider = family((jobId: number) =>
  pageHolder(
    (ref) => new EmployerJobDetailNotifier(ref, jobId),
    (holder) => holder.load(),
  ),
);
