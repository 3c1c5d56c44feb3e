/*
 * Holds a person's greetings and short replies for the settings pages and carries each change to
 * the service. Both sorts of text share adding, editing and deleting through a `Kind`, which says
 * where the texts stand in the state and which calls tell the service. What is sent goes through
 * `settle`, which marks the state busy and then makes the new state from the answer or from what
 * was asked for. Only the order of the phrases shows before the service has confirmed it, as a
 * wish laid over the stored list.
 */
import { apiError, entrySaver, LoadedHolder, withChanged } from '../../net/index.ts';
import { bool, held, list, record } from '../../records/index.ts';
import { pageHolder, pageStatus } from '../../state/index.ts';
import { wishing } from '../wishing.ts';
import { imSettingsApiForStoredRole } from './ImSettingsApi.ts';
import { CommonPhraseItem, GreetingItem, GreetSetting } from './records.ts';

type Sort = Readonly<Record<string, number>>;

/** By the place that each has, counted from 1. */
const inOrder = (phrases: readonly CommonPhraseItem[], sort: Sort) =>
  phrases
    .map((one) => one.with({ sort: sort[one.id ?? ''] ?? one.sort }))
    .sort((a, b) => (a.sort ?? 0) - (b.sort ?? 0));

class ChatGreetingSettingsState extends record('ChatGreetingSettingsState', {
  setting: GreetSetting,
  greetingGroups: list(list(GreetingItem).required).or([]),
  phrases: list(CommonPhraseItem).or([]),
  pageStatus,
  error: apiError,
  busy: bool.or(false),
  /** The places of the phrases, by their ids, that are on their way to the service. */
  wishedOrder: held<Sort | null>(null),
}) {
  /** As the person wishes them. */
  get phrasesInOrder(): readonly CommonPhraseItem[] {
    // The wish leaves the stored phrases untouched, so dropping it after a failure brings the
    // earlier order back.
    return this.wishedOrder ? inOrder(this.phrases, this.wishedOrder) : this.phrases;
  }

  get isAutoGreeting(): boolean {
    return this.setting?.auto_greet === 1;
  }

  /** The person's own, which are the last group. */
  get ownGreetings(): readonly GreetingItem[] {
    // Before anything is loaded there is no group, which gives an empty list.
    return this.greetingGroups.at(-1) ?? [];
  }

  withOwnGreetings(own: readonly GreetingItem[]): this {
    // Replaces the last group and keeps those before it; where there is none, the given texts
    // become the only group.
    return this.with({ greetingGroups: [...this.greetingGroups.slice(0, -1), own] });
  }

  withSetting(changes: Partial<GreetSetting>): this {
    return this.with({ setting: (this.setting ?? new GreetSetting()).with(changes) });
  }
}

type State = ChatGreetingSettingsState;
type SettingsApi = ReturnType<typeof imSettingsApiForStoredRole>;

/**
 * What greetings and phrases have in common: enough to find a text by its id and to change its
 * content.
 */
interface PreparedText {
  readonly id: string | null;
  readonly content: string | null;
  with(changes: { content: string }): this;
}

/** Texts that a person writes: where they stand in the state, and how the service is told of them. */
interface Kind<T extends PreparedText> {
  of(state: State): readonly T[];
  put(state: State, texts: readonly T[]): State;
  /**
   * A null id adds a text, any other changes the one that has it. Where the answer has data, it is
   * the whole list and not just the saved text.
   */
  save(api: SettingsApi, text: string, id: string | null): Promise<{ readonly data: readonly T[] | null }>;
  remove(api: SettingsApi, id: string): Promise<unknown>;
}

const greetings: Kind<GreetingItem> = {
  of: (state) => state.ownGreetings,
  put: (state, own) => state.withOwnGreetings(own),
  save: (api, text, id) => (id === null ? api.addGreeting(text) : api.updateGreeting(id, text)),
  remove: (api, id) => api.deleteGreeting(id),
};

const phrases: Kind<CommonPhraseItem> = {
  of: (state) => state.phrases,
  put: (state, all) => state.with({ phrases: all }),
  save: (api, text, id) => (id === null ? api.addPhrase(text) : api.updatePhrase(id, text)),
  remove: (api, id) => api.deletePhrase(id),
};

/** The prepared texts of a person's chats. */
class ChatGreetingSettingsHolder extends LoadedHolder<State> {
  protected override readonly statusField = 'pageStatus';
  /**
   * Publishes the wish whenever it changes; with none left for `order`, null lets the stored
   * phrases show again.
   */
  private readonly wish = wishing<Sort>(({ order }) => this.publish({ wishedOrder: order ?? null }));

  protected async fetch() {
    const { data } = await imSettingsApiForStoredRole().getSettings();
    return {
      setting: data?.setting ?? new GreetSetting(),
      greetingGroups: data?.greet_list ?? [],
      phrases: data?.phrase_list ?? [],
    };
  }

  greetingAdder = () => this.adder(greetings);
  editGreeting = (id: string, text: string) => this.save(greetings, text, id);
  deleteGreeting = async (id: string): Promise<void> => {
    await this.remove(greetings, id);
    // The deleted greeting may have been the chosen one, and the fresh settings tell what holds
    // now. Not awaited, so the deletion counts as done before they arrive.
    void this.load();
  };

  phraseAdder = () => this.adder(phrases);
  editPhrase = (id: string, text: string) => this.save(phrases, text, id);
  deletePhrase = (id: string) => this.remove(phrases, id);

  chooseGreeting = async (greet_id: string): Promise<void> => {
    await this.settle(
      (api) => api.setGreeting(greet_id),
      (state) => state.withSetting({ greet_id }),
    );
    // A greeting of one's own only counts once it was reviewed; the service says which one is sent until then.
    void this.load();
  };

  toggleAutoGreeting = (): Promise<void> => {
    // Fixed before sending, so the request and the state made after it speak of the same value.
    const auto_greet = this.state.isAutoGreeting ? 0 : 1;
    return this.settle(
      (api) => (auto_greet === 1 ? api.openAutoGreeting() : api.closeAutoGreeting()),
      (state) => state.withSetting({ auto_greet }),
    );
  };

  reorderPhrases = async (oldIndex: number, newIndex: number): Promise<void> => {
    // Starts from the order on show, so a second move made while the first is on its way builds on
    // that one.
    const ids = this.state.phrasesInOrder.map(({ id }) => id ?? '');
    // `splice` would count a negative index from the end, so nothing is removed for one. An index
    // past the end removes nothing either, and both return without a request.
    const [moved] = ids.splice(oldIndex, oldIndex < 0 ? 0 : 1);
    if (moved === undefined) return;
    // The new index counts after the removal: moving 0 to 2 in a, b, c leaves b, c and then gives
    // b, c, a. An index past the end appends.
    ids.splice(Math.max(newIndex, 0), 0, moved);
    // From b, c, a this makes b 1, c 2, a 3.
    const sort = Object.fromEntries(ids.map((id, i) => [id, i + 1]));
    // The wish shows at once; the answer then writes the same order into `phrases`, so the list
    // does not jump back when the wish goes.
    await this.wish('order', sort, () =>
      this.settle(
        (api) => api.sortPhrases(sort),
        (state) => state.with({ phrases: inOrder(state.phrases, sort) }),
      ),
    );
  };

  /** For one editor: its text is added once, however often that takes. */
  private adder<T extends PreparedText>(kind: Kind<T>) {
    return entrySaver({
      save: (text: string, id) => this.save(kind, text, id as string | null),
      // Finds the texts with exactly this content, by which the saver can tell that a sending
      // without an answer has arrived after all.
      alike: async (text, isSent) => kind.of(await this.known(isSent)).filter(({ content }) => content === text),
    });
  }

  private save<T extends PreparedText>(kind: Kind<T>, content: string, id: string | null): Promise<void> {
    const isIt = (one: T) => one.id === id;
    return this.settle(
      (api) => kind.save(api, content, id),
      (state, answered) => {
        // The answered list comes first, because it holds the id of a new text. Without one the
        // text is changed in place by its id; if that gives no list either, no new state is made.
        const texts = answered?.data ?? withChanged(kind.of(state), isIt, (one) => one.with({ content }));
        return texts && kind.put(state, texts);
      },
    );
  }

  private remove<T extends PreparedText>(kind: Kind<T>, id: string): Promise<void> {
    const others = (texts: readonly T[]) => texts.filter((one) => one.id !== id);
    // The answer is not looked at: the text is left out of the stored ones by its id, and an
    // unknown id changes nothing.
    return this.settle(
      (api) => kind.remove(api, id),
      (state) => kind.put(state, others(kind.of(state))),
    );
  }

  private async settle<R>(
    send: (api: SettingsApi) => Promise<R>,
    made: (state: State, answered?: R) => State | undefined,
  ): Promise<void> {
    this.publish({ busy: true });
    // The role is looked up when the change is sent, not when the holder is made. `finally` clears
    // `busy` after a failure too and lets the failure through to the caller.
    await this.changeState(() => send(imSettingsApiForStoredRole()), made).finally(() => this.publish({ busy: false }));
  }
}

export const chatGreetingSettingsProvider = pageHolder(
  (ref) => new ChatGreetingSettingsHolder(ref, new ChatGreetingSettingsState()),
  (holder) => holder.load(),
);
