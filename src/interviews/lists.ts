import { type ApiError, type ListFooter, PagedList, paging } from '../net/index.ts';
import { list, record } from '../records/index.ts';
import { InterviewsChangedEvent } from '../state/events.ts';
import { asyncValue, EventBus, type PageStatus, pageHolder, type Ref, StateHolder } from '../state/index.ts';
import { CandidateInterviewApi } from './CandidateInterviewApi.ts';
import { EmployerInterviewApi } from './EmployerInterviewApi.ts';
import { InterviewFeedbackApi } from './InterviewFeedbackApi.ts';
import { InterviewDayGroup, InterviewRecord, type InterviewStatsEntry } from './records.ts';

export class InterviewDaysState extends record('InterviewDaysState', {
  items: list(InterviewDayGroup).or([]),
  ...paging,
}) {}
export class InterviewsState extends record('InterviewsState', { items: list(InterviewRecord).or([]), ...paging }) {}

export interface ListState<T> {
  readonly items: readonly T[];
  readonly status: PageStatus;
  readonly error: ApiError | null;
  readonly footer: ListFooter;
  with(changes: object): this;
}

type Fetch<T> = () => Promise<{ data: { list: readonly T[] | null } | null }>;

/** A list that the service sends whole. It loads anew whenever an interview changes, here or in a chat. */
export class InterviewListHolder<T> extends StateHolder<ListState<T>> {
  constructor(ref: Ref, state: ListState<T>, fetch: Fetch<T>) {
    super(ref, state);
    const whole = async () => ({ items: (await fetch()).data?.list ?? [], next: null });
    this.refresh = new PagedList<ListState<T>, 'items'>(this, 'items', whole as never).refresh;
    ref.onDispose(EventBus.on(InterviewsChangedEvent, this.refresh));
  }

  readonly refresh: () => Promise<boolean>;
}

/** Who comes back soon finds the list as it was. */
const KEPT_FOR = 120_000;

const interviewList = <T>(state: ListState<T>, fetch: Fetch<T>) =>
  pageHolder<ListState<T>, InterviewListHolder<T>>(
    (ref) => {
      ref.holdFor(KEPT_FOR);
      return new InterviewListHolder(ref, state, fetch);
    },
    (holder) => holder.refresh(),
  );

export const employerInterviewScheduleProvider = interviewList(new InterviewDaysState(), EmployerInterviewApi.byDate);
export const employerInterviewHistoryProvider = interviewList(new InterviewDaysState(), EmployerInterviewApi.history);
export const candidateInterviewScheduleProvider = interviewList(new InterviewDaysState(), CandidateInterviewApi.byDate);
export const candidateInterviewHistoryProvider = interviewList(new InterviewDaysState(), CandidateInterviewApi.history);
export const feedbackWaitProvider = interviewList(new InterviewsState(), InterviewFeedbackApi.waitList);
export const feedbackDoneProvider = interviewList(new InterviewsState(), InterviewFeedbackApi.doneList);

/** How many interviews wait for a result, and how many have one. */
const interviewStats = (api: typeof EmployerInterviewApi | typeof CandidateInterviewApi) =>
  asyncValue(async () => (await api.stats()).data, { kept: false });

export const employerInterviewStatsProvider = interviewStats(EmployerInterviewApi);
export const candidateInterviewStatsProvider = interviewStats(CandidateInterviewApi);

export function titleWithCount(title: string, entries: readonly InterviewStatsEntry[] | null, status: number): string {
  const counted = (entries ?? []).filter(({ feedback_status }) => feedback_status === status);
  const total = counted.reduce((sum, { count }) => sum + (count ?? 0), 0);
  return total > 0 ? `${title}(${total}) ` : title;
}
