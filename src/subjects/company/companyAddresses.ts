import { isLoggedIn } from '../../net/index.ts';
import type { CompanyAddress } from '../../records/jobs.ts';
import { asyncValue } from '../../state/index.ts';
import { CompanyAddressApi } from './CompanyAddressApi.ts';

/** Where the company's people work. Invalidate it when an address was changed. */
export const companyAddressProvider = asyncValue(
  async (): Promise<readonly CompanyAddress[]> =>
    isLoggedIn() ? ((await CompanyAddressApi.list()).data?.list ?? []) : [],
  { kept: false },
);
