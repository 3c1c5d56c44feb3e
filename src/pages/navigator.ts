import type { ComponentChildren } from 'preact';
import { deepEqual } from '../records/index.ts';

export type Transition = 'default' | 'slideUp' | 'fade' | 'none';

/** What the route table answers for a location: its page, and the pages that lie below it. */
export interface RouteMatch {
  location: string;
  view: ComponentChildren;
  transition: Transition;
  extra?: unknown;
}

export interface Router {
  /** The pages of a location, the topmost last; null when the navigation is refused. */
  match(location: string, extra: unknown): RouteMatch[] | null;
  locationOf(name: string): string;
}

/** One page, sheet or dialog on the stack. Whoever opened it holds it, and closes just this one. */
export interface Entry {
  readonly id: number;
  readonly view: ComponentChildren;
  readonly transition: Transition;
  /** A sheet or dialog: what lies below stays in sight. */
  readonly layer: boolean;
  readonly location: string | null;
  readonly extra: unknown;
  /** It was in sight: what an address laid below its page is drawn when the way back leads there. */
  seen: boolean;
  /** The opening movement is over, so a page covers what lies below. */
  settled: boolean;
  leaving: boolean;
  /** How many wait for their work to end before it takes touches and typing again. */
  held: number;
  /** Leaves without a movement of its own: others come to lie over it. */
  replaced: boolean;
  /** Asked before the system's back key closes it. */
  readonly backGuards: (() => boolean)[];
  readonly onShownAgain: Set<() => void>;
  readonly resolve: (result: unknown) => void;
}

interface OpenOptions {
  transition?: Transition;
  layer?: boolean;
  location?: string | null;
  extra?: unknown;
}

export const MOVEMENT = 300;
/** When a view that isn't drawn can't say that a movement has ended. */
const LONGEST_MOVEMENT = 1000;
/** Sheets and dialogs move inside their entry, so nobody tells when that ends. */
function restLater(entry: Entry): void {
  const { leaving, layer, transition } = entry;
  // One that was closed soon after it had opened has begun another movement.
  const rest = () => entry.leaving === leaving && navigator.rest(entry);
  setTimeout(rest, layer ? MOVEMENT : transition === 'none' ? 0 : LONGEST_MOVEMENT);
}

let nextId = 1;
let entries: readonly Entry[] = [];
let router: Router = { match: () => null, locationOf: (name) => name };
const watchers = new Set<() => void>();

const publish = (next: readonly Entry[]) => {
  entries = next;
  for (const entry of inFront()) entry.seen = true;
  for (const watcher of [...watchers]) watcher();
};

const standing = () => entries.filter((entry) => !entry.leaving);

/** The page in sight, and the sheets and dialogs over it. */
function inFront(): readonly Entry[] {
  const all = standing();
  return all.slice(
    Math.max(
      0,
      all.findLastIndex((entry) => !entry.layer),
    ),
  );
}

/** Takes entries off the stack, and tells what comes into sight again by that. */
function take(gone: readonly Entry[], added: readonly Entry[] = []): void {
  const [page] = inFront();
  for (const entry of gone) {
    entry.leaving = true;
    entry.replaced = added.length > 0;
    entry.resolve(null);
  }
  publish([...entries, ...added]);
  const shown = inFront();
  if (shown[0] === page) return;
  for (const entry of shown) for (const run of [...entry.onShownAgain]) run();
}

function makeEntry(view: ComponentChildren, options: OpenOptions): { entry: Entry; result: Promise<unknown> } {
  let resolve: (result: unknown) => void = () => {};
  const result = new Promise<unknown>((done) => {
    resolve = done;
  });
  const entry: Entry = {
    id: nextId++,
    view,
    transition: 'default',
    layer: false,
    location: null,
    extra: undefined,
    seen: false,
    settled: false,
    leaving: false,
    held: 0,
    replaced: false,
    backGuards: [],
    onShownAgain: new Set(),
    resolve,
    ...options,
  };
  restLater(entry);
  return { entry, result };
}

/** The one stack of pages, sheets and dialogs. */
export const navigator = {
  get entries() {
    return entries;
  },
  get top(): Entry | undefined {
    return standing().at(-1);
  },
  /** The address that is shown, and what its page was given; pages without an address leave it as it is. */
  get address(): { location: string; extra: unknown } {
    const { location, extra } = standing().findLast((entry) => entry.location) ?? {};
    return { location: location ?? '/', extra };
  },
  get location(): string {
    return navigator.address.location;
  },
  isInSight: (entry: Entry): boolean => inFront().includes(entry),
  watch(run: () => void): () => void {
    watchers.add(run);
    return () => watchers.delete(run);
  },
  useRouter(next: Router): void {
    router = next;
  },

  open<T>(view: ComponentChildren, options: OpenOptions = {}): { entry: Entry; result: Promise<T | null> } {
    const { entry, result } = makeEntry(view, options);
    publish([...entries, entry]);
    return { entry, result: result as Promise<T | null> };
  },

  /** Closes this one, wherever it lies; one that is gone already stays gone. The last page gives way to the start. */
  close(entry: Entry, result: unknown = null): void {
    if (entry.leaving || !entries.includes(entry)) return;
    entry.resolve(result);
    const isLastPage = !entry.layer && standing().every((other) => other === entry || other.layer);
    if (isLastPage) goToLocation('/');
    else take([entry]);
    restLater(entry);
  },

  /** It can be left but not changed until the returned function is called. */
  hold(entry: Entry): () => void {
    const change = (by: 1 | -1) => {
      entry.held += by;
      publish([...entries]);
    };
    change(1);
    let isHeld = true;
    return () => {
      if (!isHeld) return;
      isHeld = false;
      change(-1);
    };
  },

  /** Its movement has ended: a closed one is gone, an opened page covers what lies below. */
  rest(entry: Entry): void {
    const place = entries.indexOf(entry);
    if (place < 0 || (entry.settled && !entry.leaving)) return;
    entry.settled = true;
    const isGone = (one: Entry, i: number) => one.leaving && (one === entry || (i < place && !entry.layer));
    publish(entries.filter((one, i) => !isGone(one, i)));
  },

  /** Puts other pages in the place of the whole stack; a page that is asked for again stays as it is. */
  replaceAll(matches: readonly RouteMatch[]): void {
    const old = standing();
    const changed = matches.findIndex(
      ({ location, extra }, i) => old[i]?.location !== location || !deepEqual(old[i].extra, extra),
    );
    const same = changed < 0 ? matches.length : changed;
    const gone = old.slice(same);
    take(
      gone,
      matches.slice(same).map((match) => makeEntry(match.view, match).entry),
    );
    setTimeout(() => gone.forEach(navigator.rest), LONGEST_MOVEMENT);
  },

  /** The phone's back key and the browser's back button. False when there is nothing left to close. */
  back(): boolean {
    const { top } = navigator;
    if (!top) return false;
    if (top.backGuards.some((mayClose) => !mayClose())) return true;
    if (standing().length < 2) return false;
    navigator.close(top);
    return true;
  },
};

export function goToLocation(location: string, extra?: unknown): void {
  const matches = router.match(location, extra);
  if (matches) navigator.replaceAll(matches);
}

/** Opens a location's page on top; the promise brings what the page closes with. */
export function pushLocation<T = unknown>(location: string, extra?: unknown): Promise<T | null> {
  console.log(`pushing ${location}`);
  const match = router.match(location, extra)?.at(-1);
  return match ? navigator.open<T>(match.view, match).result : Promise.resolve(null);
}

export const goToNamedRoute = (name: string, extra?: unknown) => goToLocation(router.locationOf(name), extra);

export const pushNamedRoute = <T = unknown>(name: string, extra?: unknown) =>
  pushLocation<T>(router.locationOf(name), extra);

/** Opens a page that has no location of its own, or that needs arguments no location carries. */
export const pushPage = <T = unknown>(view: ComponentChildren): Promise<T | null> => navigator.open<T>(view).result;

/** For editors and pickers that bring a value back. */
export const pushSlideUpRoute = <T = unknown>(view: ComponentChildren): Promise<T | null> =>
  navigator.open<T>(view, { transition: 'slideUp' }).result;

export const canPopPage = (): boolean => standing().length > 1;

/** Closes whatever lies on top, a dialog or sheet before its page. */
export function popPage(result?: unknown): void {
  const { top } = navigator;
  if (!top || !canPopPage()) throw new Error('There is nothing to pop');
  navigator.close(top, result);
}
