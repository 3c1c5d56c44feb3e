/** What one running service remembers; tests each have their own. */
export type Db = Map<object, unknown>;

/**
 * Declares data that a room keeps: `const jobs = table(() => [{ id: 1, title: '护士' }])`,
 * read and changed as `jobs(db)`. The seed runs once for each service.
 */
export function table<T>(seed: (db: Db) => T): (db: Db) => T {
  const read = (db: Db): T => {
    if (!db.has(read)) db.set(read, seed(db));
    return db.get(read) as T;
  };
  return read;
}

/** For a new entry of a list whose ids begin after `before`. */
export const nextId = (entries: readonly { id?: number }[], before = 0): number =>
  Math.max(before, ...entries.map(({ id = 0 }) => id)) + 1;
