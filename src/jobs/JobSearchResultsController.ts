import { listPage, PagedList, paging } from '../net/index.ts';
import { list, record, text } from '../records/index.ts';
import { JobListItem } from '../records/jobs.ts';
import { RegionNode } from '../records/resume.ts';
import { keptHolder, StateHolder, valueCell } from '../state/index.ts';
import { guestIntentionProvider } from '../subjects/jobs/GuestIntentionNotifier.ts';
import { JobApi } from '../subjects/jobs/JobApi.ts';

export class GuestSearchRequest extends record('GuestSearchRequest', { keyword: text.or(''), area: RegionNode }) {}

/** Handed from the guest's search page to the list, which takes it out. */
export const pendingGuestSearch = valueCell<GuestSearchRequest | null>(null);

class JobSearchResultsState extends record('JobSearchResultsState', {
  keyword: text.or(''),
  area: RegionNode,
  jobs: list(JobListItem).or([]),
  ...paging,
}) {}

/** The job list of people who have no account. Keyword and area stay for the next visit. */
class JobSearchResultsController extends StateHolder<JobSearchResultsState> {
  readonly pages = new PagedList<JobSearchResultsState, 'jobs'>(this, 'jobs', async (page) => {
    const { keyword, area } = this.state;
    const { data } = await JobApi.recommendedJobs({
      page,
      page_size: 20,
      keywords: keyword.trim() || null,
      job_area: area?.id || null,
    });
    return listPage(data, page);
  });

  /** Begins with what was just searched for, else with the last keyword, else with what the guest said to look for. */
  load = (): Promise<boolean> => {
    const request = this.ref.read(pendingGuestSearch);
    if (request) {
      pendingGuestSearch.holder.setState(null);
      this.setState(this.state.with({ keyword: request.keyword, area: request.area ?? undefined }));
    } else if (this.state.keyword.trim() === '') {
      const { expectedPosition, workCity } = this.ref.read(guestIntentionProvider);
      this.setState(this.state.with({ keyword: expectedPosition?.trim() ?? '', area: this.state.area ?? workCity }));
    }
    return this.pages.restart();
  };

  setArea = (area: RegionNode): Promise<boolean> => {
    this.setState(this.state.with({ area }));
    return this.load();
  };

  /** The list then goes back to what the guest said to look for. */
  clearKeyword = (): Promise<boolean> => {
    this.setState(this.state.with({ keyword: '' }));
    return this.load();
  };
}

export const jobSearchResultsProvider = keptHolder(
  (ref) => new JobSearchResultsController(ref, new JobSearchResultsState()),
);
