import { plainPage } from '../ui/PlainPage.tsx';

/** Closes with true when the invitation was sent. */
export const SendInterviewInvitationPage = plainPage<{
  candidateName: string;
  resumeId: number | null;
  jobId: number | null;
}>('SendInterviewInvitationPage');

/** The candidate's interviews: those to come, those without an answer yet, and the past ones. */
export const CandidateInterviewManagementPage = plainPage('InterviewManagementPage');
