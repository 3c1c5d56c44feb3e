import { held, record } from '../records/index.ts';
import { pageHolder } from '../state/index.ts';
import { entrySaver, isStoredAs } from './entrySaver.ts';
import { LoadedHolder, loading } from './LoadedHolder.ts';

interface Entry {
  readonly id: number | null;
  with(changes: object): this;
}

/** What the service answers to a change: the whole list, the entry, or only that it is done. */
interface Answer<E> {
  readonly data: readonly E[] | E | boolean | null;
}

interface Calls<E, C> {
  list(): Promise<readonly E[] | null | undefined>;
  add(content: C): Promise<Answer<E>>;
  update(id: number, content: C): Promise<Answer<E>>;
  remove(id: number): Promise<Answer<E>>;
  /** What becomes of the others when an entry gets this content. */
  others?(other: E, content: C): E;
}

/** A list that is loaded whole and changed one entry at a time, for all pages that show it. What wasn't done is thrown. */
export function entryList<E extends Entry, C extends object>(calls: Calls<E, C>) {
  const { list, add, update, remove, others = (other) => other } = calls;

  class EntryListState extends record('EntryListState', { items: held<readonly E[]>([]), ...loading }) {}

  class EntryListHolder extends LoadedHolder<EntryListState> {
    protected async fetch() {
      return { items: (await list()) ?? [] };
    }

    /** Changes the entry with this id. Without one it adds an entry, once, however often that takes. */
    saver = (id: number | null) => {
      const adds = entrySaver({
        save: (content: C, added) => (added === null ? add(content) : update(added, content)),
        alike: async (content, isSent) => (await this.known(isSent)).items.filter(isStoredAs(content)),
      });
      const send = async (content: C): Promise<Answer<E>> => {
        const saved = id === null ? await adds(content) : await update(id, content);
        return 'data' in saved ? saved : { data: saved };
      };
      return (content: C): Promise<E | undefined> =>
        this.changeItems(
          () => send(content),
          (items, entry = items.find((one) => one.id === id)?.with(content)) => {
            if (!entry) return undefined;
            const isIt = (one: E) => one.id === entry.id;
            const changed = items.map((one) => (isIt(one) ? entry : others(one, content)));
            return items.some(isIt) ? changed : [...changed, entry];
          },
        );
    };

    /** One that is gone already is what was asked for. */
    remove = async (id: number): Promise<void> => {
      if (this.mayStay && !this.state.items.some((one) => one.id === id)) return;
      await this.changeItems(
        () => remove(id),
        (items) => items.filter((one) => one.id !== id),
      );
    };

    /** Brings the entry, when the service answers with it. */
    private async changeItems(
      send: () => Promise<Answer<E>>,
      made: (items: readonly E[], entry?: E) => readonly E[] | undefined,
    ): Promise<E | undefined> {
      const entryIn = (data: unknown) => (data instanceof Object && 'id' in data ? (data as E) : undefined);
      const answer = await this.changeState(send, (state, answered) => {
        const data = answered?.data;
        const items = Array.isArray(data) ? data : made(state.items, entryIn(data));
        return items && state.with({ items });
      });
      return entryIn(answer?.data);
    }
  }
  return pageHolder(
    (ref) => new EntryListHolder(ref, new EntryListState()),
    (holder) => holder.load(),
  );
}
