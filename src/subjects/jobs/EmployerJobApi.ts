import { api } from '../../net/api.ts';
import {
  AiJobDescReply,
  CompanyAddressListReply,
  CompanyAddressReply,
  EmployerJobDetailResponse,
  EmployerJobListResponse,
  EmployerJobManageResponse,
  JobActionReply,
} from '../../records/employerJobs.ts';
import type { CompanyAddress } from '../../records/jobs.ts';
import { BoolResultResponse } from '../../records/replies.ts';

const JOBS = '/v1/employer/jobs';

export const EmployerJobApi = {
  /** Every job that a recruiter can talk or invite about, in one reply. */
  getOnlineJobs: () => api.get('/v3/company/jobs/all_online', null, EmployerJobListResponse),
  /** Without `statuses` the jobs of every status. */
  list: (page: number, statuses?: readonly number[]) =>
    api.get(JOBS, { ...(statuses && { status: JSON.stringify(statuses) }), page }, EmployerJobManageResponse),
  detail: (id: number) => api.get(`/v3/company/jobs/${id}`, null, EmployerJobDetailResponse),
  create: (job: object) => api.post(JOBS, job, JobActionReply),
  update: (id: number, job: object) => api.put(`${JOBS}/${id}`, job, JobActionReply),
  online: (id: number) => api.post(`${JOBS}/online`, { id }, JobActionReply),
  offline: (id: number) => api.post(`${JOBS}/offline`, { id }, JobActionReply),
  aiWriteDescription: (about: { title: string; raw_text: string; current_desc: string }, signal?: AbortSignal) =>
    api.post(`${JOBS}/ai_write_desc`, about, AiJobDescReply, { signal }),
};

const ADDRESSES = '/v3/company/addresses';

const addressBody = ({ province_id, city_id, area_id, is_default, detail }: CompanyAddress) => ({
  province_id,
  city_id,
  area_id,
  is_default: is_default === 1 ? 1 : 0,
  detail,
});

export const CompanyAddressApi = {
  list: () => api.get(ADDRESSES, null, CompanyAddressListReply),
  add: (address: CompanyAddress) => api.post(ADDRESSES, addressBody(address), CompanyAddressReply),
  update: (id: number, address: CompanyAddress) =>
    api.put(`${ADDRESSES}/${id}`, addressBody(address), CompanyAddressReply),
  delete: (id: number) => api.delete(`${ADDRESSES}/${id}`, null, BoolResultResponse),
};
