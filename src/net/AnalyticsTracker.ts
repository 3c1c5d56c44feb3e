/*
 * Collects events in a stored queue and sends them in batches, either when enough are waiting or
 * when the interval comes round. A batch leaves the queue only after the collector has confirmed
 * it, so a failure of any kind means another try with a later flush. Nothing is tracked or sent
 * before start, which also restores what the last launch left behind.
 */
import { AppStorage } from '../platform/AppStorage.ts';
import { appVersion } from '../platform/device.ts';
import { asIntOrNull, asJsonMap, asStringOrEmpty, type JsonMap } from '../records/index.ts';
import { analyticsQueue, type TrackedEvent } from './analyticsQueue.ts';
import { resolveUrl } from './api.ts';
import { HttpClient } from './HttpClient.ts';
import { loginUserProvider } from './LoginUserNotifier.ts';

const APP_NAME = 'tvr-app';
/**
 * Both the queue length that triggers a send and the most that one request carries.
 */
const BATCH = 20;
const INTERVAL = 10_000;

const now = () => Math.floor(Date.now() / 1000);

/**
 * Twelve random bytes as 24 hex digits; the padding keeps a byte such as 7 at two digits, as 07.
 */
const makeId = () =>
  Array.from(crypto.getRandomValues(new Uint8Array(12)), (byte) => byte.toString(16).padStart(2, '0')).join('');

/** Needs no session: the collector knows the app by a token of its own. */
const client = new HttpClient({ connectTimeout: 10_000, receiveTimeout: 10_000 });

let enabled = false;
/**
 * Only one batch is under way at a time; a second would pick the same events, as they stay queued
 * meanwhile.
 */
let sending = false;

function anonymousId(): string {
  const known = AppStorage.getString('analytics:anonymous_id');
  if (known) return known;
  const id = makeId();
  void AppStorage.setString('analytics:anonymous_id', id);
  return id;
}

/** Without a new one the last is tried again: the collector decides. */
async function fetchToken(): Promise<string> {
  const known = AppStorage.getString('analytics:token');
  // Renews a minute early: a token that ends at 1000 is used up to 939 and replaced from 940 on.
  if (known && now() < AppStorage.getInt('analytics:token_expire') - 60) return known;
  const reply = await client.send({ method: 'GET', url: resolveUrl('v4/analytics/event/token') }).catch(() => null);
  const answer = asJsonMap(asJsonMap(reply?.data)?.data);
  const token = asStringOrEmpty(answer?.token);
  // The last token may itself be empty, and then send gives up without a request to the collector.
  if (token === '') return known;
  void AppStorage.setString('analytics:token', token);
  // Without a stated lifetime 300 seconds are assumed, which means about 240 of use.
  void AppStorage.setInt('analytics:token_expire', now() + (asIntOrNull(answer?.expires_in) ?? 300));
  return token;
}

/**
 * True only when the collector has confirmed the batch. All its events must belong to one person,
 * because the distinct id is taken from the first of them.
 */
async function send(batch: readonly TrackedEvent[]): Promise<boolean> {
  const token = await fetchToken();
  if (token === '') return false;
  const { data } = await client.send({
    method: 'POST',
    url: resolveUrl('v4/analytics/event/collect'),
    headers: { 'X-Tracking-Token': token },
    body: {
      events: batch.map(({ event, properties, ts }) => ({ event, properties, ts })),
      context: { device_type: 'android', os: 'android', app_version: await appVersion() },
      req_id: makeId(),
      sdk_type: 'web',
      sdk_version: '1.0.0',
      app_name: APP_NAME,
      anonymous_id: anonymousId(),
      distinct_id: batch[0]?.user || anonymousId(),
      client_ts: now(),
    },
  });
  const reply = asJsonMap(data);
  // Success alone is not enough: the reply must also carry a data object.
  return reply?.success === true && asJsonMap(reply.data) !== null;
}

/** Counts what people do. Events wait in the phone's storage until the collector has taken them. */
export const AnalyticsTracker = {
  start(): void {
    // A second call would set up another interval, so it does nothing.
    if (enabled) return;
    enabled = true;
    analyticsQueue.restore();
    setInterval(() => void AnalyticsTracker.flush(), INTERVAL);
  },

  track(event: string, properties: JsonMap = {}): void {
    if (!enabled || event === '') return;
    // The person is noted when the event happens, not when it is sent, so a later change of
    // account does not move it. Signed out, this is an empty string.
    const user = `${loginUserProvider.read().user?.id ?? ''}`;
    analyticsQueue.add({ event, properties: { ...properties }, ts: now(), user });
    if (analyticsQueue.events.length >= BATCH) void AnalyticsTracker.flush();
  },

  /** Sends one batch, which waits in the queue until it is taken: an app that is killed meanwhile loses nothing. */
  async flush(): Promise<void> {
    // A copy of the head of the queue; events that come during the send do not join this batch.
    const waiting = analyticsQueue.events.slice(0, BATCH);
    if (!enabled || sending || waiting.length === 0) return;
    sending = true;
    // Cuts the batch where the person changes: with the users 7, 7, 8 the end is 2 and the event
    // of 8 waits for a later flush. When all are the same the result is -1 and the whole slice
    // goes.
    const end = waiting.findIndex(({ user }) => user !== waiting[0]?.user);
    const batch = end < 0 ? waiting : waiting.slice(0, end);
    // A failure becomes false, so the flag below is reset in either case. The batch is removed
    // before that, or the next flush would send it again.
    if (await send(batch).catch(() => false)) analyticsQueue.remove(batch);
    sending = false;
  },
};
