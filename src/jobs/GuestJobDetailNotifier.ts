/*
 * Loads one job for a reader who isn't signed in and keeps it with its loading status, in a holder
 * for each job id.
 */
import { LoadedHolder, loading, NotLoggedInError, ResponseError, toApiError } from '../net/index.ts';
import { record } from '../records/index.ts';
import { family, pageHolder, type Ref } from '../state/index.ts';
import { JobApi } from '../subjects/jobs/JobApi.ts';
import { JobDetail } from '../subjects/jobs/records.ts';

class JobDetailPageState extends record('JobDetailPageState', { detail: JobDetail, ...loading }) {}

/** A job as a guest reads it: nothing on the way leads to a sign-in. */
class GuestJobDetailNotifier extends LoadedHolder<JobDetailPageState> {
  constructor(
    ref: Ref,
    private readonly jobId: number,
  ) {
    super(ref, new JobDetailPageState());
  }

  protected async fetch() {
    // Written as a negation so that NaN is turned down too, along with 0 and negative ids, before
    // a request is made.
    if (!(this.jobId > 0)) throw new ResponseError(404, '');
    try {
      return { detail: (await JobApi.getJobDetail(this.jobId)).data };
    } catch (failure) {
      const reason = toApiError(failure);
      // Keeps the code and message but drops the class, so code that looks for NotLoggedInError
      // doesn't react to it.
      throw reason instanceof NotLoggedInError ? new ResponseError(reason.code, reason.message) : reason;
    }
  }
}

export const guestJobDetailProvider = family((jobId: number) =>
  pageHolder(
    (ref) => new GuestJobDetailNotifier(ref, jobId),
    (holder) => holder.load(),
  ),
);
