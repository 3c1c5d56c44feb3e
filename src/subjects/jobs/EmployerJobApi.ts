/*
 * Reads, writes and publishes a recruiter's jobs, most of it below one base path. For `list`, the
 * statuses [1, 2] travel as the text "[1,2]"; an empty array is sent too, as "[]".
 */
import { api } from '../../net/index.ts';
import {
  AiJobDescReply,
  EmployerJobDetailResponse,
  EmployerJobListResponse,
  EmployerJobManageResponse,
  JobActionReply,
} from '../../records/employerJobs.ts';

const JOBS = '/v1/employer/jobs';

export const EmployerJobApi = {
  /** Every job that a recruiter can talk or invite about, in one reply. */
  getOnlineJobs: () => api.get('/v3/company/jobs/all_online', null, EmployerJobListResponse),
  /** Without `statuses` the jobs of every status. */
  list: (page: number, statuses?: readonly number[]) =>
    api.get(JOBS, { ...(statuses && { status: JSON.stringify(statuses) }), page }, EmployerJobManageResponse),
  // Lies below another path than JOBS, as `getOnlineJobs` does.
  detail: (id: number) => api.get(`/v3/company/jobs/${id}`, null, EmployerJobDetailResponse),
  create: (job: object) => api.post(JOBS, job, JobActionReply),
  update: (id: number, job: object) => api.put(`${JOBS}/${id}`, job, JobActionReply),
  // The id goes in the body here, not in the path as for `update`.
  online: (id: number) => api.post(`${JOBS}/online`, { id }, JobActionReply),
  offline: (id: number) => api.post(`${JOBS}/offline`, { id }, JobActionReply),
  // `signal` lets the caller abandon a text that is still being written.
  aiWriteDescription: (about: { title: string; raw_text: string; current_desc: string }, signal?: AbortSignal) =>
    api.post(`${JOBS}/ai_write_desc`, about, AiJobDescReply, { signal }),
};
