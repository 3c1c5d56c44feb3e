/*
 * Holds the state of one opened resume and carries out what the recruiter does with it. `fetch`
 * brings the resume, then a second request finds out whether there is a conversation, whose
 * failure leaves the page as it is. Purchases and marks go through `change`, which gets both the
 * request and the matching change of the data. Events run in both directions: greetings and
 * interviews elsewhere update this state, while viewing, buying and marking are announced to other
 * holders.
 */
import { AnalyticsTracker, LoadedHolder, loading } from '../../net/index.ts';
import { candidateImUid } from '../../records/imAccounts.ts';
import { held, record } from '../../records/index.ts';
import {
  FavouriteResumesChangedEvent,
  GreetStartedEvent,
  InterviewsChangedEvent,
  ResumeUnlockedEvent,
  ResumeViewedEvent,
} from '../../state/events.ts';
import { EventBus, family, pageHolder, type Ref } from '../../state/index.ts';
import { EmployerChatApi } from '../../subjects/chats/EmployerChatApi.ts';
import { ChatJobInfo } from '../../subjects/chats/records.ts';
import { EmployerResumeApi } from './EmployerResumeApi.ts';
import { ResumeCollectApi } from './ResumeCollectApi.ts';
import { ResumeDownloadRecord, ResumeViewData } from './resumeRecords.ts';

interface ResumeViewKey {
  resumeId: number;
  /** The application that the resume came with; 0 for none. */
  castingId: number;
}

class ResumeViewState extends record('ResumeViewState', {
  data: ResumeViewData,
  /** What the recruiter talks about with the candidate, null when they haven't; undefined until that is known. */
  chatJob: held<ChatJobInfo | null | undefined>(undefined),
  ...loading,
}) {
  /**
   * Until the resume is loaded this is the id made from user 0, which belongs to no known
   * candidate.
   */
  get imUid(): string {
    return candidateImUid(this.data?.resume?.user_id ?? 0);
  }
}

/** One resume, and what the company does with it. What can't be done is thrown. */
export class ResumeViewController extends LoadedHolder<ResumeViewState> {
  constructor(
    ref: Ref,
    private readonly key: ResumeViewKey,
  ) {
    super(ref, new ResumeViewState());
    // The handler is an arrow field, so it exists by the time `super` has returned and keeps its
    // `this` when handed over. Both subscriptions end with the holder.
    ref.onDispose(EventBus.on(GreetStartedEvent, this.onGreetStarted));
    // The event isn't examined, so a change to any interview loads this resume again.
    ref.onDispose(EventBus.on(InterviewsChangedEvent, () => void this.load()));
  }

  protected async fetch() {
    const { resumeId, castingId } = this.key;
    // Read before the wait, while the state still shows whether a resume was there. Later loads,
    // such as the one after a purchase, then don't announce the view again.
    const isOpening = !this.state.data;
    const { data } = await EmployerResumeApi.view(resumeId, castingId);
    AnalyticsTracker.track('view_resume', { resume_id: resumeId, casting_id: castingId, source: 'resume_detail' });
    if (isOpening) EventBus.fire(new ResumeViewedEvent(castingId));
    // Without an answer the button keeps its last word.
    if (data?.resume?.user_id) void this.loadChatJob(data.resume.user_id).catch(() => {});
    return { data };
  }

  loadChatJob = async (candidate = this.state.data?.resume?.user_id ?? 0): Promise<void> => {
    // Taken before the request and asked after it, so that an answer which is no longer current
    // isn't published.
    const current = this.begin('chat');
    const { data } = await EmployerChatApi.chatJob(candidate);
    if (current()) this.publish({ chatJob: data });
  };

  /** The button changes at once, before the service knows of the conversation. */
  private onGreetStarted = ({ peerUid, jobId }: GreetStartedEvent): void => {
    const candidate = this.state.data?.resume?.user_id ?? 0;
    const matched = peerUid === candidateImUid(candidate);
    console.log(
      `[IM] resumeDetail greet-started: peer=${peerUid} jobId=${jobId} resumeUserId=${candidate} matched=${matched}`,
    );
    // Greetings to other people arrive here too. With no resume loaded the candidate is 0.
    if (!matched) return;
    // A job that is already known stays. Otherwise one with just the id from the event makes the
    // button read as an ongoing conversation, until the service's own answer replaces it.
    if (!this.state.chatJob) this.publish({ chatJob: new ChatJobInfo({ job_id: jobId }) });
    void this.loadChatJob().catch(() => {});
  };

  /** Pays for the resume. */
  unlock = async (): Promise<void> => {
    // Fixed before the wait, so that the purchase, the new download record and the tracking all
    // name the same resume.
    const id = this.resumeId;
    // A failure is thrown from here, and then neither the tracking nor the event below happens.
    // Data that counts as received already is left alone; otherwise a download record is added,
    // without waiting for the next load.
    await this.change(
      () => EmployerResumeApi.buy(id),
      (data) => (data.isReceived ? data : data.with({ download: new ResumeDownloadRecord({ resume_id: id }) })),
    );
    AnalyticsTracker.track('unlock_resume', { resume_id: id, source: 'resume_detail' });
    EventBus.fire(new ResumeUnlockedEvent());
    // What was paid for comes along with the resume.
    void this.load();
  };

  collect = () => this.mark(1, ResumeCollectApi.collect);
  uncollect = () => this.mark(0, ResumeCollectApi.uncollect);

  /**
   * Sets the mark to 1 or 0 along with the request. The event comes last, so lists of kept resumes
   * hear of it only once the request has gone through.
   */
  private async mark(
    is_collection: 0 | 1,
    send: (resumeId: number) => Promise<{ readonly data: unknown }>,
  ): Promise<void> {
    await this.change(
      () => send(this.resumeId),
      (data) => data.with({ is_collection }),
    );
    EventBus.fire(new FavouriteResumesChangedEvent());
  }

  private get resumeId(): number {
    return this.state.data?.resume?.id ?? 0;
  }
}

/**
 * The key has both ids, since the same resume is requested differently with an application and
 * without one. The second function starts the first load.
 */
export const resumeViewProvider = family((key: ResumeViewKey) =>
  pageHolder(
    (ref) => new ResumeViewController(ref, key),
    (holder) => holder.load(),
  ),
);
