/*
 * Holds an employer together with a paged list of its jobs, filtered by category. The first load
 * brings the employer and its first jobs in a single reply; later pages and other categories come
 * from the jobs call. Marking as favourite changes the employer in the same state and then tells
 * the rest of the app.
 */
import {
  AnalyticsTracker,
  ifLoggedIn,
  type ListPage,
  LoadedHolder,
  listHolder,
  listPage,
  PagedList,
  paging,
} from '../net/index.ts';
import { int, list, record } from '../records/index.ts';
import { OwnRecordsChangedEvent } from '../state/events.ts';
import { EventBus, family, pageStatus, type Ref, together } from '../state/index.ts';
import { CandidateCollectionApi } from '../subjects/applications/CandidateCollectionApi.ts';
import { CompanyFavourite } from '../subjects/applications/records.ts';
import { CandidateCompanyApi } from './CandidateCompanyApi.ts';
import { CompanyInfo, CompanyJobItem } from './companyRecords.ts';

/**
 * Both the category the state starts with and the one sent for jobs of every category.
 */
export const ALL_CATEGORIES = 0;

class CompanyDetailState extends record('CompanyDetailState', {
  data: CompanyInfo,
  category: int.or(ALL_CATEGORIES),
  /** Those of the chosen category. */
  jobs: list(CompanyJobItem).or([]),
  ...paging,
  pageStatus,
}) {}

class CompanyDetailNotifier extends LoadedHolder<CompanyDetailState> {
  /**
   * Names the state field in which the base class keeps the status of loading the employer, apart
   * from the list's own paging fields.
   */
  protected override readonly statusField = 'pageStatus';
  /** As long as the employer is missing, the first page brings it too. */
  readonly pages = new PagedList<CompanyDetailState, 'jobs'>(
    this,
    'jobs',
    ifLoggedIn((page) => (this.state.data ? this.loadJobs(page) : this.loadCompany())),
  );

  constructor(
    ref: Ref,
    private readonly companyId: number,
  ) {
    super(ref, new CompanyDetailState());
  }

  /**
   * Begins the list again under the new category. The employer is there by then, so loadJobs
   * answers and reads the category from the state.
   */
  selectCategory = (category: number) => this.pages.restart({ category });

  favourite = together(async () => {
    // The second function takes the collection from the reply when it is given one; otherwise it
    // keeps the present one or puts in an empty mark, which already reads as favourite.
    await this.change(
      () => CandidateCollectionApi.addFavouriteCompany(this.companyId),
      (company, collection = company.collection ?? new CompanyFavourite()) => company.with({ collection }),
    );
    // Reached only when the change went through, as a rejection leaves the method before it.
    EventBus.fire(new OwnRecordsChangedEvent());
  });

  unfavourite = together(async () => {
    const id = this.state.data?.collection?.id ?? 0;
    await this.change(
      () => CandidateCollectionApi.removeFavouriteCompany(id),
      (company) => company.with({ collection: null }),
    );
    EventBus.fire(new OwnRecordsChangedEvent());
  });

  /** An error is the list's. */
  protected override publish({ error: _, ...changes }: Partial<CompanyDetailState>): void {
    super.publish(changes);
  }

  /**
   * Brings the employer alone and leaves the jobs and their paging as they are.
   */
  protected async fetch() {
    return { data: (await CandidateCompanyApi.getCompanyInfo(this.companyId)).data };
  }

  private async loadCompany(): Promise<ListPage<CompanyJobItem, CompanyDetailState>> {
    const { data } = await CandidateCompanyApi.getCompanyInfo(this.companyId);
    AnalyticsTracker.track('view_company', { company_id: this.companyId, is_ad: 0 });
    const items = data?.jobs ?? [];
    // 10 jobs out of 23 make page 2 the next one; 10 out of 10 give null, which ends the list. The
    // employer goes into the state along with them, so the following page takes the other way.
    return { items, next: items.length < (data?.jobs_count ?? 0) ? 2 : null, also: { data } };
  }

  private async loadJobs(page: number): Promise<ListPage<CompanyJobItem, CompanyDetailState>> {
    const { data } = await CandidateCompanyApi.getCompanyJobs(this.companyId, this.state.category, page);
    return listPage(data, page);
  }
}

export const companyDetailProvider = family((companyId: number) =>
  listHolder((ref) => new CompanyDetailNotifier(ref, companyId)),
);
