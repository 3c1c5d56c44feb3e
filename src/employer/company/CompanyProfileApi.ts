/*
 * Reads and changes the company profile and its album over the network. Each call names the record
 * class its answer is read with.
 */
import { api } from '../../net/index.ts';
import type { Company } from '../../subjects/company/records.ts';
import { CompanyAlbumResponse, CompanyProfileResponse, CompanyResponse } from '../../subjects/company/records.ts';

const ALBUMS = '/v3/company/albums';

/**
 * Lists what may be changed; the full name and the company type are left out on purpose of the
 * type, so passing them does not compile.
 */
export type CompanyChanges = Partial<
  Pick<
    Company,
    | 'logo'
    | 'short_name'
    | 'company_size'
    | 'company_desc'
    | 'benefit'
    | 'work_time_begin'
    | 'work_time_end'
    | 'break_time'
    | 'overtime'
  >
>;

/** The signed-in recruiter's own company. */
export const CompanyProfileApi = {
  getProfile: () => api.get('/v3/company/companies/', null, CompanyProfileResponse),
  updateCompany: (id: number, changes: CompanyChanges) =>
    api.put(`/v3/company/companies/${id}`, { ...changes }, CompanyResponse),
  /** `img_url` takes the object keys of stored pictures. */
  addAlbumPhoto: (company_id: number, img_url: readonly string[]) =>
    api.post(ALBUMS, { company_id, img_url }, CompanyAlbumResponse),
  // The ids travel in the path, joined by commas: 3 and 7 give `/v3/company/albums/3,7`.
  deleteAlbumPhotos: (ids: readonly number[]) => api.delete(`${ALBUMS}/${ids.join(',')}`, null, CompanyAlbumResponse),
};
