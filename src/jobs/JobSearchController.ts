/*
 * Runs the job search and keeps its filter beside the jobs found. `search` records the keyword and
 * hands the new filter to `pages.restart`; the page loader takes the filter from the state, not
 * from an argument, so a later page is asked for with what the state holds then.
 */
import { listPage, PagedList, paging } from '../net/index.ts';
import { list, record } from '../records/index.ts';
import { JobListItem } from '../records/jobs.ts';
import { pageHolder, StateHolder } from '../state/index.ts';
import { JobApi } from '../subjects/jobs/JobApi.ts';
import { JobListFilter } from './JobListFilter.ts';
import { saveSearchKeyword } from './searchHistory.ts';

class JobSearchState extends record('JobSearchState', {
  filter: JobListFilter,
  jobs: list(JobListItem).or([]),
  ...paging,
}) {
  /** What the jobs on show were searched for. */
  get keyword(): string {
    return this.filter?.keywords ?? '';
  }
}

/** The search of the open search page. */
export class JobSearchController extends StateHolder<JobSearchState> {
  readonly pages = new PagedList<JobSearchState, 'jobs'>(this, 'jobs', async (page) => {
    // Until a search has set a filter, an empty one is sent with its defaults, such as `scope` 0.
    const { data } = await JobApi.searchJobs((this.state.filter ?? new JobListFilter()).toRequest(page));
    return listPage(data, page);
  });

  search = (filter: JobListFilter): Promise<boolean> => {
    saveSearchKeyword(filter.keywords ?? '');
    return this.pages.restart({ filter });
  };
}

export const jobSearchProvider = pageHolder((ref) => new JobSearchController(ref, new JobSearchState()));
