import { api, paging } from '../net/index.ts';
import { AnnouncementItem, AnnouncementSearchResponse } from '../records/announcements.ts';
import { list, record } from '../records/index.ts';
import { pageHolder } from '../state/index.ts';
import { OwnListHolder } from './OwnListHolder.ts';
import { FavouriteCompaniesResponse, FavouriteCompany, SavedJobsDay, SavedJobsPageResponse } from './records.ts';

export const CandidateCollectionApi = {
  favouriteJobs: (page: number) => api.post('/v3/collection/doctor/job/index', { page }, SavedJobsPageResponse),
  favouriteCompanies: (page: number) =>
    api.post('/v3/collection/doctor/company/index', { page }, FavouriteCompaniesResponse),
  favouriteAnnouncements: (page: number) =>
    api.post('/v3/collection/gonggao/index', { page }, AnnouncementSearchResponse),
};

export class FavouriteJobsState extends record('FavouriteJobsState', {
  items: list(SavedJobsDay).or([]),
  ...paging,
}) {}

export class FavouriteJobsController extends OwnListHolder<SavedJobsDay, FavouriteJobsState> {
  fetch = CandidateCollectionApi.favouriteJobs;
}

export const favouriteJobsProvider = pageHolder(
  (ref) => new FavouriteJobsController(ref, new FavouriteJobsState()),
  (holder) => holder.refresh(),
);

export class FavouriteCompaniesState extends record('FavouriteCompaniesState', {
  items: list(FavouriteCompany).or([]),
  ...paging,
}) {}

export class FavouriteCompaniesController extends OwnListHolder<FavouriteCompany, FavouriteCompaniesState> {
  fetch = CandidateCollectionApi.favouriteCompanies;
}

export const favouriteCompaniesProvider = pageHolder(
  (ref) => new FavouriteCompaniesController(ref, new FavouriteCompaniesState()),
  (holder) => holder.refresh(),
);

export class FavouriteAnnouncementsState extends record('FavouriteAnnouncementsState', {
  items: list(AnnouncementItem).or([]),
  ...paging,
}) {}

export class FavouriteAnnouncementsController extends OwnListHolder<AnnouncementItem, FavouriteAnnouncementsState> {
  fetch = CandidateCollectionApi.favouriteAnnouncements;
}

export const favouriteAnnouncementsProvider = pageHolder(
  (ref) => new FavouriteAnnouncementsController(ref, new FavouriteAnnouncementsState()),
  (holder) => holder.refresh(),
);
