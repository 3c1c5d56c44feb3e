import { api } from '../net/index.ts';
import {
  DiagnosisAiStatusResponse,
  DiagnosisCreateResponse,
  DiagnosisResponse,
  LatestDiagnosisResponse,
  ResumeStampResponse,
} from './diagnosisRecords.ts';

const PATH = '/v1/candidate/resume/diagnosis';

/** What the AI thinks of the resume. */
export const DiagnosisApi = {
  fetchLatest: () => api.get(PATH, null, LatestDiagnosisResponse),
  fetch: (reportId: number) => api.get(`${PATH}/${reportId}`, null, DiagnosisResponse),
  fetchAiStatus: (reportId: number) => api.get(`${PATH}/${reportId}/ai-status`, null, DiagnosisAiStatusResponse),
  fetchResumeStamp: () => api.get('/v1/candidate/resume', null, ResumeStampResponse),
  create: (trace_id: string) => api.post(PATH, { with_ai_analysis: true, trace_id }, DiagnosisCreateResponse),
  retryAi: (reportId: number) => api.post(`${PATH}/${reportId}/ai-retry`, null, DiagnosisResponse),
};
