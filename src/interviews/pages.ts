import { page } from '../pages/index.ts';

/** Closes with true when the invitation was sent. */
export const SendInterviewInvitationPage = page(
  async () => (await import('./invitationPages.tsx')).SendInterviewInvitationPage,
);

/** Each side's interviews: those to come, those without a result, those with one, and the past ones. */
export const CandidateInterviewManagementPage = page(
  async () => (await import('./CandidateInterviewManagementPage.tsx')).CandidateInterviewManagementPage,
);
export const EmployerInterviewManagementPage = page(
  async () => (await import('./EmployerInterviewManagementPage.tsx')).EmployerInterviewManagementPage,
);
