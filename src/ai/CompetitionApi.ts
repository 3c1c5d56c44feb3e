import { api } from '../net/index.ts';
import { CompetitionCreateReply, CompetitionQuotaReply, CompetitionReportReply } from './competitionRecords.ts';

const PATH = '/v1/candidate/competition';

/** Where the candidate stands among all who applied for a job. */
export const CompetitionApi = {
  fetchQuota: () => api.get(`${PATH}/quota`, null, CompetitionQuotaReply),
  fetchReport: (jobId: number) => api.get(`${PATH}/report/${jobId}`, null, CompetitionReportReply),
  create: (job_id: number) => api.post(`${PATH}/report`, { job_id }, CompetitionCreateReply),
};
