import { AppStorage } from '../platform/AppStorage.ts';
import { asIntOr, asJsonMap, asMapList, asStringOrEmpty, type JsonMap } from '../records/index.ts';

export interface TrackedEvent {
  event: string;
  properties: JsonMap;
  ts: number;
  /** Who did it; one batch holds the events of one person. */
  user: string;
}

const PIECE = 20;
/** While the collector can't be reached, the oldest events go: what the person keeps on the phone needs the room. */
const MOST_PIECES = 50;
const FIRST_KEY = 'analytics:queue_first';

let pieces: TrackedEvent[][] = [];
/** The number of the oldest piece. */
let first = 0;

const keyOf = (index: number) => `analytics:queue${first + index || ''}`;

const store = (index: number) => void AppStorage.setString(keyOf(index), JSON.stringify(pieces[index]));

function read(stored: string): TrackedEvent[] {
  try {
    return asMapList(JSON.parse(stored)).map(({ event, properties, ts, user }) => ({
      event: asStringOrEmpty(event),
      properties: asJsonMap(properties) ?? {},
      ts: asIntOr(ts),
      user: asStringOrEmpty(user),
    }));
  } catch {
    return [];
  }
}

function dropOldest(): void {
  const gone = keyOf(0);
  pieces.shift();
  first++;
  void AppStorage.remove(gone);
  if (pieces.length < 2) beginAgain();
  void AppStorage.setInt(FIRST_KEY, first);
}

/** A queue that fits into one piece stands in the first place. */
function beginAgain(): void {
  const last = keyOf(0);
  first = 0;
  if (pieces.length === 0) return;
  store(0);
  void AppStorage.remove(last);
}

/** What waits for the collector, the oldest first. It is stored in pieces: an event writes only the one that it joins. */
export const analyticsQueue = {
  restore(): void {
    pieces = [];
    first = AppStorage.getInt(FIRST_KEY);
    for (let stored: string; (stored = AppStorage.getString(keyOf(pieces.length))); ) pieces.push(read(stored));
  },

  get events(): readonly TrackedEvent[] {
    return pieces.flat();
  },

  add(event: TrackedEvent): void {
    const newest = pieces.at(-1);
    if (newest && newest.length < PIECE) newest.push(event);
    else pieces.push([event]);
    store(pieces.length - 1);
    if (pieces.length > MOST_PIECES) dropOldest();
  },

  /** The collector has these. */
  remove(taken: readonly TrackedEvent[]): void {
    const left = () => pieces[0]?.filter((event) => !taken.includes(event));
    while (left()?.length === 0) dropOldest();
    const rest = left();
    if (!rest || rest.length === pieces[0]?.length) return;
    pieces[0] = rest;
    store(0);
  },
};
