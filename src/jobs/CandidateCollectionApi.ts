import { api } from '../net/index.ts';
import { BoolResultResponse } from '../records/replies.ts';
import { FavouriteCompanyResponse } from './companyRecords.ts';
import { FavouriteJobResponse } from './records.ts';

/** A favourite is removed by its own id, not by that of the job or employer. */
export const CandidateCollectionApi = {
  addFavouriteJob: (job_id: number) => api.post('/v3/collection/doctor/job', { job_id }, FavouriteJobResponse),
  removeFavouriteJob: (favouriteId: number) =>
    api.delete(`/v3/collection/doctor/job/${favouriteId}`, null, BoolResultResponse),
  addFavouriteCompany: (company_id: number) =>
    api.post('/v3/collection/doctor/company', { company_id }, FavouriteCompanyResponse),
  removeFavouriteCompany: (favouriteId: number) =>
    api.delete(`/v3/collection/doctor/company/${favouriteId}`, null, BoolResultResponse),
};
