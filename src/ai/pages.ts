import { card } from '../pages/index.ts';
import { plainPage } from '../ui/PlainPage.tsx';

export const CompetitionReportPage = plainPage<{ jobId: number }>('CompetitionReportPage');
export const ResumeDiagnosisPage = plainPage('ResumeDiagnosisPage');

/** For a job's page and its application's: how crowded the job is, and how fast its employer answers. */
export const JobDeliveryInsightCard = card(
  async () => (await import('./JobDeliveryInsightCard.tsx')).JobDeliveryInsightCard,
);
