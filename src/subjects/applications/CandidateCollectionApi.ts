/*
 * Lists, adds and removes what a candidate has kept, one page at a time for the lists.
 */
import { api } from '../../net/index.ts';
import { AnnouncementSearchResponse } from '../../records/announcements.ts';
import { BoolResultResponse } from '../../records/replies.ts';
import {
  FavouriteCompaniesResponse,
  FavouriteCompanyResponse,
  FavouriteJobResponse,
  SavedJobsPageResponse,
} from './records.ts';

const FAVOURITES = '/v3/collection/doctor';

/** What the candidate keeps. A favourite is removed by its own id, not by that of the job or employer. */
export const CandidateCollectionApi = {
  // The jobs come grouped by day, so they lie one level deeper than the companies do.
  favouriteJobs: (page: number) => api.post(`${FAVOURITES}/job/index`, { page }, SavedJobsPageResponse),
  addFavouriteJob: (job_id: number) => api.post(`${FAVOURITES}/job`, { job_id }, FavouriteJobResponse),
  removeFavouriteJob: (favouriteId: number) => api.delete(`${FAVOURITES}/job/${favouriteId}`, null, BoolResultResponse),

  favouriteCompanies: (page: number) => api.post(`${FAVOURITES}/company/index`, { page }, FavouriteCompaniesResponse),
  // The reply is a CompanyFavourite, which holds its own `id` beside the `company_id` sent here.
  addFavouriteCompany: (company_id: number) =>
    api.post(`${FAVOURITES}/company`, { company_id }, FavouriteCompanyResponse),
  removeFavouriteCompany: (favouriteId: number) =>
    api.delete(`${FAVOURITES}/company/${favouriteId}`, null, BoolResultResponse),

  // Read with the same record as an announcement search, so both lists can share their rows.
  favouriteAnnouncements: (page: number) =>
    api.post('/v3/collection/gonggao/index', { page }, AnnouncementSearchResponse),
};
