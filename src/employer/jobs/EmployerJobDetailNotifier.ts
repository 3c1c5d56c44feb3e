import { answeredOrDone, LoadedHolder, loading } from '../../net/index.ts';
import { EmployerJobDetail } from '../../records/employerJobs.ts';
import { record } from '../../records/index.ts';
import { EmployerJobsChanged } from '../../state/events.ts';
import { EventBus, family, pageHolder, type Ref } from '../../state/index.ts';
import { EmployerJobApi } from '../../subjects/jobs/EmployerJobApi.ts';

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
  online = (): Promise<void> => this.change(EmployerJobApi.online);
  /** Candidates don't find it any more. */
  offline = (): Promise<void> => this.change(EmployerJobApi.offline);

  private async change(call: (jobId: number) => Promise<unknown>): Promise<void> {
    const before = this.state.detail?.job?.status;
    const isDone = async () => {
      await this.load();
      return this.state.detail?.job?.status !== before;
    };
    try {
      await answeredOrDone(call(this.jobId), isDone);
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
