import { entryList, isLoggedIn } from '../../net/index.ts';
import { CompanyAddressApi } from './CompanyAddressApi.ts';

/** Where the company's people work. */
export const companyAddressProvider = entryList({
  list: async () => (isLoggedIn() ? (await CompanyAddressApi.list()).data?.list : []),
  add: CompanyAddressApi.add,
  update: CompanyAddressApi.update,
  remove: CompanyAddressApi.delete,
  /** One of them is the usual one. */
  others: (other, { is_default }) => (is_default ? other.with({ is_default: 0 }) : other),
});
