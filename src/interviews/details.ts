/*
 * Holds a single interview, for the recruiter and for the candidate. Both holders load through
 * fetch and send their changes through changeInterview, which calls the service, puts the outcome
 * into the state and then fires InterviewsChangedEvent. The holders listen to that event
 * themselves, so the one that made a change loads again too, and the state it had put together
 * gives way to what the service says.
 */
import { AnalyticsTracker, type ApiError, LoadedHolder, loading } from '../net/index.ts';
import { record } from '../records/index.ts';
import { InterviewsChangedEvent } from '../state/events.ts';
import { EventBus, family, pageHolder, type Ref } from '../state/index.ts';
import { CandidateInterviewApi } from './CandidateInterviewApi.ts';
import { EmployerInterviewApi, type Invitation } from './EmployerInterviewApi.ts';
import {
  CandidateInterviewDetail,
  FeedbackStatus,
  type InterviewActionReply,
  InterviewDetailData,
  type InterviewRecord,
  InterviewStatus,
} from './records.ts';

/** What the pages of both sides hold. */
interface DetailState {
  /**
   * The little that changeInterview needs from both kinds of record: an interview that can be
   * copied with changes, inside data that can be copied as well.
   */
  readonly data: {
    readonly interview: { with(changes: object): unknown } | null;
    with(changes: object): unknown;
  } | null;
  readonly error: ApiError | null;
  with(changes: object): this;
}

/**
 * Only the candidate's side sets signed, when signing in.
 */
type Changes = Partial<InterviewRecord> & { signed?: number };
type Call = (id: number) => Promise<InterviewActionReply>;

/** One interview. It loads anew whenever an interview changes, here or in a chat. What can't be changed is thrown. */
abstract class InterviewHolder<S extends DetailState> extends LoadedHolder<S> {
  constructor(
    ref: Ref,
    state: S,
    protected readonly interviewId: number,
  ) {
    super(ref, state);
    // Bound to the ref, so that the holder of a closed page stops loading on each change.
    ref.onDispose(EventBus.on(InterviewsChangedEvent, this.load));
  }

  protected async changeInterview(call: Call, made: Changes): Promise<void> {
    try {
      await this.changeState(
        () => call(this.interviewId),
        (state, answered) => {
          // The service's answer outranks the expected status and label, but the other fields of
          // made are taken over in any case. Cancelling, for example, gives renewable and 已取消 when
          // the reply has no data, and the reply's own two values when it has.
          const { status, status_label } = answered?.data ?? made;
          const interview = state.data?.interview?.with({ ...made, status, status_label });
          return state.with({ data: state.data?.with({ interview }) });
        },
      );
    } finally {
      // Also after a refusal: the other side may have been quicker.
      EventBus.fire(new InterviewsChangedEvent());
    }
  }
}

const { accepted, renewable } = InterviewStatus;
// How the service names the ends that have the same status.
const CANCELLED: Changes = { status: renewable, status_label: '已取消' };
const DECLINED: Changes = { status: renewable, status_label: '已拒绝' };

class InterviewDetailState extends record('InterviewDetailState', {
  data: InterviewDetailData,
  ...loading,
}) {}

class InterviewDetailNotifier extends InterviewHolder<InterviewDetailState> {
  protected async fetch() {
    return { data: (await EmployerInterviewApi.detail(this.interviewId)).data };
  }

  /**
   * A field with an arrow function keeps its this, so a page can pass holder.cancel to perform as
   * it is.
   */
  cancel = () => this.changeInterview(EmployerInterviewApi.cancel, CANCELLED);

  update = (invitation: Invitation) => {
    // The résumé is left out of what goes into the state, while the service still gets the whole
    // invitation. The time is brought into the form with a blank and without seconds:
    // '2099-01-05T10:30:00.000' becomes '2099-01-05 10:30', cut at the 16 characters of the
    // pattern.
    const { resume_id: _, interview_time, ...told } = invitation;
    return this.changeInterview((id) => EmployerInterviewApi.update(id, invitation), {
      ...told,
      interview_time: interview_time.replace('T', ' ').slice(0, 'yyyy-mm-dd hh:mm'.length),
    });
  };
}

/**
 * The first function makes the holder with an empty state, the second starts the loading.
 */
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
  protected async fetch() {
    return { data: (await CandidateInterviewApi.detail(this.interviewId)).data };
  }

  accept = () => this.decide(CandidateInterviewApi.accept, { status: accepted }, 'accept_interview');
  decline = () => this.decide(CandidateInterviewApi.decline, DECLINED, 'decline_interview');
  /**
   * Signing in and asking for a result go straight to changeInterview and are not tracked, unlike
   * the two answers above.
   */
  signIn = () => this.changeInterview(CandidateInterviewApi.signIn, { signed: 1 });
  requestFeedback = () =>
    this.changeInterview(CandidateInterviewApi.requestFeedback, { feedback_status: FeedbackStatus.waiting });

  /**
   * The job is read before the call, as the change sets off a new load of the state. If
   * changeInterview throws, the line that tracks is never reached, so only answers that went
   * through are counted.
   */
  private async decide(call: Call, made: Changes, event: string): Promise<void> {
    const job_id = this.state.data?.interview?.job_id ?? 0;
    await this.changeInterview(call, made);
    AnalyticsTracker.track(event, { interview_id: this.interviewId, job_id, source: 'interview_detail' });
  }
}

export const candidateInterviewDetailProvider = family((id: number) =>
  pageHolder(
    (ref) => new CandidateInterviewDetailHolder(ref, new CandidateInterviewDetailState(), id),
    (holder) => holder.load(),
  ),
);
