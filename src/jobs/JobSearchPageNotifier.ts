import { asIntOr, bool, list, record, text } from '../records/index.ts';
import { IntentionCategory, RegionNode } from '../records/resume.ts';
import { SuggestItem } from '../records/suggestions.ts';
import { family, pageHolder, type Ref, StateHolder } from '../state/index.ts';
import { suggestInputTextProvider, suggestListProvider } from '../subjects/writing/suggestions.ts';
import { JobListFilter } from './JobListFilter.ts';
import { jobSearchProvider } from './JobSearchController.ts';
import { clearSearchHistory, readSearchHistory } from './searchHistory.ts';

const TYPING_PAUSE = 300;

/** How the search page is opened. */
export interface JobSearchEntry {
  /** Present when the page begins with the results of `search`; it then goes back at once. */
  entryMode?: number;
  search?: JobListFilter;
  /** The department that this search is about. */
  presetCategory?: IntentionCategory;
}

class JobSearchPageState extends record('JobSearchPageState', {
  /** As typed, with its blanks. */
  keyword: text,
  /** History and suggestions are on show, not the results. */
  panelVisible: bool.or(true),
  department: IntentionCategory,
  area: RegionNode,
  suggestions: list(SuggestItem).or([]),
  history: list(text).or([]),
}) {}

/** Employers are suggested beside job titles; only they have an id. */
export const isUnitSuggestion = ({ id }: SuggestItem): boolean => asIntOr(id) >= 1;

class JobSearchPageNotifier extends StateHolder<JobSearchPageState> {
  private timer: ReturnType<typeof setTimeout> | undefined;

  constructor(
    ref: Ref,
    private readonly entry: JobSearchEntry,
  ) {
    const { entryMode, search, presetCategory: department } = entry;
    super(
      ref,
      new JobSearchPageState({ panelVisible: entryMode === undefined, department, history: readSearchHistory() }),
    );
    // The search lasts as long as its page: no visit starts with a filter that its buttons don't show.
    ref.listen(jobSearchProvider, () => {});
    ref.listen(suggestListProvider('all'), ({ items }) => items && this.change({ suggestions: items }));
    if (search) void jobSearchProvider.holder.search(search);
    ref.onDispose(() => this.cancelSuggestions());
  }

  onKeywordChanged = (keyword: string): void => {
    this.cancelSuggestions();
    const typed = keyword.trim();
    if (typed) this.timer = setTimeout(() => this.requestSuggestions(typed), TYPING_PAUSE);
    this.change({ keyword, ...(!typed && { suggestions: [] }) });
  };

  onFocusChanged = (isFocused: boolean): void => {
    if (isFocused) this.showPanel();
  };

  onSearchPressed = (): void => this.search({ keywords: this.state.keyword });

  onHistoryOrHotTapped = (keyword: string): void => {
    this.change({ keyword });
    this.search({ keywords: keyword });
  };

  /** An employer is looked for in the whole country. */
  onSuggestionTapped = (item: SuggestItem): void => {
    const isUnit = isUnitSuggestion(item);
    this.change({ keyword: item.title, ...(isUnit && { area: null }) });
    this.search({ keywords: item.title, ...(isUnit && { job_area: null }) });
  };

  pickDepartment = (department: IntentionCategory): void => {
    this.change({ department });
    this.search({ job_intention: department.id });
  };

  pickArea = (area: RegionNode): void => {
    this.change({ area });
    this.search({ job_area: area, keywords: this.state.keyword });
  };

  /** Takes over what "更多筛选" returned. */
  applyFilter = (filter: JobListFilter): void => this.search(filter);

  clearHistory = (): void => {
    clearSearchHistory();
    this.change({ history: [] });
  };

  /** True when the page is to close; otherwise its results have given way to the panel. */
  onBackPressed = (): boolean => {
    if (this.entry.entryMode !== undefined || this.state.panelVisible) return true;
    this.showPanel();
    return false;
  };

  private search(changes: Partial<JobListFilter>): void {
    this.cancelSuggestions();
    this.change({ panelVisible: false, suggestions: [] });
    const filter = this.ref.read(jobSearchProvider).filter ?? new JobListFilter();
    void jobSearchProvider.holder.search(filter.with(changes));
  }

  private showPanel(): void {
    this.change({ panelVisible: true, history: readSearchHistory() });
  }

  /** For this text in place of the last one; an empty one asks for none. */
  private requestSuggestions(typed: string): void {
    suggestInputTextProvider('all').holder.setState(typed);
  }

  private cancelSuggestions(): void {
    clearTimeout(this.timer);
    this.requestSuggestions('');
  }

  private change(changes: Partial<JobSearchPageState>): void {
    this.setState(this.state.with(changes));
  }
}

export const jobSearchPageProvider = family((entry: JobSearchEntry) =>
  pageHolder((ref) => new JobSearchPageNotifier(ref, entry)),
);

export type JobSearchPageProvider = ReturnType<typeof jobSearchPageProvider>;
