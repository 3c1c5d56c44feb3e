/*
 * Keeps the state behind a recruiter's chat history: the chats paged by day, the jobs they can be
 * filtered by, and a keyword search beside them. The three loads write to separate fields of one
 * state, so a failed search leaves the days as they are. A changed filter restarts the paged list,
 * which then fetches with the filters that the state holds. The provider starts the jobs and the
 * first page together, and neither waits for the other.
 */
import { apiError, daysPage, isLoggedIn, type OfDay, PagedList, paging, toApiError } from '../../net/index.ts';
import { held, int, list, record, text } from '../../records/index.ts';
import { pageHolder, StateHolder } from '../../state/index.ts';
import { EmployerChatApi } from '../../subjects/chats/EmployerChatApi.ts';
import {
  ChatHistoryJobOption,
  type EmployerChatHistoryItem,
  EmployerChatSearchResult,
} from '../../subjects/chats/historyRecords.ts';
import { searchHistoryOf } from '../../ui/searchHistory.ts';

export const chatSearchHistory = searchHistoryOf('companySearchChatHistory');

class EmployerChatHistoryState extends record('EmployerChatHistoryState', {
  days: held<readonly OfDay<EmployerChatHistoryItem>[]>([]),
  jobs: list(ChatHistoryJobOption),
  jobsError: apiError,
  day: int.or(0),
  jobId: int.or(0),
  sort: int.or(1),
  keyword: text.or(''),
  searchResult: EmployerChatSearchResult,
  searchError: apiError,
  ...paging,
}) {}

/** The people whom a recruiter has talked to: by the day on which that began, or by what is searched for. */
class EmployerChatHistoryController extends StateHolder<EmployerChatHistoryState> {
  readonly pages = new PagedList<EmployerChatHistoryState, 'days'>(this, 'days', async (page) => {
    // Logged out, the list is an empty last page and no request goes out.
    if (!isLoggedIn()) return { items: [], next: null };
    // Read anew at each fetch, so a later page is asked for with the same filters as the first
    // one.
    const { jobId: job_id, day, sort } = this.state;
    const { data } = await EmployerChatApi.getChatHistoryByDate(page, { job_id, day, sort });
    return daysPage(data, page);
  });
  loadFirstPage = this.pages.refresh;
  loadNextPage = this.pages.loadMore;

  setSort = (sort: number) => this.pages.restart({ sort });
  setDay = (day: number) => this.pages.restart({ day });
  setJobFilter = (jobId: number) => this.pages.restart({ jobId });

  loadJobs = async (): Promise<void> => {
    // Taken before the request: `current()` tells afterwards whether a newer loading of the jobs
    // has begun, and then neither answer nor failure is written.
    const current = this.begin('jobs');
    if (!isLoggedIn()) return;
    this.updateState((state) => state.with({ jobsError: null }));
    try {
      const { data } = await EmployerChatApi.getChatHistoryJobs();
      // An answer without data becomes an empty list, because the job filter page takes a missing
      // list for one that is not loaded.
      if (current()) this.updateState((state) => state.with({ jobs: data ?? [] }));
    } catch (failure) {
      if (current()) this.updateState((state) => state.with({ jobsError: toApiError(failure) }));
    }
  };

  /** Searches at every change of the text; only the answer to the newest one counts. */
  search = (keyword: string): Promise<void> => {
    this.updateState((state) => state.with({ keyword }));
    return this.runSearch();
  };

  /**
   * Takes the keyword from the state, so a failed search can be repeated without giving the text
   * again.
   */
  runSearch = async (): Promise<void> => {
    // Begun before the keyword is looked at, so that clearing the text also outdates a search
    // under way; otherwise its late answer would fill the emptied page.
    const current = this.begin('search');
    const { keyword } = this.state;
    if (keyword === '') return this.updateState((state) => state.with({ searchResult: null, searchError: null }));
    try {
      const { data } = await EmployerChatApi.searchChatHistory(keyword);
      if (!current()) return;
      // An answer without data becomes an empty result; null is left for an empty keyword or a
      // failure.
      this.updateState((state) =>
        state.with({ searchResult: data ?? new EmployerChatSearchResult(), searchError: null }),
      );
    } catch (failure) {
      const searchError = toApiError(failure);
      // The older result goes too, since it belongs to another keyword.
      if (current()) this.updateState((state) => state.with({ searchResult: null, searchError }));
    }
  };
}

export const employerChatHistoryProvider = pageHolder(
  (ref) => new EmployerChatHistoryController(ref, new EmployerChatHistoryState()),
  (holder) => {
    void holder.loadJobs();
    void holder.loadFirstPage();
  },
);
