import { ifLoggedIn, type ListPage, listPage, PagedList, paging } from '../net/index.ts';
import { list, record } from '../records/index.ts';
import { JobListItem } from '../records/jobs.ts';
import { keptHolder, StateHolder } from '../state/index.ts';
import { mineCountersProvider } from '../subjects/account/MineCountersNotifier.ts';
import { SavedJobItem } from '../subjects/applications/records.ts';
import { JobApi } from '../subjects/jobs/JobApi.ts';
import { CandidateActivityApi } from './CandidateActivityApi.ts';
import { InterestedCompany, ViewedMeDayCount } from './records.ts';

/** Recommended jobs go on below a list that has only one page of its own. */
async function moreJobs(page: number) {
  const { data } = await JobApi.recommendJobsIndex(page);
  return listPage(data, page);
}

function firstJobs(jobs: readonly JobListItem[] | null | undefined) {
  // Whoever has seen a list has seen what was new in it, so the news are counted again.
  void mineCountersProvider.holder.refresh();
  return { items: jobs ?? [], next: jobs?.length ? 2 : null };
}

class InterestedCompaniesState extends record('InterestedCompaniesState', {
  companies: list(InterestedCompany).or([]),
  /** Recommended below them. */
  jobs: list(JobListItem).or([]),
  ...paging,
}) {}

class InterestedCompaniesController extends StateHolder<InterestedCompaniesState> {
  readonly pages = new PagedList<InterestedCompaniesState, 'jobs'>(
    this,
    'jobs',
    ifLoggedIn(async (page): Promise<ListPage<JobListItem, InterestedCompaniesState>> => {
      if (page > 1) return moreJobs(page);
      const { data } = await CandidateActivityApi.interestedCompanies();
      return { ...firstJobs(data?.jobs), also: { companies: data?.collect_list ?? [] } };
    }),
  );
  loadMoreJobs = this.pages.loadMore;
}

export const interestedCompaniesProvider = keptHolder(
  (ref) => new InterestedCompaniesController(ref, new InterestedCompaniesState()),
  ({ pages }) => pages.refresh(),
);

class ViewedMeState extends record('ViewedMeState', {
  /** One job for each recruiter who looked at the resume. */
  views: list(SavedJobItem).or([]),
  /** Looks per day, as they are charted. */
  stat: list(ViewedMeDayCount).or([]),
  jobs: list(JobListItem).or([]),
  ...paging,
}) {}

class ViewedMeController extends StateHolder<ViewedMeState> {
  readonly pages = new PagedList<ViewedMeState, 'jobs'>(
    this,
    'jobs',
    ifLoggedIn(async (page): Promise<ListPage<JobListItem, ViewedMeState>> => {
      if (page > 1) return moreJobs(page);
      const { data } = await CandidateActivityApi.viewedMe();
      return { ...firstJobs(data?.jobs), also: { views: data?.view_list ?? [], stat: data?.stat ?? [] } };
    }),
  );
  loadMoreJobs = this.pages.loadMore;
}

export const viewedMeProvider = keptHolder(
  (ref) => new ViewedMeController(ref, new ViewedMeState()),
  ({ pages }) => pages.refresh(),
);
