import { plainPage } from '../ui/PlainPage.tsx';

export const CandidateHistoryPage = plainPage<{ tab?: number }>('CandidateHistoryPage');
export const CandidateCollectionPage = plainPage<{ tab?: number }>('CandidateCollectionPage');
export const ApplicationProgressPage = plainPage<{ jobId: number }>('ApplicationProgressPage');
/** Who is interested in whom: the second half of the message tabs. */
export const CandidateInteractionsPage = plainPage('CandidateInteractionsPage');
export const EmployerInteractionsPage = plainPage('EmployerInteractionsPage');
