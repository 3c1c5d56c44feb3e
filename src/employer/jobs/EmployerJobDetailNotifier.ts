import { apiError, toApiError } from '../../net/index.ts';
import { EmployerJobDetail } from '../../records/employerJobs.ts';
import { record } from '../../records/index.ts';
import { EmployerJobsChanged } from '../../state/events.ts';
import { EventBus, family, PageStatus, pageHolder, pageStatus, type Ref, StateHolder } from '../../state/index.ts';
import { EmployerJobApi } from '../../subjects/jobs/EmployerJobApi.ts';

export class EmployerJobDetailState extends record('EmployerJobDetailState', {
  detail: EmployerJobDetail,
  status: pageStatus,
  error: apiError,
}) {}

/** One of the company's own jobs. It loads anew behind the page whenever a job changes. */
export class EmployerJobDetailNotifier extends StateHolder<EmployerJobDetailState> {
  constructor(
    ref: Ref,
    private readonly jobId: number,
  ) {
    super(ref, new EmployerJobDetailState());
    ref.onDispose(EventBus.on(EmployerJobsChanged, () => void this.load()));
  }

  load = async (): Promise<void> => {
    const current = this.begin();
    const isShown = this.state.detail !== null;
    if (!isShown) this.setState(this.state.with({ status: PageStatus.busyState }));
    try {
      const { data } = await EmployerJobApi.detail(this.jobId);
      if (!current()) return;
      const status = data?.job ? PageStatus.dataFetchState : PageStatus.emptyDataState;
      this.setState(new EmployerJobDetailState({ detail: data?.job ? data : null, status }));
    } catch (failure) {
      if (!current()) return;
      const error = toApiError(failure);
      this.setState(this.state.with({ error, ...(!isShown && { status: PageStatus.errorState }) }));
    }
  };

  /** Candidates find the job again. */
  online = (): Promise<void> => this.change(EmployerJobApi.online);
  /** Candidates don't find it any more. */
  offline = (): Promise<void> => this.change(EmployerJobApi.offline);

  private async change(call: (jobId: number) => Promise<unknown>): Promise<void> {
    await call(this.jobId);
    EventBus.fire(new EmployerJobsChanged());
  }
}

export const employerJobDetailProvider = family((jobId: number) =>
  pageHolder(
    (ref) => new EmployerJobDetailNotifier(ref, jobId),
    (holder) => holder.load(),
  ),
);
