import { plainPage } from '../ui/PlainPage.tsx';

export const CompetitionReportPage = plainPage<{ jobId: number }>('CompetitionReportPage');
export const ResumeDiagnosisPage = plainPage('ResumeDiagnosisPage');
