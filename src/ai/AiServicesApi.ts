/*
 * Gathers the HTTP calls for resume diagnoses and competition reports. Each call pairs a path with
 * a query or body, or null, and the record its reply is read into; nothing is kept here, so the
 * controllers decide when to ask, how often, and what an empty reply means.
 */
import { api } from '../net/index.ts';
import { CompetitionCreateReply, CompetitionQuotaReply, CompetitionReportReply } from './competitionRecords.ts';
import {
  DiagnosisAiStatusResponse,
  DiagnosisCreateResponse,
  DiagnosisResponse,
  LatestDiagnosisResponse,
  ResumeStampResponse,
} from './diagnosisRecords.ts';

const DIAGNOSIS = '/v1/candidate/resume/diagnosis';
const COMPETITION = '/v1/candidate/competition';

export const AiServicesApi = {
  /** What the AI thinks of the resume. */
  getLatestDiagnosis: () => api.get(DIAGNOSIS, null, LatestDiagnosisResponse),
  getDiagnosis: (reportId: number) => api.get(`${DIAGNOSIS}/${reportId}`, null, DiagnosisResponse),
  getDiagnosisAiStatus: (reportId: number) =>
    api.get(`${DIAGNOSIS}/${reportId}/ai-status`, null, DiagnosisAiStatusResponse),
  getResumeStamp: () => api.get('/v1/candidate/resume', null, ResumeStampResponse),
  // DiagnosisController sends the same trace_id again after a lost reply, so the id has to come
  // from the caller: made here, it would differ on each try.
  createDiagnosis: (trace_id: string) =>
    api.post(DIAGNOSIS, { with_ai_analysis: true, trace_id }, DiagnosisCreateResponse),
  retryDiagnosisAi: (reportId: number) => api.post(`${DIAGNOSIS}/${reportId}/ai-retry`, null, DiagnosisResponse),

  /** Where the candidate stands among all who applied for a job. */
  getCompetitionQuota: () => api.get(`${COMPETITION}/quota`, null, CompetitionQuotaReply),
  getCompetitionReport: (jobId: number) => api.get(`${COMPETITION}/report/${jobId}`, null, CompetitionReportReply),
  createCompetitionReport: (job_id: number) => api.post(`${COMPETITION}/report`, { job_id }, CompetitionCreateReply),
};
