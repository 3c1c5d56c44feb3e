import { deepEqual } from '../records/index.ts';
import { isUnexplained, toApiError } from './errors.ts';

interface Steps<E, S, F> {
  /** Of an entry that is there already. */
  id?: number | null;
  /** Without an id it adds the entry, otherwise it changes the one that has it. */
  save: (entry: E, id: number | null) => Promise<S>;
  /** Looks whether the service has a new entry that says the same. */
  find: (sent: E) => Promise<F | null | undefined>;
}

/**
 * Saves one entry, as often as it takes. When the answer for a new one got lost, the service may have it all the same:
 * it is looked for at once and before the next try, and then changed in place of being added a second time.
 */
export function entrySaver<E, S, F extends { readonly id: number | null }>({ id = null, save, find }: Steps<E, S, F>) {
  let unanswered: E | null = null;
  let known = id;
  const done = <T>(saved: T): T => {
    unanswered = null;
    known = id;
    return saved;
  };
  return async (entry: E): Promise<S | F> => {
    const found = unanswered && (await find(unanswered));
    if (found && deepEqual(unanswered, entry)) return done(found);
    known = found?.id ?? known;
    unanswered = null;
    try {
      return done(await save(entry, known));
    } catch (failure) {
      if (known !== null || !isUnexplained(toApiError(failure))) throw failure;
      unanswered = entry;
      const stored = await find(entry).catch(() => null);
      if (!stored) throw failure;
      return done(stored);
    }
  };
}
