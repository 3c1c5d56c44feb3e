/*
 * Runs the tracker against a real server and checks that events arrive once, in order, and under
 * the right person. Each open stands for a launch of the app: modules are loaded afresh, and only
 * what is passed in as storage survives from the launch before. The date and the intervals are
 * faked while timeouts stay real, so a test can move the sending clock and still wait for the
 * network.
 */
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { startServer } from '../../server/http/main.ts';
import { events } from '../../server/settings/data.ts';
import { storeOf } from '../../server/testing/appPhone.ts';

const COLLECT = 'POST /v4/analytics/event/collect';
const TOKEN = 'GET /v4/analytics/event/token';
const SECONDS = 1000;

let server: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  vi.spyOn(console, 'log').mockImplementation(() => {});
  server = await startServer();
});
afterAll(() => server.close());
beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date', 'setInterval', 'clearInterval'] });
});
// The server outlives the tests, so its requests, prepared answers and events are emptied after
// each one. The event list is shortened in place because the server holds that same array.
afterEach(() => {
  vi.useRealTimers();
  server.service.clear();
  events(server.service.db).length = 0;
});

/** The app, opened on a phone that holds this. What ran before on that phone has been killed. */
async function open(stored: Record<string, unknown> | Map<string, string> = {}) {
  // Stops the interval of the former launch; together with the module reset, nothing of it sends
  // on the new clock.
  vi.clearAllTimers();
  vi.resetModules();
  const { AppStorage } = await import('../platform/AppStorage.ts');
  const { useRelay } = await import('../platform/http.ts');
  const { AnalyticsTracker } = await import('./AnalyticsTracker.ts');
  const { loginUserProvider } = await import('./index.ts');
  const { LoginResult } = await import('../records/account.ts');
  useRelay(server.url);
  // Plain values go through storeOf, which puts them in the form the app stores. A map comes from
  // an earlier launch and already has that form, so its entries are copied as they are.
  const store = storeOf(stored instanceof Map ? {} : stored);
  if (stored instanceof Map) for (const [key, value] of stored) store.stored.set(key, value);
  await AppStorage.init(
    () => store,
    async () => null,
  );
  // Has to follow the storage's init, because starting restores the queue.
  AnalyticsTracker.start();
  return {
    stored: store.stored,
    track: (...ids: number[]) => {
      for (const id of ids) AnalyticsTracker.track('click_job', { job_id: id });
    },
    flush: () => AnalyticsTracker.flush(),
    signIn: (id: number) => void loginUserProvider.holder.saveLogin(new LoginResult({ id, jwt_token: 'j' })),
  };
}

const upTo = (count: number) => Array.from({ length: count }, (_, i) => i + 1);
/**
 * The job ids the collector has kept, which serve as the names of the events in these tests.
 */
const taken = () => events(server.service.db).map(({ properties }) => properties.job_id);
const sent = (route: string) => server.service.requests.filter(({ method, path }) => `${method} ${path}` === route);
const allTaken = (ids: number[]) => vi.waitFor(() => expect(taken()).toEqual(ids));
/**
 * The queue is JSON text that is stored as a JSON string, hence the two parses. A missing key
 * reads as an empty queue.
 */
const waiting = (stored: Map<string, string>) =>
  JSON.parse(JSON.parse(stored.get('app.analytics:queue') ?? '"[]"')).map(
    ({ properties }: { properties: { job_id: number } }) => properties.job_id,
  );

// Reaching 20 sends at once. The 21st event comes while that batch is under way and is then alone,
// so only the interval of 10 seconds sends it.
test('the twentieth event sends twenty; the next waits for the clock', async () => {
  const app = await open();
  app.track(...upTo(21));
  await allTaken(upTo(20));
  await vi.waitFor(() => expect(waiting(app.stored)).toEqual([21]));
  vi.advanceTimersByTime(10 * SECONDS);
  await allTaken(upTo(21));
  await vi.waitFor(() => expect(app.stored.has('app.analytics:queue')).toBe(false));

  const bodies = sent(COLLECT).map(({ body }) => body);
  // Before anyone signs in, the distinct id is the anonymous one. The time may be off by less than
  // 50 seconds.
  expect(bodies[0]).toMatchObject({
    context: { device_type: 'android', os: 'android', app_version: expect.stringMatching(/^\d/) },
    app_name: 'tvr-app',
    distinct_id: bodies[0]?.anonymous_id,
    client_ts: expect.closeTo(Date.now() / 1000, -2),
  });
  expect(sent(COLLECT)[0]?.headers).not.toHaveProperty('jwt-token');
  // Two batches give two request ids, and with the anonymous id that makes three different values.
  const ids = [bodies[0]?.anonymous_id, ...bodies.map(({ req_id }) => req_id)];
  expect(new Set(ids).size).toBe(3);
  for (const id of ids) expect(id).toMatch(/^[\da-f]{24}$/);
});

// Even a success without data does not count as taken, so the events stay queued.
test.each([
  ['refuses', { body: { success: false } }],
  ['takes them without a word', { body: { success: true } }],
  ['is broken', { httpStatus: 500 }],
  ['is out of reach', { drop: true }],
])('a collector that %s gets the same events again, in their order', async (_, answer) => {
  const app = await open();
  server.service.answerNext(COLLECT, answer);
  app.track(1, 2);
  // This batch is fixed as 1 and 2 when flush is called, so 3 joins the queue behind them while it
  // is sent.
  const first = app.flush();
  app.track(3);
  expect(waiting(app.stored)).toEqual([1, 2, 3]);
  await first;
  expect(taken()).toEqual([]);
  await app.flush();
  expect(taken()).toEqual([1, 2, 3]);
});

test('an app that is killed while it sends loses nothing, and what was taken is not sent again', async () => {
  const app = await open();
  app.track(1, 2);
  await app.flush();
  // The answer is held for 100 ms and then dropped, which leaves a send under way when the app is
  // killed.
  server.service.answerNext(COLLECT, { drop: true, delay: 100 });
  app.track(3, 4);
  void app.flush();
  app.track(5);
  await vi.waitFor(() => expect(sent(COLLECT)).toHaveLength(2));

  // The storage is copied, so the old launch can't write into that of the new one.
  const again = await open(new Map(app.stored));
  again.track(6);
  vi.advanceTimersByTime(10 * SECONDS);
  await allTaken([1, 2, 3, 4, 5, 6]);
  await vi.waitFor(() => expect(again.stored.has('app.analytics:queue')).toBe(false));
  await (await open(new Map(again.stored))).flush();
  expect(taken()).toEqual([1, 2, 3, 4, 5, 6]);
  // The anonymous id was stored too and stays the same across launches.
  expect(new Set(sent(COLLECT).map(({ body }) => body.anonymous_id)).size).toBe(1);
});

// Something other than a list, or a list that was cut off, counts as empty. In a readable list
// only the unusable entry is skipped, so 8 survives next to 7.
test.each([
  ['{"no":"list"}', []],
  ['[{"event":"click_job","prop', []],
  ['[7,{"event":"click_job","properties":{"job_id":8},"ts":1767139200}]', [8]],
])('a stored queue %s', async (queue, ids) => {
  const app = await open({ 'analytics:queue': queue });
  app.track(9);
  await app.flush();
  expect(taken()).toEqual([...ids, 9]);
});

test('with a collector that is away for weeks an event writes no more than before, and the oldest go', async () => {
  const app = await open();
  server.service.answerAlways(COLLECT, { httpStatus: 500 });
  app.track(...upTo(1200));
  // Comparing the storage before and after one more event shows what that event alone wrote, which
  // must stay small however long the queue is.
  const before = new Map(app.stored);
  app.track(1201);
  const written = [...app.stored].filter(([key, value]) => value !== before.get(key)).map(([, value]) => value);
  expect(written.join().length).toBeLessThan(3000);

  await vi.waitFor(() => expect(sent(COLLECT)).toHaveLength(1));
  server.service.clear();
  const again = await open(new Map(app.stored));
  // 981 events in batches of 20 take 50 rounds, so 60 are enough to empty the queue.
  for (let i = 0; i < 60; i++) await again.flush();
  // Of 1201 events the oldest 220 were given up.
  expect(taken()).toEqual(upTo(1201).slice(-981));
  expect([...again.stored.keys()].filter((key) => /queue\d*$/.test(key))).toEqual([]);
});

test('each event counts for who did it', async () => {
  const app = await open();
  app.track(1);
  app.signIn(7);
  app.track(2, 3);
  app.signIn(8);
  app.track(4);
  // A batch ends where the person changes, so four events of three people take three rounds
  // although they would fit into one.
  for (let i = 0; i < 3; i++) await app.flush();
  const counted = sent(COLLECT).map(({ body }) => [body.distinct_id, body.events.length]);
  expect(counted).toEqual([
    [sent(COLLECT)[0]?.body.anonymous_id, 1],
    ['7', 2],
    ['8', 1],
  ]);
});

// With 61 seconds left the stored token still serves; with 50 it is inside the last minute and a
// new one is fetched. The faked date stands still, so the limit can be tested to the second.
test('a tracking token serves until a minute before its end', async () => {
  const now = Math.floor(Date.now() / 1000);
  const asked = async (expiresIn: number) => {
    const token = { 'analytics:token': 'old', 'analytics:token_expire': now + expiresIn };
    const app = await open(token);
    app.track(1);
    await app.flush();
    return sent(TOKEN).length;
  };
  expect(await asked(61)).toBe(0);
  server.service.answerNext(TOKEN, { data: { token: 'new' } });
  expect(await asked(50)).toBe(1);
  expect(sent(COLLECT).map(({ headers }) => headers['x-tracking-token'])).toEqual(['old', 'new']);
});
