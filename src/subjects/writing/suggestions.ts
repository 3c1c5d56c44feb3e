/*
 * Turns typed text into suggestion lists, with cancellation built into the life of the holders. An
 * input cell holds the text; a notifier watches it while being constructed, so a new text replaces
 * the notifier, and the page holder calls load on the new one. Its fetch sends the text to the
 * matching endpoint and returns the items as a partial state. Keyed families keep the general
 * kinds apart, while schools and job titles have cells of their own.
 */
import { LoadedHolder, loading } from '../../net/index.ts';
import { list, record } from '../../records/index.ts';
import { CollegeSuggestion, JobTitleSuggestion, SuggestItem } from '../../records/suggestions.ts';
import { family, pageHolder, type Ref, valueCell } from '../../state/index.ts';
import { SuggestApi } from './SuggestApi.ts';

/** What was typed on each kind of page; every new text makes a new holder with its own request. */
export const suggestInputTextProvider = family((_type: string) => valueCell(''));
export const schoolInputTextProvider = valueCell('');
export const jobTitleInputTextProvider = valueCell('');

class SuggestListState extends record('SuggestListState', { items: list(SuggestItem), ...loading }) {}
class SchoolSuggestState extends record('SchoolSuggestState', { items: list(CollegeSuggestion), ...loading }) {}
class JobTitleSuggestState extends record('JobTitleSuggestState', { items: list(JobTitleSuggestion), ...loading }) {}

type SuggestState = SuggestListState | SchoolSuggestState | JobTitleSuggestState;
/**
 * Ties each request function to its state: the data it resolves to must have the type of that
 * state's items.
 */
type Ask<S extends SuggestState> = (body: { text: string }, signal: AbortSignal) => Promise<{ data: S['items'] }>;

/** Loads the suggestions for one typed text. The next text takes this holder's place and cancels its request. */
class TypeAheadNotifier<S extends SuggestState> extends LoadedHolder<S> {
  constructor(
    ref: Ref,
    state: S,
    private readonly text: string,
    private readonly ask: Ask<S> | undefined,
  ) {
    super(ref, state);
  }

  protected async fetch() {
    const request = new AbortController();
    // Registered before the await, so a holder discarded while its request is under way can still
    // abort it.
    this.ref.onDispose(() => request.abort());
    // Without a request function nothing is sent, and the items become null just as they do for an
    // answer without data.
    const answer = await this.ask?.({ text: this.text }, request.signal);
    return { items: answer?.data ?? null } as Partial<S>;
  }
}

/**
 * Keyed by the same type string as the input cells. A type with no entry gives undefined, which
 * fetch tolerates. The functions are handed over detached, so they can't count on SuggestApi as
 * their `this`.
 */
const askByType: Record<string, Ask<SuggestListState>> = {
  profess: SuggestApi.suggestProfessions,
  department: SuggestApi.suggestDepartments,
  company: SuggestApi.suggestCompanies,
  // Nothing typed asks nothing; nothing found takes the place of what was found before.
  all: async (body, signal) => ({ data: body.text ? ((await SuggestApi.suggestAll(body, signal)).data ?? []) : null }),
};

class SuggestListNotifier extends TypeAheadNotifier<SuggestListState> {
  constructor(ref: Ref, type: string) {
    // Watching here, rather than reading once, is what makes a new text build a new notifier; the
    // text field itself never changes.
    super(ref, new SuggestListState(), ref.watch(suggestInputTextProvider(type)), askByType[type]);
  }
}

class SchoolSuggestNotifier extends TypeAheadNotifier<SchoolSuggestState> {
  constructor(ref: Ref) {
    super(ref, new SchoolSuggestState(), ref.watch(schoolInputTextProvider), SuggestApi.suggestColleges);
  }
}

class JobTitleSuggestNotifier extends TypeAheadNotifier<JobTitleSuggestState> {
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
