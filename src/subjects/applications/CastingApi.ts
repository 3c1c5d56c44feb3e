import { api } from '../../net/index.ts';
import { DynamicApiResponse } from '../../records/replies.ts';
import { CastingProcessResponse, MyApplicationsResponse } from './records.ts';

/** The candidate's own applications. */
export const CastingApi = {
  /** `attachment_id` 0 sends the online resume with whatever attachment there is. */
  apply: (job_id: number, attachment_id: number | null) =>
    api.post('/v3/castings', { job_id, attachment_id }, DynamicApiResponse),
  process: (job_id: number) => api.post('/v3/castings/process', { job_id }, CastingProcessResponse),
  search: (page: number) => api.post('/v3/castings/search', { page }, MyApplicationsResponse),
};
