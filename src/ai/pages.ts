import { card, page } from '../pages/index.ts';

export const CompetitionReportPage = page<{ jobId: number }>(
  async () => (await import('./CompetitionReportPage.tsx')).CompetitionReportPage,
);
export const ResumeDiagnosisPage = page(async () => (await import('./ResumeDiagnosisPage.tsx')).ResumeDiagnosisPage);

/** For a job's page and its application's: how crowded the job is, and how fast its employer answers. */
export const JobDeliveryInsightCard = card(
  async () => (await import('./JobDeliveryInsightCard.tsx')).JobDeliveryInsightCard,
);
