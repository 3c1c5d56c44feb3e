import { setTimeout as realPause } from 'node:timers/promises';
import { afterAll, afterEach, beforeAll, expect, vi } from 'vitest';
import { loginUserProvider } from '../../src/net/index.ts';
import { AppStorage, closeStorage, type Store } from '../../src/platform/AppStorage.ts';
import { useRelay } from '../../src/platform/http.ts';
import { newKey, sealerOf } from '../../src/platform/secrets.ts';
import { dropPersonalState, PageStatus } from '../../src/state/index.ts';
import { startServer } from '../http/main.ts';
import { type SeededRole, seedSession } from '../people/sessions.ts';

/** The engine's storage, as a phone finds it at its start. */
export function storeOf(values: Record<string, unknown> = {}): Store & { stored: Map<string, string> } {
  const stored = new Map(Object.entries(values).map(([key, value]) => [`app.${key}`, JSON.stringify(value)]));
  return {
    stored,
    get length() {
      return stored.size;
    },
    key: (index) => [...stored.keys()][index] ?? null,
    getItem: (key) => stored.get(key) ?? null,
    setItem: (key, value) => void stored.set(key, value),
    removeItem: (key) => void stored.delete(key),
  };
}

interface Page {
  read(): object;
  watch(onChange: () => void): () => void;
}

/**
 * Runs the app's own rules in Node: its HTTP client, storage and holders, against a service with data of its own.
 * `await phone.start({ role: 'candidate' })` is the app freshly opened by that person.
 */
export function useAppPhone() {
  let server: Awaited<ReturnType<typeof startServer>>;
  const logs: string[] = [];
  const openPages: (() => void)[] = [];
  beforeAll(async () => {
    vi.spyOn(console, 'log').mockImplementation((...line) => void logs.push(line.join(' ')));
    server = await startServer();
    useRelay(server.url);
  });
  afterEach(() => {
    for (const close of openPages.splice(0)) close();
    server.service.clear();
    logs.length = 0;
  });
  afterAll(() => server.close());

  return {
    /** What the app has written to the console in this test. */
    logs,
    get service() {
      return server.service;
    },
    async start({ role, ...values }: { role?: SeededRole } & Record<string, unknown> = {}) {
      closeStorage();
      const store = storeOf({ ...(role && seedSession(server.service, role)), ...values });
      const sealer = sealerOf(await newKey());
      await AppStorage.init(
        () => store,
        async () => sealer,
      );
      dropPersonalState(() => loginUserProvider.invalidate());
      return store;
    },
    /** As a page that is open until the test ends, when its first load is over. */
    async open<P extends Page>(provider: P): Promise<P> {
      openPages.push(provider.watch(() => {}));
      await vi.waitFor(() => expect(provider.read()).not.toMatchObject({ status: PageStatus.busyState }));
      return provider;
    },
    /** The requests for this path, or for all that end like it. */
    sent: (path: string) => server.service.requests.filter((request) => request.path.endsWith(path)),
  };
}

/**
 * With `setTimeout` faked: the pauses between two questions to the service pass quickly, its answers take the time that
 * they take.
 */
export async function soon<T>(work: Promise<T>): Promise<T> {
  let isOver = false;
  const ended = work.finally(() => {
    isOver = true;
  });
  while (!isOver) {
    await vi.advanceTimersByTimeAsync(200);
    await realPause(2);
  }
  return ended;
}
