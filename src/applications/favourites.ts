/*
 * Holds the candidate's favourite jobs, companies and announcements as three separate paged lists.
 * Each provider builds a controller around an empty state, and the controller's PagedList fetches
 * a page and puts it into `items`. Jobs come grouped by day, the other two as plain lists. All
 * three share one lifetime.
 */
import { daysPage, ifLoggedIn, listHolder, listPage, type OfDay, PagedList, paging } from '../net/index.ts';
import { AnnouncementItem } from '../records/announcements.ts';
import { held, list, record } from '../records/index.ts';
import { OwnRecordsChangedEvent } from '../state/events.ts';
import { StateHolder } from '../state/index.ts';
import { CandidateCollectionApi } from '../subjects/applications/CandidateCollectionApi.ts';
import { FavouriteCompany, type SavedJobItem } from '../subjects/applications/records.ts';

/**
 * Renews every favourites list when the candidate's own records change, whichever of them was
 * touched.
 */
const lifetime = { renewedBy: [OwnRecordsChangedEvent] };

/**
 * Uses `held` with its own type because the items are day entries around a job and not plain
 * records.
 */
class FavouriteJobsState extends record('FavouriteJobsState', {
  items: held<readonly OfDay<SavedJobItem>[]>([]),
  ...paging,
}) {}

class FavouriteJobsController extends StateHolder<FavouriteJobsState> {
  /**
   * daysPage turns the reply into day entries, where listPage serves the two flat lists below. The
   * name 'items' tells PagedList which field of the state to fill.
   */
  readonly pages = new PagedList<FavouriteJobsState, 'items'>(
    this,
    'items',
    ifLoggedIn(async (page) => daysPage((await CandidateCollectionApi.favouriteJobs(page)).data, page)),
  );
}

export const favouriteJobsProvider = listHolder(
  (ref) => new FavouriteJobsController(ref, new FavouriteJobsState()),
  lifetime,
);

class FavouriteCompaniesState extends record('FavouriteCompaniesState', {
  items: list(FavouriteCompany).or([]),
  ...paging,
}) {}

class FavouriteCompaniesController extends StateHolder<FavouriteCompaniesState> {
  /**
   * The page number goes both to the request and to listPage, so the two have to stay the same.
   */
  readonly pages = new PagedList<FavouriteCompaniesState, 'items'>(
    this,
    'items',
    ifLoggedIn(async (page) => listPage((await CandidateCollectionApi.favouriteCompanies(page)).data, page)),
  );
}

export const favouriteCompaniesProvider = listHolder(
  (ref) => new FavouriteCompaniesController(ref, new FavouriteCompaniesState()),
  lifetime,
);

class FavouriteAnnouncementsState extends record('FavouriteAnnouncementsState', {
  items: list(AnnouncementItem).or([]),
  ...paging,
}) {}

class FavouriteAnnouncementsController extends StateHolder<FavouriteAnnouncementsState> {
  /**
   * Goes through ifLoggedIn like the other two, so without a sign-in the list ends up empty and
   * the API is not asked.
   */
  readonly pages = new PagedList<FavouriteAnnouncementsState, 'items'>(
    this,
    'items',
    ifLoggedIn(async (page) => listPage((await CandidateCollectionApi.favouriteAnnouncements(page)).data, page)),
  );
}

export const favouriteAnnouncementsProvider = listHolder(
  (ref) => new FavouriteAnnouncementsController(ref, new FavouriteAnnouncementsState()),
  lifetime,
);
