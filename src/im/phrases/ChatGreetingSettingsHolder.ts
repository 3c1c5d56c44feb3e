import { apiError, entrySaver, LoadedHolder } from '../../net/index.ts';
import { bool, held, list, record } from '../../records/index.ts';
import { PageStatus, pageHolder, pageStatus } from '../../state/index.ts';
import { inTurn } from '../inTurn.ts';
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
    return this.wishedOrder ? inOrder(this.phrases, this.wishedOrder) : this.phrases;
  }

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

/** The prepared texts of a person's chats. */
class ChatGreetingSettingsHolder extends LoadedHolder<State> {
  protected override readonly statusField = 'pageStatus';
  private readonly sortInTurn = inTurn();

  protected async fetch() {
    const { data } = await imSettingsApiForStoredRole().getSettings();
    return {
      setting: data?.setting ?? new GreetSetting(),
      greetingGroups: data?.greet_list ?? [],
      phrases: data?.phrase_list ?? [],
    };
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

  /** Shows the new order at once; the orders reach the service one after the other. */
  reorderPhrases = async (oldIndex: number, newIndex: number): Promise<void> => {
    const ids = this.state.phrasesInOrder.map(({ id }) => id ?? '');
    const [moved] = ids.splice(oldIndex, oldIndex < 0 ? 0 : 1);
    if (moved === undefined) return;
    ids.splice(Math.max(newIndex, 0), 0, moved);
    const sort = Object.fromEntries(ids.map((id, i) => [id, i + 1]));
    const isNewest = this.begin('order');
    this.publish({ wishedOrder: sort });
    try {
      await this.sortInTurn(() =>
        this.settle(
          (api) => api.sortPhrases(sort),
          (state) => state.with({ phrases: inOrder(state.phrases, sort) }),
        ),
      );
    } catch (failure) {
      // A newer order settles it.
      if (isNewest()) throw failure;
    } finally {
      if (isNewest()) this.publish({ wishedOrder: null });
    }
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
