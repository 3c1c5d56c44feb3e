import { AnalyticsTracker } from '../net/AnalyticsTracker.ts';
import { answeredOrDone, apiError, toApiError } from '../net/index.ts';
import { employerImUid } from '../records/imAccounts.ts';
import { bool, record } from '../records/index.ts';
import { GreetStartedEvent, OwnRecordsChangedEvent } from '../state/events.ts';
import {
  EventBus,
  family,
  PageStatus,
  pageHolder,
  pageStatus,
  type Ref,
  StateHolder,
  valueCell,
} from '../state/index.ts';
import { CandidateCollectionApi } from '../subjects/applications/CandidateCollectionApi.ts';
import { CandidateChatApi } from '../subjects/chats/CandidateChatApi.ts';
import { JobApi } from '../subjects/jobs/JobApi.ts';
import { jobDeliveryInsightProvider } from '../subjects/jobs/jobInsight.ts';
import { ONLINE } from '../subjects/jobs/jobStatus.ts';
import { JobDetail } from '../subjects/jobs/records.ts';
import { ApplyFlow, type ApplyQuestions } from './ApplyFlow.ts';
import { FavouriteMark } from './FavouriteMark.ts';

/** Where the visit to the newest job page came from; the page writes both before its job has arrived. */
export const jobDetailIsAdHolder = valueCell(0);
export const jobDetailKeywordHolder = valueCell('');

export class JobDetailState extends record('JobDetailState', {
  data: JobDetail,
  /** The candidate already talks with this job's recruiter. */
  chatted: bool.or(false),
  applied: bool.or(false),
  /** An application is on its way. */
  applying: bool.or(false),
  status: pageStatus,
  error: apiError,
}) {
  get isOnline(): boolean {
    return this.data?.job?.status === ONLINE;
  }

  get isFavourite(): boolean {
    return Boolean(this.data?.collection);
  }

  /** Otherwise the button leads to the application's progress. */
  get canApply(): boolean {
    return !this.applied && this.data?.casting?.length === 0;
  }
}

export class JobDetailController extends StateHolder<JobDetailState> {
  constructor(
    ref: Ref,
    private readonly jobId: number,
  ) {
    super(ref, new JobDetailState());
    ref.onDispose(EventBus.on(GreetStartedEvent, this.onGreetStarted));
  }

  load = async (): Promise<void> => {
    if (!(this.jobId > 0)) return this.change({ status: PageStatus.errorState });
    const current = this.begin();
    const isOpening = !this.state.data;
    if (isOpening) this.change({ status: PageStatus.busyState, error: null });
    try {
      const { data } = await JobApi.getJobDetail(this.jobId);
      if (!current()) return;
      this.change({ data, status: data ? PageStatus.dataFetchState : PageStatus.emptyDataState, error: null });
      if (isOpening) this.trackView();
      void this.refreshChatStatus();
    } catch (failure) {
      if (!current()) return;
      this.change({ error: toApiError(failure), ...(isOpening && { status: PageStatus.errorState }) });
    }
  };

  refreshChatStatus = async (): Promise<void> => {
    const recruiter = this.state.data?.job?.user_id;
    if (!recruiter) return;
    const current = this.begin('chat');
    try {
      const { data } = await CandidateChatApi.getChatJob(recruiter);
      if (current()) this.change({ chatted: data !== null });
    } catch {
      // The button keeps its last word; the chat itself opens all the same.
    }
  };

  /** The button changes at once, before the service knows of the conversation. */
  private onGreetStarted = ({ peerUid, jobId }: GreetStartedEvent): void => {
    const recruiter = this.state.data?.job?.user_id ?? 0;
    const matched = peerUid === employerImUid(recruiter);
    console.log(
      `[IM] jobDetail greet-started: peer=${peerUid} jobId=${jobId} jobUserId=${recruiter} matched=${matched}`,
    );
    if (!matched) return;
    this.change({ chatted: true });
    void this.refreshChatStatus();
  };

  private readonly favourite = new FavouriteMark(
    this,
    () => CandidateCollectionApi.addFavouriteJob(this.jobId),
    CandidateCollectionApi.removeFavouriteJob,
  );
  addFavourite = this.favourite.add;
  removeFavourite = this.favourite.remove;

  /** Sends one application at a time. False when the candidate changed their mind. */
  apply = async (questions: ApplyQuestions): Promise<boolean> => {
    if (this.state.applying || !this.state.canApply) return false;
    // Who leaves meanwhile still hears how it ended, and finds it under way when they come back.
    const letGo = jobDetailControllerProvider(this.jobId).watch(() => {});
    this.change({ applying: true });
    try {
      const applied = (await answeredOrDone(ApplyFlow.start(this.jobId, questions), this.findSent)) ?? true;
      if (applied) AnalyticsTracker.track('casting', { job_id: this.jobId, is_ad: 0, source: 'job_detail' });
      this.change({ applied, applying: false });
      if (applied) {
        EventBus.fire(new OwnRecordsChangedEvent());
        jobDeliveryInsightProvider(this.jobId).invalidate();
      }
      return applied;
    } catch (failure) {
      this.change({ applying: false });
      // It may have been sent from another phone.
      void this.load();
      throw failure;
    } finally {
      letGo();
    }
  };

  private findSent = async (): Promise<boolean> => {
    await this.load();
    return Boolean(this.state.data?.casting?.length);
  };

  private trackView(): void {
    const job = this.state.data?.job;
    if (!job?.id) return;
    const keyword = this.ref.read(jobDetailKeywordHolder);
    AnalyticsTracker.track('view_job', {
      job_id: job.id,
      company_id: job.company_id ?? 0,
      company_user_id: job.user_id ?? 0,
      is_ad: this.ref.read(jobDetailIsAdHolder),
      ...(keyword && { keyword }),
    });
  }

  private change(changes: Partial<JobDetailState>): void {
    this.setState(this.state.with(changes));
  }
}

export const jobDetailControllerProvider = family((jobId: number) =>
  pageHolder(
    (ref) => new JobDetailController(ref, jobId),
    (holder) => holder.load(),
  ),
);
