import { entrySaver, isLoggedIn } from '../../net/index.ts';
import { deepEqual } from '../../records/index.ts';
import type { CompanyAddress } from '../../records/jobs.ts';
import { asyncValue } from '../../state/index.ts';
import { addressBody, CompanyAddressApi } from './CompanyAddressApi.ts';

/** Where the company's people work. Invalidate it when an address was changed. */
export const companyAddressProvider = asyncValue(
  async (): Promise<readonly CompanyAddress[]> =>
    isLoggedIn() ? ((await CompanyAddressApi.list()).data?.list ?? []) : [],
  { kept: false },
);

/** Changes the address with this id, or adds one. */
export const addressSaver = (id: number | null) =>
  entrySaver({
    id,
    save: async (address: CompanyAddress, known) =>
      (await (known === null ? CompanyAddressApi.add(address) : CompanyAddressApi.update(known, address))).data,
    find: async (sent) =>
      (await CompanyAddressApi.list()).data?.list?.find((one) => deepEqual(addressBody(one), addressBody(sent))),
  });
