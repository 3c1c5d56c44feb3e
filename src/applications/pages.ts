import { plainPage } from '../ui/PlainPage.tsx';

export const CandidateHistoryPage = plainPage<{ tab?: number }>('CandidateHistoryPage');
export const CandidateCollectionPage = plainPage<{ tab?: number }>('CandidateCollectionPage');
export const ApplicationProgressPage = plainPage<{ jobId: number }>('ApplicationProgressPage');
