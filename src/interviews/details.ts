import { AnalyticsTracker } from '../net/AnalyticsTracker.ts';
import { LoadedHolder, loading, toApiError } from '../net/index.ts';
import { record } from '../records/index.ts';
import { InterviewsChangedEvent } from '../state/events.ts';
import { EventBus, family, pageHolder, type Ref } from '../state/index.ts';
import { CandidateInterviewApi } from './CandidateInterviewApi.ts';
import { EmployerInterviewApi } from './EmployerInterviewApi.ts';
import { CandidateInterviewDetail, InterviewDetailData } from './records.ts';

type DetailState = InterviewDetailState | CandidateInterviewDetailState;

/**
 * One interview. It loads anew whenever an interview changes, here or in a chat. Changes answer whether they were
 * done; when one failed, the state's `error` tells why.
 */
abstract class InterviewHolder<S extends DetailState> extends LoadedHolder<S> {
  constructor(
    ref: Ref,
    state: S,
    protected readonly interviewId: number,
  ) {
    super(ref, state);
    ref.onDispose(EventBus.on(InterviewsChangedEvent, this.load));
  }

  protected abstract ask(): Promise<{ data: S['data'] }>;
  protected async fetch() {
    return { data: (await this.ask()).data } as Partial<S>;
  }

  protected async perform(call: (id: number) => Promise<unknown>): Promise<boolean> {
    try {
      await call(this.interviewId);
    } catch (failure) {
      this.publish({ error: toApiError(failure) });
      // The other side may have been quicker.
      void this.load();
      return false;
    }
    EventBus.fire(new InterviewsChangedEvent());
    return true;
  }
}

export class InterviewDetailState extends record('InterviewDetailState', {
  data: InterviewDetailData,
  ...loading,
}) {}

export class InterviewDetailNotifier extends InterviewHolder<InterviewDetailState> {
  protected ask = () => EmployerInterviewApi.detail(this.interviewId);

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
  ...loading,
}) {}

export class CandidateInterviewDetailHolder extends InterviewHolder<CandidateInterviewDetailState> {
  protected ask = () => CandidateInterviewApi.detail(this.interviewId);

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
