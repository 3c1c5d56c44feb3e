/*
 * Reads and changes the company's addresses; `addressBody` cuts an address down to what `add` and
 * `update` send.
 */
import { api } from '../../net/index.ts';
import { CompanyAddressListReply, CompanyAddressReply } from '../../records/employerJobs.ts';
import type { CompanyAddress } from '../../records/jobs.ts';
import { BoolResultResponse } from '../../records/replies.ts';

const ADDRESSES = '/v3/company/addresses';

/**
 * Leaves out the id and the region names. `is_default` becomes 0 for null or anything else but 1.
 */
export const addressBody = ({ province_id, city_id, area_id, is_default, detail }: CompanyAddress) => ({
  province_id,
  city_id,
  area_id,
  is_default: is_default === 1 ? 1 : 0,
  detail,
});

/**
 * Derived from the function, so a field added there is required by both calls.
 */
type AddressBody = ReturnType<typeof addressBody>;

export const CompanyAddressApi = {
  list: () => api.get(ADDRESSES, null, CompanyAddressListReply),
  add: (address: AddressBody) => api.post(ADDRESSES, address, CompanyAddressReply),
  update: (id: number, address: AddressBody) => api.put(`${ADDRESSES}/${id}`, address, CompanyAddressReply),
  delete: (id: number) => api.delete(`${ADDRESSES}/${id}`, null, BoolResultResponse),
};
