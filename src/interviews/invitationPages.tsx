import { useState } from 'preact/hooks';
import { invitationForm } from './InvitationForm.ts';
import { InvitationFormPage } from './InvitationFormPage.tsx';
import type { InterviewRecord } from './records.ts';

interface SendProps {
  candidateName: string;
  resumeId: number | null;
  /** What the two talk about; the recruiter can choose another of the online jobs. */
  jobId: number | null;
}

/** Closes with true when the invitation was sent. */
export function SendInterviewInvitationPage({ candidateName, resumeId, jobId }: SendProps) {
  const [provider] = useState(() => invitationForm({ resumeId, jobId }));
  return <InvitationFormPage provider={provider} name={candidateName} />;
}

/** Closes with true when the invitation was changed. */
export function EditInterviewInvitationPage({ interview }: { interview: InterviewRecord }) {
  const { id, resume_id, job_id, real_name } = interview;
  const [provider] = useState(() => invitationForm({ resumeId: resume_id, jobId: job_id, interviewId: id ?? 0 }));
  return <InvitationFormPage provider={provider} name={real_name ?? ''} before={interview} />;
}
