import { AnalyticsTracker } from '../net/AnalyticsTracker.ts';
import { LoadedHolder, loading } from '../net/index.ts';
import { record } from '../records/index.ts';
import { InterviewsChangedEvent } from '../state/events.ts';
import { EventBus, family, pageHolder, type Ref } from '../state/index.ts';
import { CandidateInterviewApi } from './CandidateInterviewApi.ts';
import { EmployerInterviewApi } from './EmployerInterviewApi.ts';
import { CandidateInterviewDetail, InterviewDetailData } from './records.ts';

type DetailState = InterviewDetailState | CandidateInterviewDetailState;

/** One interview. It loads anew whenever an interview changes, here or in a chat. What can't be changed is thrown. */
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

  protected async answer(call: (id: number) => Promise<unknown>): Promise<void> {
    try {
      await call(this.interviewId);
    } catch (failure) {
      // The other side may have been quicker.
      void this.load();
      throw failure;
    }
    EventBus.fire(new InterviewsChangedEvent());
  }
}

class InterviewDetailState extends record('InterviewDetailState', {
  data: InterviewDetailData,
  ...loading,
}) {}

class InterviewDetailNotifier extends InterviewHolder<InterviewDetailState> {
  protected ask = () => EmployerInterviewApi.detail(this.interviewId);

  cancel = () => this.answer(EmployerInterviewApi.cancel);
}

export const interviewDetailProvider = family((id: number) =>
  pageHolder(
    (ref) => new InterviewDetailNotifier(ref, new InterviewDetailState(), id),
    (holder) => holder.load(),
  ),
);

class CandidateInterviewDetailState extends record('CandidateInterviewDetailState', {
  data: CandidateInterviewDetail,
  ...loading,
}) {}

class CandidateInterviewDetailHolder extends InterviewHolder<CandidateInterviewDetailState> {
  protected ask = () => CandidateInterviewApi.detail(this.interviewId);

  accept = () => this.decide(CandidateInterviewApi.accept, 'accept_interview');
  decline = () => this.decide(CandidateInterviewApi.decline, 'decline_interview');
  signIn = () => this.answer(CandidateInterviewApi.signIn);
  requestFeedback = () => this.answer(CandidateInterviewApi.requestFeedback);

  private async decide(call: (id: number) => Promise<unknown>, event: string): Promise<void> {
    const job_id = this.state.data?.interview?.job_id ?? 0;
    await this.answer(call);
    AnalyticsTracker.track(event, { interview_id: this.interviewId, job_id, source: 'interview_detail' });
  }
}

export const candidateInterviewDetailProvider = family((id: number) =>
  pageHolder(
    (ref) => new CandidateInterviewDetailHolder(ref, new CandidateInterviewDetailState(), id),
    (holder) => holder.load(),
  ),
);
