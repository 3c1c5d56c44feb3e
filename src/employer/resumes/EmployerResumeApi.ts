/*
 * Gathers the company's requests about resumes: searching, opening, buying and listing the bought
 * ones. Each call ties a path to the record that describes its reply, and leaves failures to the
 * caller.
 */
import { api } from '../../net/index.ts';
import { DynamicApiResponse } from '../../records/replies.ts';
import { TalentListResponse } from '../talent/records.ts';
import { DownloadedResumeListResponse } from './records.ts';
import { ResumeViewResponse } from './resumeRecords.ts';

type Body = Record<string, string | number | null>;

export const EmployerResumeApi = {
  search: (body: Body) => api.post('/v3/company/resume/index', body, TalentListResponse),
  // Both ids are sent as strings. A resume that came without an application has the casting id 0
  // and goes out as `"0"`, so the field is present in every request.
  view: (resumeId: number, castingId: number) =>
    api.post('/v3/company/resume/view', { id: `${resumeId}`, casting_id: `${castingId}` }, ResumeViewResponse),
  /** Costs kesto, once for each resume. */
  buy: (resume_id: number) => api.post('/v1/employer/resume/download/buy', { resume_id }, DynamicApiResponse),
  downloadedList: (body: Body) => api.post('/v3/company/download_resume/index', body, DownloadedResumeListResponse),
};
