import { AnalyticsTracker } from '../net/AnalyticsTracker.ts';
import { type ApiError, apiError, toApiError } from '../net/index.ts';
import { record } from '../records/index.ts';
import { InterviewsChangedEvent } from '../state/events.ts';
import { EventBus, family, PageStatus, pageHolder, pageStatus, type Ref, StateHolder } from '../state/index.ts';
import { CandidateInterviewApi } from './CandidateInterviewApi.ts';
import { EmployerInterviewApi } from './EmployerInterviewApi.ts';
import { CandidateInterviewDetail, InterviewDetailData } from './records.ts';

interface DetailState {
  readonly data: object | null;
  readonly status: PageStatus;
  readonly error: ApiError | null;
  with(changes: object): this;
}

/**
 * One interview. It loads anew whenever an interview changes, here or in a chat. Changes answer whether they were
 * done; when one failed, the state's `error` tells why.
 */
abstract class InterviewHolder<S extends DetailState> extends StateHolder<S> {
  constructor(
    ref: Ref,
    state: S,
    protected readonly interviewId: number,
  ) {
    super(ref, state);
    ref.onDispose(EventBus.on(InterviewsChangedEvent, this.load));
  }

  protected abstract fetch(): Promise<{ data: S['data'] }>;

  load = async (): Promise<void> => {
    const current = this.begin();
    if (!this.state.data) this.change({ status: PageStatus.busyState });
    try {
      const { data } = await this.fetch();
      if (current()) this.change({ data, status: PageStatus.dataFetchState, error: null });
    } catch (failure) {
      if (current() && !this.state.data) this.change({ status: PageStatus.errorState, error: toApiError(failure) });
    }
  };

  protected async perform(call: (id: number) => Promise<unknown>): Promise<boolean> {
    try {
      await call(this.interviewId);
    } catch (failure) {
      this.change({ error: toApiError(failure) });
      // The other side may have been quicker.
      void this.load();
      return false;
    }
    EventBus.fire(new InterviewsChangedEvent());
    return true;
  }

  private change(changes: object): void {
    this.updateState((state) => state.with(changes));
  }
}

export class InterviewDetailState extends record('InterviewDetailState', {
  data: InterviewDetailData,
  status: pageStatus,
  error: apiError,
}) {}

export class InterviewDetailNotifier extends InterviewHolder<InterviewDetailState> {
  protected fetch = () => EmployerInterviewApi.detail(this.interviewId);

  cancel = () => this.perform(EmployerInterviewApi.cancel);
}

export const interviewDetailProvider = family((id: number) =>
  pageHolder(
    (ref) => new InterviewDetailNotifier(ref, new InterviewDetailState(), id),
    (holder) => holder.load(),
  ),
);

export class CandidateInterviewDetailState extends record('CandidateInterviewDetailState', {
  data: CandidateInterviewDetail,
  status: pageStatus,
  error: apiError,
}) {}

export class CandidateInterviewDetailHolder extends InterviewHolder<CandidateInterviewDetailState> {
  protected fetch = () => CandidateInterviewApi.detail(this.interviewId);

  accept = () => this.answer(CandidateInterviewApi.accept, 'accept_interview');
  decline = () => this.answer(CandidateInterviewApi.decline, 'decline_interview');
  signIn = () => this.perform(CandidateInterviewApi.signIn);
  requestFeedback = () => this.perform(CandidateInterviewApi.requestFeedback);

  private async answer(call: (id: number) => Promise<unknown>, event: string): Promise<boolean> {
    const job_id = this.state.data?.interview?.job_id ?? 0;
    const done = await this.perform(call);
    if (done) AnalyticsTracker.track(event, { interview_id: this.interviewId, job_id, source: 'interview_detail' });
    return done;
  }
}

export const candidateInterviewDetailProvider = family((id: number) =>
  pageHolder(
    (ref) => new CandidateInterviewDetailHolder(ref, new CandidateInterviewDetailState(), id),
    (holder) => holder.load(),
  ),
);
