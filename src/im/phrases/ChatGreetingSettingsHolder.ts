import { apiError, toApiError } from '../../net/index.ts';
import { bool, list, record } from '../../records/index.ts';
import { PageStatus, pageHolder, pageStatus, StateHolder } from '../../state/index.ts';
import { imSettingsApiForStoredRole } from './ImSettingsApi.ts';
import { CommonPhraseItem, GreetingItem, GreetSetting } from './records.ts';

export class ChatGreetingSettingsState extends record('ChatGreetingSettingsState', {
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

/** The prepared texts of a person's chats. Every change answers whether it was made. */
export class ChatGreetingSettingsHolder extends StateHolder<ChatGreetingSettingsState> {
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

  addGreeting = (text: string): Promise<boolean> =>
    this.saveOwnGreetings(text, async (api) => (await api.addGreeting(text)).data);
  editGreeting = (id: string, text: string): Promise<boolean> =>
    this.saveOwnGreetings(text, async (api) => (await api.updateGreeting(id, text)).data);

  deleteGreeting = (id: string): Promise<boolean> =>
    this.settle(async (api) => {
      await api.deleteGreeting(id);
      await this.load();
    });

  chooseGreeting = (greet_id: string): Promise<boolean> =>
    this.settle(async (api) => {
      await api.setGreeting(greet_id);
      this.changeSetting({ greet_id });
      // A greeting of one's own only counts once it was reviewed; the service says which one is sent until then.
      void this.load();
    });

  toggleAutoGreeting = (): Promise<boolean> =>
    this.settle(async (api) => {
      const turnOn = !this.state.isAutoGreeting;
      await (turnOn ? api.openAutoGreeting() : api.closeAutoGreeting());
      this.changeSetting({ auto_greet: turnOn ? 1 : 0 });
    });

  addPhrase = (text: string): Promise<boolean> =>
    this.savePhrases(text, async (api) => (await api.addPhrase(text)).data);
  editPhrase = (id: string, text: string): Promise<boolean> =>
    this.savePhrases(text, async (api) => (await api.updatePhrase(id, text)).data);

  deletePhrase = (id: string): Promise<boolean> =>
    this.settle(async (api) => {
      await api.deletePhrase(id);
      this.change({ phrases: this.state.phrases.filter((phrase) => phrase.id !== id) });
    });

  /** The new order is shown at once. */
  reorderPhrases = async (oldIndex: number, newIndex: number): Promise<boolean> => {
    const moved = this.state.phrases[oldIndex];
    if (!moved) return false;
    const phrases = this.state.phrases.filter((_, i) => i !== oldIndex);
    phrases.splice(Math.min(Math.max(newIndex, 0), phrases.length), 0, moved);
    this.change({ phrases });
    const current = this.begin('order');
    try {
      await imSettingsApiForStoredRole().sortPhrases(Object.fromEntries(phrases.map(({ id }, i) => [id ?? '', i + 1])));
      return true;
    } catch {
      // A newer order is on its way and settles it.
      if (current()) await this.load();
      return false;
    }
  };

  private saveOwnGreetings(text: string, save: Save<GreetingItem>): Promise<boolean> {
    return this.saveText(text, save, (own) =>
      this.change({ greetingGroups: [...this.state.greetingGroups.slice(0, -1), own ?? []] }),
    );
  }

  private savePhrases(text: string, save: Save<CommonPhraseItem>): Promise<boolean> {
    return this.saveText(text, save, (phrases) => phrases && this.change({ phrases }));
  }

  private async saveText<T>(text: string, save: Save<T>, take: (saved: readonly T[] | null) => void): Promise<boolean> {
    return text.trim() !== '' && this.settle(async (api) => take(await save(api)));
  }

  private changeSetting(changes: Partial<GreetSetting>): void {
    this.change({ setting: (this.state.setting ?? new GreetSetting()).with(changes) });
  }

  private async settle(run: (api: SettingsApi) => Promise<void>): Promise<boolean> {
    this.change({ busy: true });
    try {
      await run(imSettingsApiForStoredRole());
      return true;
    } catch {
      return false;
    } finally {
      this.change({ busy: false });
    }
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
