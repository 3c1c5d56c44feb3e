import { plainList } from '../net/index.ts';
import { InterviewsChangedEvent } from '../state/events.ts';
import { asyncValue } from '../state/index.ts';
import { CandidateInterviewApi } from './CandidateInterviewApi.ts';
import { EmployerInterviewApi } from './EmployerInterviewApi.ts';
import { InterviewFeedbackApi } from './InterviewFeedbackApi.ts';
import type { InterviewStatsEntry } from './records.ts';

/** A list that the service sends whole. It loads anew whenever an interview changes, here or in a chat. */
const interviewList = <T>(fetch: () => Promise<{ data: { list: readonly T[] | null } | null }>) =>
  plainList(async () => ({ items: (await fetch()).data?.list ?? [], next: null }), {
    keptFor: 120_000,
    renewedBy: [InterviewsChangedEvent],
  });

export const employerInterviewScheduleProvider = interviewList(EmployerInterviewApi.byDate);
export const employerInterviewHistoryProvider = interviewList(EmployerInterviewApi.history);
export const candidateInterviewScheduleProvider = interviewList(CandidateInterviewApi.byDate);
export const candidateInterviewHistoryProvider = interviewList(CandidateInterviewApi.history);
export const feedbackWaitProvider = interviewList(InterviewFeedbackApi.waitList);
export const feedbackDoneProvider = interviewList(InterviewFeedbackApi.doneList);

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
