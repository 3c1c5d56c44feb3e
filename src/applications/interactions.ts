import { api, type ListPage, listPage, PagedList, paging } from '../net/index.ts';
import { AppStorage } from '../platform/AppStorage.ts';
import { bool, held, int, list, record } from '../records/index.ts';
import { JobListItem } from '../records/jobs.ts';
import { keptHolder, StateHolder } from '../state/index.ts';
import { ifLoggedIn } from './ifLoggedIn.ts';
import {
  InterestedCompaniesResponse,
  InterestedCompany,
  NewJobsResponse,
  RecommendJobsResponse,
  SavedJobItem,
  SavedJobsPageResponse,
  ViewedMeDayCount,
  ViewedMeResponse,
} from './records.ts';

export const JobApi = {
  newJobs: (page: number) => api.post('/v1/candidate/new_jobs', { page }, NewJobsResponse),
  recommendJobsIndex: (page: number) => api.post('/v3/doctor/recommend_jobs/index', { page }, RecommendJobsResponse),
};

export const CandidateActivityApi = {
  viewedJobsByDate: (page: number) => api.post('/v3/history/doctor/view_job/date', { page }, SavedJobsPageResponse),
  interestedCompanies: () =>
    api.post('/v3/collection/doctor/collect_me/index', { page: 1 }, InterestedCompaniesResponse),
  viewedMe: () => api.post('/v3/history/doctor/view_me/index', { page: 1 }, ViewedMeResponse),
};

const PULL_TIME = 'doctorPullNewJobsTime';

/** In local time, as it is stored; nothing for a text that is no time. */
export function parseTimeOrNull(text: string): number | null {
  const time = Date.parse(text.replace(' ', 'T'));
  return Number.isNaN(time) ? null : time;
}

function localTimeText(time: number): string {
  const local = new Date(time - new Date(time).getTimezoneOffset() * 60_000);
  return local.toISOString().replace('T', ' ').replace('Z', '');
}

export class NewJobsState extends record('NewJobsState', {
  jobs: list(JobListItem).or([]),
  /** Without one the candidate is asked for it. */
  hasIntention: bool.or(true),
  /** When the list was last looked at before this time, in milliseconds. */
  lastPullTime: held<number | null>(null),
  /** How many have come since then. */
  newCount: int.or(0),
  ...paging,
}) {}

export class NewJobsController extends StateHolder<NewJobsState> {
  private readonly list = new PagedList<NewJobsState, 'jobs'>(this, 'jobs', async (page) => {
    const { data } = await JobApi.newJobs(page);
    const hasIntention = data?.has_intention ?? true;
    return { ...listPage(data?.list, page, data?.page_size), also: { hasIntention } };
  });

  refresh = async (): Promise<boolean> => {
    const lastPullTime = parseTimeOrNull(AppStorage.getString(PULL_TIME));
    const loaded = await this.list.refresh();
    if (!loaded) return false;
    const isNew = ({ publish_ts }: JobListItem) => lastPullTime !== null && (publish_ts ?? 0) * 1000 > lastPullTime;
    this.setState(this.state.with({ lastPullTime, newCount: this.state.jobs.filter(isNew).length }));
    void AppStorage.setString(PULL_TIME, localTimeText(Date.now()));
    return true;
  };

  loadMore = this.list.loadMore;
}

export const newJobsProvider = keptHolder(
  (ref) => new NewJobsController(ref, new NewJobsState()),
  (holder) => holder.refresh(),
);

/** Recommended jobs go on below a list that has only one page of its own. */
async function moreJobs(page: number) {
  const { data } = await JobApi.recommendJobsIndex(page);
  return listPage(data?.list, page, data?.page_size);
}

const firstJobs = (jobs: readonly JobListItem[] | null | undefined) => ({
  items: jobs ?? [],
  next: jobs?.length ? 2 : null,
});

export class InterestedCompaniesState extends record('InterestedCompaniesState', {
  companies: list(InterestedCompany).or([]),
  /** Recommended below them. */
  jobs: list(JobListItem).or([]),
  ...paging,
}) {}

export class InterestedCompaniesController extends StateHolder<InterestedCompaniesState> {
  private readonly list = new PagedList<InterestedCompaniesState, 'jobs'>(
    this,
    'jobs',
    ifLoggedIn(async (page): Promise<ListPage<JobListItem, InterestedCompaniesState>> => {
      if (page > 1) return moreJobs(page);
      const { data } = await CandidateActivityApi.interestedCompanies();
      return { ...firstJobs(data?.jobs), also: { companies: data?.collect_list ?? [] } };
    }),
  );
  refresh = this.list.refresh;
  loadMoreJobs = this.list.loadMore;
}

export const interestedCompaniesProvider = keptHolder(
  (ref) => new InterestedCompaniesController(ref, new InterestedCompaniesState()),
  (holder) => holder.refresh(),
);

export class ViewedMeState extends record('ViewedMeState', {
  /** One job for each recruiter who looked at the resume. */
  views: list(SavedJobItem).or([]),
  /** Looks per day, as they are charted. */
  stat: list(ViewedMeDayCount).or([]),
  jobs: list(JobListItem).or([]),
  ...paging,
}) {}

export class ViewedMeController extends StateHolder<ViewedMeState> {
  private readonly list = new PagedList<ViewedMeState, 'jobs'>(
    this,
    'jobs',
    ifLoggedIn(async (page): Promise<ListPage<JobListItem, ViewedMeState>> => {
      if (page > 1) return moreJobs(page);
      const { data } = await CandidateActivityApi.viewedMe();
      return { ...firstJobs(data?.jobs), also: { views: data?.view_list ?? [], stat: data?.stat ?? [] } };
    }),
  );
  refresh = this.list.refresh;
  loadMoreJobs = this.list.loadMore;
}

export const viewedMeProvider = keptHolder(
  (ref) => new ViewedMeController(ref, new ViewedMeState()),
  (holder) => holder.refresh(),
);
