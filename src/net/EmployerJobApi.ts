import { CompanyAddressListReply, EmployerJobListResponse } from '../records/employerJobs.ts';
import { api } from './api.ts';

export const EmployerJobApi = {
  /** Every job that a recruiter can talk or invite about, in one reply. */
  getOnlineJobs: () => api.get('/v3/company/jobs/all_online', null, EmployerJobListResponse),
};

export const CompanyAddressApi = {
  list: () => api.get('/v3/company/addresses', null, CompanyAddressListReply),
};
