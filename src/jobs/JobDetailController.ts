/*
 * Holds one job's detail for its page and carries out what the candidate does with it. `fetch`
 * loads the detail, tracks the first view and asks separately whether a chat with the recruiter
 * exists. Favourites and applications pair a service call with an update of the state, and then
 * fire OwnRecordsChangedEvent for the rest of the app. GreetStartedEvent comes in the other
 * direction and marks the job as chatted.
 */
import { AnalyticsTracker, LoadedHolder, loading, ResponseError } from '../net/index.ts';
import { employerImUid } from '../records/imAccounts.ts';
import { bool, record } from '../records/index.ts';
import type { JobRecord } from '../records/jobs.ts';
import { GreetStartedEvent, OwnRecordsChangedEvent } from '../state/events.ts';
import { EventBus, family, pageHolder, type Ref, together, valueCell } from '../state/index.ts';
import { CandidateCollectionApi } from '../subjects/applications/CandidateCollectionApi.ts';
import { CandidateChatApi } from '../subjects/chats/CandidateChatApi.ts';
import { JobApi } from '../subjects/jobs/JobApi.ts';
import { jobDeliveryInsightProvider } from '../subjects/jobs/jobInsight.ts';
import { ONLINE } from '../subjects/jobs/jobStatus.ts';
import { JobCastingEntry, JobDetail, JobFavourite } from '../subjects/jobs/records.ts';
import { ApplyFlow, type ApplyQuestions } from './ApplyFlow.ts';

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
  ...loading,
}) {
  get isOnline(): boolean {
    return this.data?.job?.status === ONLINE;
  }

  get isFavourite(): boolean {
    return Boolean(this.data?.collection);
  }

  /** Otherwise the button leads to the application's progress. */
  get canApply(): boolean {
    // Needs a casting list that is there and empty. With no detail loaded the length is undefined,
    // so the answer is false; one entry, or `applied`, also rules it out.
    return !this.applied && this.data?.casting?.length === 0;
  }
}

export class JobDetailController extends LoadedHolder<JobDetailState> {
  constructor(
    ref: Ref,
    private readonly jobId: number,
  ) {
    super(ref, new JobDetailState());
    // onGreetStarted is an instance field, set once super has returned, so it exists here. Its
    // registration goes to onDispose, to end with the holder.
    ref.onDispose(EventBus.on(GreetStartedEvent, this.onGreetStarted));
  }

  protected async fetch() {
    // Written as a negation so that NaN fails too, which `jobId <= 0` would let through.
    if (!(this.jobId > 0)) throw new ResponseError(404, '');
    // Must be read before the wait. A reload finds data and isn't tracked as another view.
    const isOpening = !this.state.data;
    const { data } = await JobApi.getJobDetail(this.jobId);
    if (isOpening && data?.job) this.trackView(data.job);
    // Takes the recruiter from the reply, since the state doesn't hold it until `fetch` has
    // returned. Not awaited, so the detail doesn't wait for the chat's answer.
    void this.refreshChatStatus(data?.job?.user_id);
    return { data };
  }

  refreshChatStatus = async (recruiter = this.state.data?.job?.user_id): Promise<void> => {
    if (!recruiter) return;
    const current = this.begin('chat');
    try {
      const { data } = await CandidateChatApi.getChatJob(recruiter);
      if (current()) this.publish({ chatted: data !== null });
    } catch {
      // The button keeps its last word; the chat itself opens all the same.
    }
  };

  /** The button changes at once, before the service knows of the conversation. */
  private onGreetStarted = ({ peerUid, jobId }: GreetStartedEvent): void => {
    const recruiter = this.state.data?.job?.user_id ?? 0;
    // Compares recruiters, not jobs: a greeting about another job of the same recruiter counts
    // here as well.
    const matched = peerUid === employerImUid(recruiter);
    console.log(
      `[IM] jobDetail greet-started: peer=${peerUid} jobId=${jobId} jobUserId=${recruiter} matched=${matched}`,
    );
    if (!matched) return;
    this.publish({ chatted: true });
    void this.refreshChatStatus();
  };

  addFavourite = together(async () => {
    // isFavourite only asks whether a collection is there, so an empty JobFavourite is enough when
    // no record is given.
    await this.change(
      () => CandidateCollectionApi.addFavouriteJob(this.jobId),
      (job, collection = job.collection ?? new JobFavourite()) => job.with({ collection }),
    );
    EventBus.fire(new OwnRecordsChangedEvent());
  });

  removeFavourite = together(async () => {
    // Read before the update below sets the collection to null.
    const id = this.state.data?.collection?.id ?? 0;
    await this.change(
      () => CandidateCollectionApi.removeFavouriteJob(id),
      (job) => job.with({ collection: null }),
    );
    EventBus.fire(new OwnRecordsChangedEvent());
  });

  /** Sends one application at a time. False when the candidate changed their mind. */
  apply = async (questions: ApplyQuestions): Promise<boolean> => {
    if (this.state.applying || !this.state.canApply) return false;
    // Published before the first wait, so that a second tap meets the check above and gets false.
    this.publish({ applying: true });
    // One entry is enough to turn canApply false, as the length goes from 0 to 1. A job that
    // already has entries stays as it is.
    const withApplication = (job: JobDetail) =>
      job.casting?.length ? job : job.with({ casting: [new JobCastingEntry({ job_id: this.jobId })] });
    try {
      const applied = await this.changeState(
        () => ApplyFlow.start(this.jobId, questions),
        (state, isSent = true) => (isSent && state.data ? state.with({ data: withApplication(state.data) }) : state),
      );
      if (applied === false) return false;
      AnalyticsTracker.track('casting', { job_id: this.jobId, is_ad: 0, source: 'job_detail' });
      this.publish({ applied: true });
      EventBus.fire(new OwnRecordsChangedEvent());
      jobDeliveryInsightProvider(this.jobId).invalidate();
      return true;
    } finally {
      // Lifts the block after success, after a change of mind and after an error, which still
      // reaches the caller.
      this.publish({ applying: false });
    }
  };

  /**
   * Reads the two values that JobDetailPage stored in its set-up. An empty keyword spreads to
   * nothing, so the event then has no such key.
   */
  private trackView(job: JobRecord): void {
    const keyword = this.ref.read(jobDetailKeywordHolder);
    AnalyticsTracker.track('view_job', {
      job_id: job.id,
      company_id: job.company_id ?? 0,
      company_user_id: job.user_id ?? 0,
      is_ad: this.ref.read(jobDetailIsAdHolder),
      ...(keyword && { keyword }),
    });
  }
}

/**
 * The second function starts the first load, so the page calls `load` itself only to retry.
 */
export const jobDetailControllerProvider = family((jobId: number) =>
  pageHolder(
    (ref) => new JobDetailController(ref, jobId),
    (holder) => holder.load(),
  ),
);
