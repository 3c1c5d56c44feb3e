/*
 * Sets up a recruiter and a company, and reads both back in one index reply; the `id` in the reply
 * to `createCompany` can serve as `company_id` for `createCompanyUser`.
 */
import { api } from '../../net/index.ts';
import { BoolResultResponse } from '../../records/replies.ts';
import { CompanyResponse, MyCompanyIndexResponse } from './records.ts';

/**
 * The logo alone may be left out.
 */
export interface NewCompany {
  name: string;
  short_name: string;
  company_category: number;
  company_size: number;
  company_desc: string;
  logo?: string;
}

/**
 * Each field may be null, but none may be omitted.
 */
interface NewRecruiter {
  avatar: string | null;
  post: string | null;
  company_id: number | null;
}

export const CompanyApi = {
  /** The recruiter, the company, its certification and jobs. */
  getMyCompanyIndex: () => api.post('/v3/app/mycompany/index', null, MyCompanyIndexResponse),
  createCompany: (company: NewCompany) => api.post('/v3/company/companies', { ...company }, CompanyResponse),
  /** Makes the recruiter a member of the company. */
  createCompanyUser: (card: NewRecruiter) =>
    api.post('/v1/employer/company-user/create', { ...card }, BoolResultResponse),
};
