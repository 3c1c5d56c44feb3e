/*
 * Holds the three lists of people behind the interaction tabs. Each has a state with its people
 * and paging fields, and a holder whose `PagedList` fetches page by page and writes into `people`.
 * The loaders are wrapped in `ifLoggedIn`, and the providers are built with `keptHolder` and a way
 * to refresh.
 */
import { ifLoggedIn, listPage, PagedList, paging } from '../../net/index.ts';
import { list, record } from '../../records/index.ts';
import { keptHolder, StateHolder } from '../../state/index.ts';
import { DailyCount, JobViewerItem, TalentFavouriteItem, ViewedResumeItem } from './records.ts';
import { TalentRecordsApi } from './TalentRecordsApi.ts';

class WhoViewedMyJobsState extends record('WhoViewedMyJobsState', {
  people: list(JobViewerItem).or([]),
  /** Looks per day, as they are charted. */
  stat: list(DailyCount).or([]),
  ...paging,
}) {}

class WhoViewedMyJobsNotifier extends StateHolder<WhoViewedMyJobsState> {
  /**
   * The name 'people' tells `PagedList` which field of the state takes the entries; it has to
   * match the record above.
   */
  pages = new PagedList<WhoViewedMyJobsState, 'people'>(
    this,
    'people',
    ifLoggedIn(async (page) => {
      const { data } = await TalentRecordsApi.whoViewedMyJobs(page);
      // The daily counts come in the same reply as the people, so they travel beside the page in
      // `also`. A reply without them gives an empty list.
      return { ...listPage(data, page), also: { stat: data?.stat ?? [] } };
    }),
  );
}

export const whoViewedMyJobsProvider = keptHolder(
  (ref) => new WhoViewedMyJobsNotifier(ref, new WhoViewedMyJobsState()),
  (holder) => holder.pages.refresh(),
);

class WhoFavouritedMyJobsState extends record('WhoFavouritedMyJobsState', {
  people: list(TalentFavouriteItem).or([]),
  ...paging,
}) {}

class WhoFavouritedMyJobsNotifier extends StateHolder<WhoFavouritedMyJobsState> {
  pages = new PagedList<WhoFavouritedMyJobsState, 'people'>(
    this,
    'people',
    ifLoggedIn(async (page) => {
      // This reply has nothing beyond people and paging, so `listPage` alone is enough.
      const { data } = await TalentRecordsApi.whoFavouritedMyJobs(page);
      return listPage(data, page);
    }),
  );
}

export const whoFavouritedMyJobsProvider = keptHolder(
  (ref) => new WhoFavouritedMyJobsNotifier(ref, new WhoFavouritedMyJobsState()),
  (holder) => holder.pages.refresh(),
);

class ViewedResumesState extends record('ViewedResumesState', {
  people: list(ViewedResumeItem).or([]),
  ...paging,
}) {}

class ViewedResumesNotifier extends StateHolder<ViewedResumesState> {
  pages = new PagedList<ViewedResumesState, 'people'>(
    this,
    'people',
    ifLoggedIn(async (page) => {
      const { data } = await TalentRecordsApi.viewedResumes(page);
      return listPage(data, page);
    }),
  );
}

/**
 * The tab also reaches this holder directly, through `viewedResumesProvider.holder`, to renew its
 * pages.
 */
export const viewedResumesProvider = keptHolder(
  (ref) => new ViewedResumesNotifier(ref, new ViewedResumesState()),
  (holder) => holder.pages.refresh(),
);
