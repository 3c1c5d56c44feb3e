/*
 * Asks the server about one employer: its details in one call, and a page of its jobs within a
 * category in another.
 */
import { api } from '../net/index.ts';
import { CompanyInfoResponse, CompanyJobsResponse } from './companyRecords.ts';

export const CandidateCompanyApi = {
  getCompanyInfo: (company_id: number) => api.post('/v3/doctor/company/info', { company_id }, CompanyInfoResponse),
  getCompanyJobs: (company_id: number, category_id: number, page: number) =>
    api.post('/v3/doctor/company/jobs', { company_id, category_id, page }, CompanyJobsResponse),
};
