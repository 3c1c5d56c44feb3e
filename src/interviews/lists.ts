import { plainList } from '../net/index.ts';
import { InterviewsChangedEvent } from '../state/events.ts';
import { asyncValue } from '../state/index.ts';
import { CandidateInterviewApi } from './CandidateInterviewApi.ts';
import { EmployerInterviewApi } from './EmployerInterviewApi.ts';
import { InterviewFeedbackApi } from './InterviewFeedbackApi.ts';
import type { InterviewStatsEntry } from './records.ts';

/** A list that the service sends whole. It loads anew whenever an interview changes, here or in a chat. */
const interviewList = <T>(fetch: () => Promise<readonly T[] | null | undefined>) =>
  plainList(async () => ({ items: (await fetch()) ?? [], next: null }), {
    keptFor: 120_000,
    renewedBy: [InterviewsChangedEvent],
  });

type Side = typeof EmployerInterviewApi | typeof CandidateInterviewApi;
/** Those to come; each says its day itself. */
const schedule = (side: Side) => interviewList(async () => (await side.byDate()).data?.interviews);
/** Those of the past, day by day. */
const history = (side: Side) => interviewList(async () => (await side.history()).data?.list);

export const employerInterviewScheduleProvider = schedule(EmployerInterviewApi);
export const employerInterviewHistoryProvider = history(EmployerInterviewApi);
export const candidateInterviewScheduleProvider = schedule(CandidateInterviewApi);
export const candidateInterviewHistoryProvider = history(CandidateInterviewApi);
export const feedbackWaitProvider = interviewList(async () => (await InterviewFeedbackApi.waitList()).data?.list);
export const feedbackDoneProvider = interviewList(async () => (await InterviewFeedbackApi.doneList()).data?.list);

/** How many interviews wait for a result, and how many have one. */
const interviewStats = (side: Side) => asyncValue(async () => (await side.stats()).data, { kept: false });

export const employerInterviewStatsProvider = interviewStats(EmployerInterviewApi);
export const candidateInterviewStatsProvider = interviewStats(CandidateInterviewApi);

export function titleWithCount(title: string, entries: readonly InterviewStatsEntry[] | null, status: number): string {
  const counted = (entries ?? []).filter(({ feedback_status }) => feedback_status === status);
  const total = counted.reduce((sum, { count }) => sum + (count ?? 0), 0);
  return total > 0 ? `${title}(${total}) ` : title;
}
