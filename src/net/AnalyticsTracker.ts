import { AppStorage } from '../platform/AppStorage.ts';
import { appVersion } from '../platform/device.ts';
import { asIntOr, asIntOrNull, asJsonMap, asMapList, asStringOrEmpty, type JsonMap } from '../records/index.ts';
import { resolveUrl } from './api.ts';
import { HttpClient } from './HttpClient.ts';
import { loginUserProvider } from './LoginUserNotifier.ts';

const APP_NAME = 'tvr-app';
const BATCH = 20;
/** While the collector can't be reached, the oldest events go: what the person keeps on the phone needs the room. */
const LONGEST_QUEUE = 1000;
const INTERVAL = 10_000;
const QUEUE_KEY = 'analytics:queue';

interface TrackedEvent {
  event: string;
  properties: JsonMap;
  ts: number;
  /** Who did it; one batch holds the events of one person. */
  user: string;
}

const now = () => Math.floor(Date.now() / 1000);

const makeId = () =>
  Array.from(crypto.getRandomValues(new Uint8Array(12)), (byte) => byte.toString(16).padStart(2, '0')).join('');

/** Needs no session: the collector knows the app by a token of its own. */
const client = new HttpClient({ connectTimeout: 10_000, receiveTimeout: 10_000 });

let enabled = false;
let sending: TrackedEvent[] = [];
let queue: TrackedEvent[] = [];

/** What is under way counts as waiting, so that nothing is lost when the app is killed, or sent twice. */
function store(): void {
  const all = [...sending, ...queue];
  void (all.length > 0 ? AppStorage.setString(QUEUE_KEY, JSON.stringify(all)) : AppStorage.remove(QUEUE_KEY));
}

function restore(): TrackedEvent[] {
  try {
    return asMapList(JSON.parse(AppStorage.getString(QUEUE_KEY) || '[]')).map((stored) => ({
      event: asStringOrEmpty(stored.event),
      properties: asJsonMap(stored.properties) ?? {},
      ts: asIntOr(stored.ts),
      user: asStringOrEmpty(stored.user),
    }));
  } catch {
    return [];
  }
}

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
  if (known && now() < AppStorage.getInt('analytics:token_expire') - 60) return known;
  const reply = await client.send({ method: 'GET', url: resolveUrl('v4/analytics/event/token') }).catch(() => null);
  const answer = asJsonMap(asJsonMap(reply?.data)?.data);
  const token = asStringOrEmpty(answer?.token);
  if (token === '') return known;
  void AppStorage.setString('analytics:token', token);
  void AppStorage.setInt('analytics:token_expire', now() + (asIntOrNull(answer?.expires_in) ?? 300));
  return token;
}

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
  return reply?.success === true && asJsonMap(reply.data) !== null;
}

/** Counts what people do. Events wait in the phone's storage until the collector has taken them. */
export const AnalyticsTracker = {
  start(): void {
    if (enabled) return;
    enabled = true;
    queue = restore();
    setInterval(() => void AnalyticsTracker.flush(), INTERVAL);
  },

  track(event: string, properties: JsonMap = {}): void {
    if (!enabled || event === '') return;
    const user = `${loginUserProvider.read().user?.id ?? ''}`;
    queue = [...queue, { event, properties: { ...properties }, ts: now(), user }].slice(-LONGEST_QUEUE);
    store();
    if (queue.length >= BATCH) void AnalyticsTracker.flush();
  },

  /** Sends one batch; one that fails waits for the next time. */
  async flush(): Promise<void> {
    const user = queue[0]?.user;
    if (!enabled || sending.length > 0 || user === undefined) return;
    const end = queue.findIndex((event, index) => index === BATCH || event.user !== user);
    sending = queue.splice(0, end < 0 ? queue.length : end);
    const sent = await send(sending).catch(() => false);
    if (!sent) queue = [...sending, ...queue];
    sending = [];
    store();
  },
};
