import { apiError, entrySaver, LoadedHolder } from '../../net/index.ts';
import { bool, list, record } from '../../records/index.ts';
import { PageStatus, pageHolder, pageStatus } from '../../state/index.ts';
import { imSettingsApiForStoredRole } from './ImSettingsApi.ts';
import { CommonPhraseItem, GreetingItem, GreetSetting } from './records.ts';

class ChatGreetingSettingsState extends record('ChatGreetingSettingsState', {
  setting: GreetSetting,
  greetingGroups: list(list(GreetingItem).required).or([]),
  phrases: list(CommonPhraseItem).or([]),
  pageStatus,
  error: apiError,
  busy: bool.or(false),
}) {
  get isAutoGreeting(): boolean {
    return this.setting?.auto_greet === 1;
  }

  /** The person's own, which are the last group. */
  get ownGreetings(): readonly GreetingItem[] {
    return this.greetingGroups.at(-1) ?? [];
  }

  withOwnGreetings(own: readonly GreetingItem[]): this {
    return this.with({ greetingGroups: [...this.greetingGroups.slice(0, -1), own] });
  }

  withSetting(changes: Partial<GreetSetting>): this {
    return this.with({ setting: (this.setting ?? new GreetSetting()).with(changes) });
  }
}

type State = ChatGreetingSettingsState;
type SettingsApi = ReturnType<typeof imSettingsApiForStoredRole>;

interface PreparedText {
  readonly id: string | null;
  readonly content: string | null;
  with(changes: { content: string }): this;
}
const without = <T extends PreparedText>(texts: readonly T[], id: string) => texts.filter((one) => one.id !== id);
const rewritten = <T extends PreparedText>(texts: readonly T[], id: string, content: string) =>
  texts.map((one) => (one.id === id ? one.with({ content }) : one));

/** By the place that each has, counted from 1. */
const inOrder = (phrases: readonly CommonPhraseItem[], sort: Readonly<Record<string, number>>) =>
  phrases
    .map((one) => one.with({ sort: sort[one.id ?? ''] ?? one.sort }))
    .sort((a, b) => (a.sort ?? 0) - (b.sort ?? 0));

/** The prepared texts of a person's chats. */
class ChatGreetingSettingsHolder extends LoadedHolder<State> {
  protected override readonly statusField = 'pageStatus';

  protected async fetch() {
    const { data } = await imSettingsApiForStoredRole().getSettings();
    return { setting: data?.setting ?? null, greetingGroups: data?.greet_list ?? [], phrases: data?.phrase_list ?? [] };
  }

  editGreeting = (id: string, text: string): Promise<void> =>
    this.settle(
      (api) => api.updateGreeting(id, text),
      (state, answered) =>
        state.withOwnGreetings(answered ? (answered.data ?? []) : rewritten(state.ownGreetings, id, text)),
    );

  addGreeting = this.adding(
    (text) =>
      this.settle(
        (api) => api.addGreeting(text),
        (state, answered) => (answered ? state.withOwnGreetings(answered.data ?? []) : state),
      ),
    this.editGreeting,
    (state) => state.ownGreetings,
  );

  deleteGreeting = async (id: string): Promise<void> => {
    await this.settle(
      (api) => api.deleteGreeting(id),
      (state) => state.withOwnGreetings(without(state.ownGreetings, id)),
    );
    void this.load();
  };

  chooseGreeting = async (greet_id: string): Promise<void> => {
    await this.settle(
      (api) => api.setGreeting(greet_id),
      (state) => state.withSetting({ greet_id }),
    );
    // A greeting of one's own only counts once it was reviewed; the service says which one is sent until then.
    void this.load();
  };

  toggleAutoGreeting = (): Promise<void> => {
    const auto_greet = this.state.isAutoGreeting ? 0 : 1;
    return this.settle(
      (api) => (auto_greet === 1 ? api.openAutoGreeting() : api.closeAutoGreeting()),
      (state) => state.withSetting({ auto_greet }),
    );
  };

  editPhrase = (id: string, text: string): Promise<void> =>
    this.settle(
      (api) => api.updatePhrase(id, text),
      (state, answered) => state.with({ phrases: answered?.data ?? rewritten(state.phrases, id, text) }),
    );

  addPhrase = this.adding(
    (text) =>
      this.settle(
        (api) => api.addPhrase(text),
        (state, answered) => state.with({ phrases: answered?.data ?? state.phrases }),
      ),
    this.editPhrase,
    (state) => state.phrases,
  );

  deletePhrase = (id: string): Promise<void> =>
    this.settle(
      (api) => api.deletePhrase(id),
      (state) => state.with({ phrases: without(state.phrases, id) }),
    );

  /** The new order is shown at once, and the service's own again when it did not take it. */
  reorderPhrases = async (oldIndex: number, newIndex: number): Promise<void> => {
    const { phrases } = this.state;
    const moved = phrases[oldIndex];
    if (!moved) return;
    const ids = phrases.filter((one) => one !== moved).map(({ id }) => id ?? '');
    ids.splice(Math.min(Math.max(newIndex, 0), ids.length), 0, moved.id ?? '');
    const sort = Object.fromEntries(ids.map((id, i) => [id, i + 1]));
    const isNewest = this.begin('order');
    const sorted = (state: State) => state.with({ phrases: inOrder(state.phrases, sort) });
    const sorting = this.settle(
      (api) => api.sortPhrases(sort),
      (state) => (isNewest() ? sorted(state) : state),
    );
    // Begun over the order before: what became of it can be told.
    this.updateState(sorted);
    const shown = this.state.phrases;
    await sorting.catch((failure) => {
      // A newer order is on its way and settles it.
      if (!isNewest()) return;
      if (this.state.phrases === shown) this.publish({ phrases });
      throw failure;
    });
  };

  /** Adds a text once, also when the answer got lost. */
  private adding(
    add: (text: string) => Promise<void>,
    edit: (id: string, text: string) => Promise<void>,
    texts: (state: State) => readonly PreparedText[],
  ) {
    return entrySaver({
      save: (text: string, id) => (id === null ? add(text) : edit(`${id}`, text)),
      alike: async (text, isSent) => {
        const isKnown = !isSent && this.state.pageStatus === PageStatus.dataFetchState;
        return texts(isKnown ? this.state : await this.fresh()).filter(({ content }) => content === text);
      },
    });
  }

  private async settle<R>(
    send: (api: SettingsApi) => Promise<R>,
    made: (state: State, answered?: R) => State,
  ): Promise<void> {
    this.publish({ busy: true });
    await this.changeState(() => send(imSettingsApiForStoredRole()), made).finally(() => this.publish({ busy: false }));
  }
}

export const chatGreetingSettingsProvider = pageHolder(
  (ref) => new ChatGreetingSettingsHolder(ref, new ChatGreetingSettingsState()),
  (holder) => holder.load(),
);
