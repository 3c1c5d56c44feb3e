import { paging } from '../net/index.ts';
import { AnnouncementItem } from '../records/announcements.ts';
import { list, record } from '../records/index.ts';
import { pageHolder } from '../state/index.ts';
import { CandidateCollectionApi } from '../subjects/applications/CandidateCollectionApi.ts';
import { FavouriteCompany, SavedJobsDay } from '../subjects/applications/records.ts';
import { OwnListHolder } from './OwnListHolder.ts';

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
