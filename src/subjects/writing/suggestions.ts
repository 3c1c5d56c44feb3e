import { apiError, toApiError } from '../../net/index.ts';
import { list, record } from '../../records/index.ts';
import { CollegeSuggestion, JobTitleSuggestion, SuggestItem } from '../../records/suggestions.ts';
import { family, PageStatus, pageHolder, pageStatus, type Ref, StateHolder, valueCell } from '../../state/index.ts';
import { SuggestApi } from './SuggestApi.ts';

/** What was typed on each kind of page; every new text makes a new holder with its own request. */
export const suggestInputTextProvider = family((_type: string) => valueCell(''));
export const schoolInputTextProvider = valueCell('');
export const jobTitleInputTextProvider = valueCell('');

const status = { status: pageStatus, error: apiError };

class SuggestListState extends record('SuggestListState', { items: list(SuggestItem), ...status }) {}
class SchoolSuggestState extends record('SchoolSuggestState', { items: list(CollegeSuggestion), ...status }) {}
class JobTitleSuggestState extends record('JobTitleSuggestState', {
  items: list(JobTitleSuggestion),
  ...status,
}) {}

type Ask<T> = (body: { text: string }, signal: AbortSignal) => Promise<{ data: readonly T[] | null }>;

interface SuggestState<T> {
  readonly status: PageStatus;
  with(changes: { items?: readonly T[] | null; status?: PageStatus; error?: ReturnType<typeof toApiError> }): this;
}

/** Loads the suggestions for one typed text. The next text takes this holder's place and cancels its request. */
class TypeAheadNotifier<T, S extends SuggestState<T>> extends StateHolder<S> {
  constructor(
    ref: Ref,
    state: S,
    private readonly text: string,
    private readonly ask: Ask<T> | undefined,
  ) {
    super(ref, state);
  }

  load = async (): Promise<void> => {
    const current = this.begin();
    if (this.state.status === PageStatus.initializedState) {
      this.setState(this.state.with({ status: PageStatus.busyState }));
    }
    if (!this.ask) return;
    const request = new AbortController();
    this.ref.onDispose(() => request.abort());
    try {
      const { data } = await this.ask({ text: this.text }, request.signal);
      if (current()) this.setState(this.state.with({ items: data, status: PageStatus.dataFetchState }));
    } catch (failure) {
      if (current()) this.setState(this.state.with({ status: PageStatus.errorState, error: toApiError(failure) }));
    }
  };
}

const askByType: Record<string, Ask<SuggestItem>> = {
  profess: SuggestApi.suggestProfessions,
  department: SuggestApi.suggestDepartments,
  company: SuggestApi.suggestCompanies,
};

class SuggestListNotifier extends TypeAheadNotifier<SuggestItem, SuggestListState> {
  constructor(ref: Ref, type: string) {
    super(ref, new SuggestListState(), ref.watch(suggestInputTextProvider(type)), askByType[type]);
  }
}

class SchoolSuggestNotifier extends TypeAheadNotifier<CollegeSuggestion, SchoolSuggestState> {
  constructor(ref: Ref) {
    super(ref, new SchoolSuggestState(), ref.watch(schoolInputTextProvider), SuggestApi.suggestColleges);
  }
}

class JobTitleSuggestNotifier extends TypeAheadNotifier<JobTitleSuggestion, JobTitleSuggestState> {
  constructor(ref: Ref) {
    super(ref, new JobTitleSuggestState(), ref.watch(jobTitleInputTextProvider), SuggestApi.suggestJobTitles);
  }
}

export const suggestListProvider = family((type: string) =>
  pageHolder(
    (ref) => new SuggestListNotifier(ref, type),
    (holder) => holder.load(),
  ),
);
export const schoolSuggestProvider = pageHolder(
  (ref) => new SchoolSuggestNotifier(ref),
  (holder) => holder.load(),
);
export const jobTitleSuggestProvider = pageHolder(
  (ref) => new JobTitleSuggestNotifier(ref),
  (holder) => holder.load(),
);
