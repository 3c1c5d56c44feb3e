import { timeOf } from '../records/chinaTime.ts';
import { type CandidateInterviewRecord, InterviewStatus } from './records.ts';

const SIGN_IN_WITHIN = 2 * 3_600_000;

/** What of an interview lies behind the candidate, and what can be done now. */
export function progressOf({ status, step, interview_time }: CandidateInterviewRecord, now: number) {
  // Without a time that can be read, nothing has begun.
  const start = timeOf(interview_time);
  const isAgreed = status === InterviewStatus.invited || status === InterviewStatus.accepted;
  const canSignIn = isAgreed && now < start && start - now <= SIGN_IN_WITHIN;
  const tookPlace = (status ?? 0) >= InterviewStatus.held && status !== InterviewStatus.renewable && now > start;
  return { canSignIn, isSigning: (step ?? 0) > 2 || canSignIn, tookPlace };
}
