import { apiError, NotLoggedInError, ResponseError, toApiError } from '../net/index.ts';
import { record } from '../records/index.ts';
import { family, PageStatus, pageHolder, pageStatus, type Ref, StateHolder } from '../state/index.ts';
import { JobApi } from '../subjects/jobs/JobApi.ts';
import { JobDetail } from '../subjects/jobs/records.ts';

class JobDetailPageState extends record('JobDetailPageState', {
  detail: JobDetail,
  status: pageStatus,
  error: apiError,
}) {}

/** A job as a guest reads it: nothing on the way leads to a sign-in. */
class GuestJobDetailNotifier extends StateHolder<JobDetailPageState> {
  constructor(
    ref: Ref,
    private readonly jobId: number,
  ) {
    super(ref, new JobDetailPageState());
  }

  load = async (): Promise<void> => {
    if (!(this.jobId > 0)) return this.setState(this.state.with({ status: PageStatus.errorState }));
    const current = this.begin();
    this.setState(this.state.with({ status: PageStatus.busyState, error: null }));
    try {
      const { data: detail } = await JobApi.getJobDetail(this.jobId);
      const status = detail ? PageStatus.dataFetchState : PageStatus.emptyDataState;
      if (current()) this.setState(this.state.with({ detail, status }));
    } catch (failure) {
      const reason = toApiError(failure);
      const error = reason instanceof NotLoggedInError ? new ResponseError(reason.code, reason.message) : reason;
      if (current()) this.setState(this.state.with({ status: PageStatus.errorState, error }));
    }
  };
}

export const guestJobDetailProvider = family((jobId: number) =>
  pageHolder(
    (ref) => new GuestJobDetailNotifier(ref, jobId),
    (holder) => holder.load(),
  ),
);
