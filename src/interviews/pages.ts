import { plainPage } from '../ui/PlainPage.tsx';

/** Closes with true when the invitation was sent. */
export const SendInterviewInvitationPage = plainPage<{
  candidateName: string;
  resumeId: number | null;
  jobId: number | null;
}>('SendInterviewInvitationPage');
