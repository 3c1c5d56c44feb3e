import { api } from '../../net/index.ts';
import { CompanyProfileResponse } from '../../subjects/company/records.ts';

export const CompanyInfoApi = {
  getCompany: (id: number) => api.get(`/v3/company/companies/${id}`, null, CompanyProfileResponse),
};
