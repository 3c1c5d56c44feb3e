import { api, listPage, PagedList, paging } from '../net/index.ts';
import { list, record } from '../records/index.ts';
import { pageHolder, StateHolder } from '../state/index.ts';
import { FavouriteCompaniesResponse, FavouriteCompany, SavedJobsDay, SavedJobsPageResponse } from './records.ts';
import { ifLoggedIn } from './ifLoggedIn.ts';

export const CandidateCollectionApi = {
  listJobs: (page: number) => api.post('/v3/collection/doctor/job/index', { page }, SavedJobsPageResponse),
  listCompanies: (page: number) =>
    api.post('/v3/collection/doctor/company/index', { page }, FavouriteCompaniesResponse),
};

export class FavouriteJobsState extends record('FavouriteJobsState', {
  days: list(SavedJobsDay).or([]),
  ...paging,
}) {}

export class FavouriteJobsController extends StateHolder<FavouriteJobsState> {
  private readonly list = new PagedList<FavouriteJobsState, 'days'>(
    this,
    'days',
    ifLoggedIn(async (page) => {
      const { data } = await CandidateCollectionApi.listJobs(page);
      return listPage(data?.list, page, data?.page_size);
    }),
  );
  refresh = this.list.refresh;
  loadMore = this.list.loadMore;
}

export const favouriteJobsProvider = pageHolder(
  (ref) => new FavouriteJobsController(ref, new FavouriteJobsState()),
  (holder) => holder.refresh(),
);

export class FavouriteCompaniesState extends record('FavouriteCompaniesState', {
  companies: list(FavouriteCompany).or([]),
  ...paging,
}) {}

export class FavouriteCompaniesController extends StateHolder<FavouriteCompaniesState> {
  private readonly list = new PagedList<FavouriteCompaniesState, 'companies'>(
    this,
    'companies',
    ifLoggedIn(async (page) => {
      const { data } = await CandidateCollectionApi.listCompanies(page);
      return listPage(data?.list, page, data?.page_size);
    }),
  );
  refresh = this.list.refresh;
  loadMore = this.list.loadMore;
}

export const favouriteCompaniesProvider = pageHolder(
  (ref) => new FavouriteCompaniesController(ref, new FavouriteCompaniesState()),
  (holder) => holder.refresh(),
);
