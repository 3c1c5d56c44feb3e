import { api } from '../../net/index.ts';
import { envelope } from '../../records/replies.ts';
import { CompanyCertification } from './records.ts';

class CompanyAuthResponse extends envelope('CompanyAuthResponse', CompanyCertification) {}

export const CompanyAuthApi = {
  /** `certificate` is the object key of the licence's photo. */
  submit: (certificate: string) =>
    api.post('/v1/employer/company-auth', { auth_type: 1, certificate }, CompanyAuthResponse),
};
