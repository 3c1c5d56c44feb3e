import { type ListPage, listHolder, listPage, PagedList, paging } from '../net/index.ts';
import { int, list, record, text } from '../records/index.ts';
import { JobListItem } from '../records/jobs.ts';
import { family, PageStatus, type Ref, StateHolder } from '../state/index.ts';
import { mineCountersProvider } from '../subjects/account/MineCountersNotifier.ts';
import { JobApi } from '../subjects/jobs/JobApi.ts';
import { resumeDetailProvider } from '../subjects/resume/resumeDetail.ts';
import { homeBannersProvider } from './homeBanners.ts';
import { jobListProvider } from './JobListController.ts';
import { JobListFilter } from './JobListFilter.ts';

class RecommendedJobsState extends record('RecommendedJobsState', {
  /** Those of the chosen area, then those from further away. */
  jobs: list(JobListItem).or([]),
  /** Where in `jobs` the wider area begins. */
  widenedFrom: int,
  /** The places to name above it, the nearer one first. */
  firstScopeTitle: text,
  secondScopeTitle: text,
  ...paging,
}) {}

/** `scope` counts the steps away from the chosen area. */
interface Place {
  scope: number;
  page: number;
}

const DISTRICT = 3;

/** The resume decides what the feed holds; without a network at the start nothing around the feed came either. */
function askAgainForWhatFailed(): void {
  const [resume, counters] = [resumeDetailProvider.holder, mineCountersProvider.holder];
  if (resume.state.status === PageStatus.errorState) void resume.load();
  if (counters.state.status === PageStatus.errorState) void counters.refresh();
  if (homeBannersProvider.read().error) homeBannersProvider.invalidate();
}

/** The jobs of one intention: first near, then, when those run short, in the city or province around. */
class RecommendedJobsController extends StateHolder<RecommendedJobsState> {
  readonly pages = new PagedList<RecommendedJobsState, 'jobs', Place>(
    this,
    'jobs',
    (place, before) => (place.scope === 0 ? this.loadNearby(place.page) : this.loadWidened(place, before)),
    { scope: 0, page: 1 },
  );

  constructor(
    ref: Ref,
    private readonly intentionId: number | null,
    private readonly filter: JobListFilter,
  ) {
    super(ref, new RecommendedJobsState());
  }

  private async loadNearby(page: number): Promise<ListPage<JobListItem, RecommendedJobsState, Place>> {
    if (page === 1) askAgainForWhatFailed();
    const data = await this.request({ scope: 0, page });
    const { items, next } = listPage(data, page);
    return {
      items,
      next: next ? { scope: 0, page: next } : this.filter.job_area?.level ? { scope: 1, page: 1 } : null,
      also: page === 1 ? { widenedFrom: null, firstScopeTitle: null, secondScopeTitle: null } : {},
    };
  }

  private async loadWidened(
    { scope, page }: Place,
    widenedFrom: number,
  ): Promise<ListPage<JobListItem, RecommendedJobsState, Place>> {
    const data = await this.request({ scope, page });
    // An area that adds no jobs isn't named.
    const title = (data?.list?.length && data.scope) || undefined;
    // From a district the city is one more step on the way to the province, whose jobs include the city's.
    if (this.filter.job_area?.level === DISTRICT && scope === 1) {
      return { items: [], next: { scope: 2, page: 1 }, also: { firstScopeTitle: title } };
    }
    const { items, next } = listPage(data, page);
    return {
      items,
      next: next ? { scope, page: next } : null,
      also: { secondScopeTitle: title, ...(page === 1 && { widenedFrom }) },
    };
  }

  private async request({ scope, page }: Place) {
    const filter = { ...this.filter.toRequest(page), job_intention: this.intentionId, scope };
    return (await JobApi.recommendedJobs(filter)).data;
  }
}

/**
 * By the intention's id; 0 for the newest of all jobs. Made anew, and loaded, when the feed's filter changes, and when the
 * candidate has blocked an employer: its jobs are no recommendation any more.
 */
export const recommendedJobsProvider = family((intentionId: number | null) =>
  listHolder((ref) => {
    ref.watch(resumeDetailProvider, ({ data }) => data?.company_black_list ?? []);
    const filter = ref.watch(jobListProvider, (state) => state.filter);
    return new RecommendedJobsController(ref, intentionId, filter ?? new JobListFilter());
  }),
);
