/*
 * Declares pages whose modules are imported inside a callback, so that importing this list doesn't
 * load their code. Where page has a type argument, it names the props: ApplicationProgressPage
 * needs a jobId.
 */
import { page } from '../pages/index.ts';

export const CandidateHistoryPage = page(async () => (await import('./CandidateHistoryPage.tsx')).CandidateHistoryPage);
export const CandidateCollectionPage = page(
  async () => (await import('./CandidateCollectionPage.tsx')).CandidateCollectionPage,
);
export const ApplicationProgressPage = page<{ jobId: number }>(
  async () => (await import('./ApplicationProgressPage.tsx')).ApplicationProgressPage,
);
/** Who is interested in whom: the second half of the message tabs. */
export const CandidateInteractionsPage = page(
  async () => (await import('./CandidateInteractionsPage.tsx')).CandidateInteractionsPage,
);
export const EmployerInteractionsPage = page(
  async () => (await import('./EmployerInteractionsPage.tsx')).EmployerInteractionsPage,
);
