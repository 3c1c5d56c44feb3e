import { deviceSealer, isSealed, type Sealer } from './secrets.ts';

type Value = string | number | boolean | string[];

/** The part of the engine's storage that is used; tests pass a plain map in its form. */
export interface Store {
  readonly length: number;
  key(index: number): string | null;
  getItem(key: string): string | null;
  setItem(key: string, value: string): void;
  removeItem(key: string): void;
}

const PREFIX = 'app.';
const SESSION = ['jwtToken', 'token', 'loginUser'];
const SECRETS = new Set([...SESSION, 'drafts']);

let store: Store | null = null;
let sealer: Sealer | null = null;
let opening: Promise<void> | null = null;
const values = new Map<string, Value>();
const writes = new Map<string, number>();

async function open(engineStore: () => Store, makeSealer: () => Promise<Sealer | null>): Promise<void> {
  const from = engineStore();
  const unreadable = (key: string, error: unknown) =>
    console.log(`[storage] "${key}" can't be read: ${(error as Error).name}`);
  const sealed: [string, string][] = [];
  for (let i = 0; i < from.length; i++) {
    const name = from.key(i);
    if (!name?.startsWith(PREFIX)) continue;
    const key = name.slice(PREFIX.length);
    try {
      const value = JSON.parse(from.getItem(name) ?? '') as Value;
      if (SECRETS.has(key) && isSealed(value)) sealed.push([key, value]);
      else values.set(key, value);
    } catch (error) {
      unreadable(key, error);
    }
  }
  const seal = await makeSealer();
  const unseal = async ([key, value]: [string, string]) => values.set(key, await (seal as Sealer).open(value));
  await Promise.all(sealed.map((secret) => unseal(secret).catch((error) => unreadable(secret[0], error))));
  store = from;
  sealer = seal;
  for (const key of SECRETS) {
    const value = values.get(key);
    if (value !== undefined && !isSealed(JSON.parse(from.getItem(PREFIX + key) ?? '""'))) void write(key, value);
  }
}

async function write(key: string, value: Value): Promise<boolean> {
  const turn = (writes.get(key) ?? 0) + 1;
  writes.set(key, turn);
  values.set(key, value);
  try {
    if (!SECRETS.has(key)) {
      store?.setItem(PREFIX + key, JSON.stringify(value));
      return true;
    }
    const sealed = await sealer?.seal(String(value)).catch(() => undefined);
    // A later write or a removal may have overtaken the sealing.
    if (writes.get(key) !== turn) return true;
    // The last person's secret must not come back at the next start when this one can't be kept.
    if (sealed) store?.setItem(PREFIX + key, JSON.stringify(sealed));
    else store?.removeItem(PREFIX + key);
    return sealed !== undefined;
  } catch {
    // The storage is full. The next start must not find one person's name beside another's tokens.
    if (SESSION.includes(key)) store?.removeItem(PREFIX + key);
    return false;
  }
}

const set = (key: string, value: Value) => (store ? write(key, value) : undefined);

/** What is damaged, or of another type than it should be, counts as absent. */
function get<T extends Value>(key: string, fallback: T): T {
  const value = values.get(key);
  const fits = Array.isArray(fallback)
    ? Array.isArray(value) && value.every((entry) => typeof entry === 'string')
    : typeof value === typeof fallback;
  return fits ? (value as T) : fallback;
}

/**
 * The phone's settings and session. Opened once at the start; reads are immediate. Settings are there as soon as that
 * has begun, the session's secrets, which are stored sealed, once it has ended; until then writes are dropped.
 */
export const AppStorage = {
  init(engineStore: () => Store = () => localStorage, makeSealer = deviceSealer): Promise<void> {
    opening ??= open(engineStore, makeSealer).catch((error) => {
      opening = null;
      throw error;
    });
    return opening;
  },

  getString: (key: string) => get<string>(key, ''),
  getInt: (key: string) => get<number>(key, 0),
  getBool: (key: string, defaultValue = false) => get<boolean>(key, defaultValue),
  getStringList: (key: string) => [...get<string[]>(key, [])],

  setString: (key: string, value: string) => set(key, value),
  setInt: (key: string, value: number) => set(key, value),
  setBool: (key: string, value: boolean) => set(key, value),
  setStringList: (key: string, value: string[]) => set(key, [...value]),

  remove(key: string): Promise<boolean> | undefined {
    if (!store) return undefined;
    writes.set(key, (writes.get(key) ?? 0) + 1);
    values.delete(key);
    try {
      store.removeItem(PREFIX + key);
      return Promise.resolve(true);
    } catch {
      return Promise.resolve(false);
    }
  },
};

/** Forgets the open store, as if the app had ended: for tests that start it again. */
export function closeStorage(): void {
  store = null;
  sealer = null;
  opening = null;
  values.clear();
  writes.clear();
}
