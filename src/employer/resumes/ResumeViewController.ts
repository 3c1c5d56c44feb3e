import { AnalyticsTracker } from '../../net/AnalyticsTracker.ts';
import { answeredOrDone, apiError, toApiError } from '../../net/index.ts';
import { candidateImUid } from '../../records/imAccounts.ts';
import { record } from '../../records/index.ts';
import {
  FavouriteResumesChangedEvent,
  GreetStartedEvent,
  InterviewsChangedEvent,
  ResumeUnlockedEvent,
  ResumeViewedEvent,
} from '../../state/events.ts';
import { EventBus, family, PageStatus, pageHolder, pageStatus, type Ref, StateHolder } from '../../state/index.ts';
import { EmployerChatApi } from '../../subjects/chats/EmployerChatApi.ts';
import { ChatJobInfo } from '../../subjects/chats/records.ts';
import { EmployerResumeApi } from '../talent/EmployerResumeApi.ts';
import { ResumeCollectApi } from './ResumeCollectApi.ts';
import { ResumeViewData } from './resumeRecords.ts';

interface ResumeViewKey {
  resumeId: number;
  /** The application that the resume came with; 0 for none. */
  castingId: number;
}

class ResumeViewState extends record('ResumeViewState', {
  data: ResumeViewData,
  /** What the recruiter talks about with the candidate; absent while they haven't. */
  chatJob: ChatJobInfo,
  status: pageStatus,
  error: apiError,
}) {
  get imUid(): string {
    return candidateImUid(this.data?.resume?.user_id ?? 0);
  }
}

/** One resume, and what the company does with it. What can't be done is thrown. */
export class ResumeViewController extends StateHolder<ResumeViewState> {
  constructor(
    ref: Ref,
    private readonly key: ResumeViewKey,
  ) {
    super(ref, new ResumeViewState());
    ref.onDispose(EventBus.on(GreetStartedEvent, this.onGreetStarted));
    for (const event of [ResumeUnlockedEvent, InterviewsChangedEvent]) {
      ref.onDispose(EventBus.on(event, () => void this.load()));
    }
  }

  load = async (): Promise<void> => {
    const { resumeId, castingId } = this.key;
    const current = this.begin();
    if (!this.state.data) this.change({ status: PageStatus.busyState, error: null });
    try {
      const { data } = await EmployerResumeApi.view(resumeId, castingId);
      if (!current()) return;
      const isFirst = !this.state.data;
      this.change({ data, status: data ? PageStatus.dataFetchState : PageStatus.emptyDataState, error: null });
      AnalyticsTracker.track('view_resume', { resume_id: resumeId, casting_id: castingId, source: 'resume_detail' });
      if (isFirst) EventBus.fire(new ResumeViewedEvent(castingId));
      void this.loadChatJob();
    } catch (failure) {
      if (!current()) return;
      this.change({ error: toApiError(failure), ...(!this.state.data && { status: PageStatus.errorState }) });
    }
  };

  loadChatJob = async (): Promise<void> => {
    const candidate = this.state.data?.resume?.user_id;
    if (!candidate) return;
    const current = this.begin('chat');
    try {
      const { data } = await EmployerChatApi.chatJob(candidate);
      if (current()) this.change({ chatJob: data });
    } catch {
      // The button keeps its last word; the chat itself opens all the same.
    }
  };

  /** The button changes at once, before the service knows of the conversation. */
  private onGreetStarted = ({ peerUid, jobId }: GreetStartedEvent): void => {
    const candidate = this.state.data?.resume?.user_id ?? 0;
    const matched = peerUid === candidateImUid(candidate);
    console.log(
      `[IM] resumeDetail greet-started: peer=${peerUid} jobId=${jobId} resumeUserId=${candidate} matched=${matched}`,
    );
    if (!matched) return;
    if (!this.state.chatJob) this.change({ chatJob: new ChatJobInfo({ job_id: jobId }) });
    void this.loadChatJob();
  };

  /** Pays for the resume. */
  unlock = async (): Promise<void> => {
    const id = this.state.data?.resume?.id ?? 0;
    await answeredOrDone(EmployerResumeApi.buy(id), async () => {
      await this.load();
      return Boolean(this.state.data?.download);
    });
    AnalyticsTracker.track('unlock_resume', { resume_id: id, source: 'resume_detail' });
    EventBus.fire(new ResumeUnlockedEvent());
  };

  collect = () => this.mark(1, ResumeCollectApi.collect);
  uncollect = () => this.mark(0, ResumeCollectApi.uncollect);

  private async mark(is_collection: 0 | 1, send: (resumeId: number) => Promise<unknown>): Promise<void> {
    await send(this.state.data?.resume?.id ?? 0);
    this.change({ data: this.state.data?.with({ is_collection }) });
    EventBus.fire(new FavouriteResumesChangedEvent());
  }

  private change(changes: Partial<ResumeViewState>): void {
    this.setState(this.state.with(changes));
  }
}

export const resumeViewProvider = family((key: ResumeViewKey) =>
  pageHolder(
    (ref) => new ResumeViewController(ref, key),
    (holder) => holder.load(),
  ),
);
