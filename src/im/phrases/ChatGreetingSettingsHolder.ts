import { apiError, entrySaver, toApiError } from '../../net/index.ts';
import { bool, list, record } from '../../records/index.ts';
import { PageStatus, pageHolder, pageStatus, StateHolder } from '../../state/index.ts';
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
}

/** The prepared texts of a person's chats. */
class ChatGreetingSettingsHolder extends StateHolder<ChatGreetingSettingsState> {
  load = async (): Promise<void> => {
    const current = this.begin();
    this.change({ pageStatus: PageStatus.busyState });
    try {
      const { data } = await imSettingsApiForStoredRole().getSettings();
      if (!current()) return;
      this.change({
        setting: data?.setting ?? null,
        greetingGroups: data?.greet_list ?? [],
        phrases: data?.phrase_list ?? [],
        pageStatus: PageStatus.dataFetchState,
      });
    } catch (failure) {
      if (current()) this.change({ pageStatus: PageStatus.errorState, error: toApiError(failure) });
    }
  };

  addGreeting = this.adding(
    (text) => this.saveOwnGreetings(async (api) => (await api.addGreeting(text)).data),
    () => this.state.greetingGroups.at(-1),
  );
  editGreeting = (id: string, text: string): Promise<void> =>
    this.saveOwnGreetings(async (api) => (await api.updateGreeting(id, text)).data);

  deleteGreeting = (id: string): Promise<void> =>
    this.settle(async (api) => {
      await api.deleteGreeting(id);
      await this.load();
    });

  chooseGreeting = (greet_id: string): Promise<void> =>
    this.settle(async (api) => {
      await api.setGreeting(greet_id);
      this.changeSetting({ greet_id });
      // A greeting of one's own only counts once it was reviewed; the service says which one is sent until then.
      void this.load();
    });

  toggleAutoGreeting = (): Promise<void> =>
    this.settle(async (api) => {
      const turnOn = !this.state.isAutoGreeting;
      await (turnOn ? api.openAutoGreeting() : api.closeAutoGreeting());
      this.changeSetting({ auto_greet: turnOn ? 1 : 0 });
    });

  addPhrase = this.adding(
    (text) => this.savePhrases(async (api) => (await api.addPhrase(text)).data),
    () => this.state.phrases,
  );
  editPhrase = (id: string, text: string): Promise<void> =>
    this.savePhrases(async (api) => (await api.updatePhrase(id, text)).data);

  deletePhrase = (id: string): Promise<void> =>
    this.settle(async (api) => {
      await api.deletePhrase(id);
      this.change({ phrases: this.state.phrases.filter((phrase) => phrase.id !== id) });
    });

  /** The new order is shown at once, and the service's own again when it did not take it. */
  reorderPhrases = async (oldIndex: number, newIndex: number): Promise<void> => {
    const moved = this.state.phrases[oldIndex];
    if (!moved) return;
    const phrases = this.state.phrases.filter((_, i) => i !== oldIndex);
    phrases.splice(Math.min(Math.max(newIndex, 0), phrases.length), 0, moved);
    this.change({ phrases });
    const current = this.begin('order');
    try {
      await imSettingsApiForStoredRole().sortPhrases(Object.fromEntries(phrases.map(({ id }, i) => [id ?? '', i + 1])));
    } catch (failure) {
      // A newer order is on its way and settles it.
      if (!current()) return;
      await this.load();
      throw failure;
    }
  };

  /** Adds a text once, also when the answer got lost. */
  private adding(add: (text: string) => Promise<void>, texts: () => readonly { content: string | null }[] | undefined) {
    return entrySaver({
      save: add,
      find: async (text) => {
        await this.load();
        // Without an id: the next text doesn't take its place.
        return texts()?.some(({ content }) => content === text) ? { id: null } : null;
      },
    });
  }

  private saveOwnGreetings(save: Save<GreetingItem>): Promise<void> {
    return this.settle(async (api) => {
      const own = (await save(api)) ?? [];
      this.change({ greetingGroups: [...this.state.greetingGroups.slice(0, -1), own] });
    });
  }

  private savePhrases(save: Save<CommonPhraseItem>): Promise<void> {
    return this.settle(async (api) => {
      const phrases = await save(api);
      if (phrases) this.change({ phrases });
    });
  }

  private changeSetting(changes: Partial<GreetSetting>): void {
    this.change({ setting: (this.state.setting ?? new GreetSetting()).with(changes) });
  }

  private async settle(run: (api: SettingsApi) => Promise<void>): Promise<void> {
    this.change({ busy: true });
    await run(imSettingsApiForStoredRole()).finally(() => this.change({ busy: false }));
  }

  private change(changes: Partial<ChatGreetingSettingsState>): void {
    this.updateState((state) => state.with(changes));
  }
}

type SettingsApi = ReturnType<typeof imSettingsApiForStoredRole>;
type Save<T> = (api: SettingsApi) => Promise<readonly T[] | null>;

export const chatGreetingSettingsProvider = pageHolder(
  (ref) => new ChatGreetingSettingsHolder(ref, new ChatGreetingSettingsState()),
  (holder) => holder.load(),
);
