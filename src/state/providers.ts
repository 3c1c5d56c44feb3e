import { deepEqual, deepHash } from '../records/index.ts';
import { runAll, StateHolder } from './StateHolder.ts';

type Cancel = () => void;
type Select<S, T> = (state: S) => T;

/** Something that can be read and watched, whatever holder stands behind it. */
export interface Source<S> {
  read(): S;
  /** Calls back when the selected part is no longer equal to the last one. */
  watch<T = S>(onChange: (value: T) => void, select?: Select<S, T>): Cancel;
}

/** What a holder gets of its surroundings. */
export interface Ref {
  readonly alive: boolean;
  /** Runs when the holder is let go: cancel a request, a timer. */
  onDispose(run: Cancel): void;
  read<S>(provider: Source<S>): S;
  /** Ties the holder to its source: when the selected part changes, the holder is made anew. */
  watch<S, T = S>(provider: Source<S>, select?: Select<S, T>): T;
  /** Runs a callback for each change of the selected part; makes nothing anew. */
  listen<S, T = S>(provider: Source<S>, onChange: (value: T) => void, select?: Select<S, T>): void;
  /**
   * Keeps the holder, though nobody may watch it, until the returned function is called. Who comes back finds it as it
   * was, and starts it anew.
   */
  hold(): Cancel;
  /** The same for so many milliseconds. */
  holdFor(milliseconds: number): void;
}

interface Options {
  /** Stays for the run; otherwise the holder goes when nobody watches it any more. */
  kept?: boolean;
  /** Survives sign-out: what belongs to the phone and not to a person. */
  ofDevice?: boolean;
}

const identity = <S, T>(state: S) => state as unknown as T;
const personal = new Set<{ forget(): () => void }>();

/** Makes its holder at the first read and decides how long it lives. */
export class Provider<S, H extends StateHolder<S> = StateHolder<S>> implements Source<S> {
  private made: { holder: H; ref: HolderRef } | null = null;
  private making = false;
  /** What an invalidated holder held, for the one that takes its place. */
  private last: S | null = null;
  private readonly watchers = new Set<() => void>();
  /** Nobody watches the holder, which is held for those who come back. */
  private left = false;

  constructor(
    private readonly create: (ref: Ref, last: S | null) => H,
    private readonly start: (holder: H) => unknown = () => {},
    private readonly options: Options = {},
  ) {}

  /** The holder, for its operations. */
  get holder(): H {
    return this.made?.holder ?? this.make();
  }

  private make(): H {
    if (this.making) throw new Error('a provider needs itself while it is made');
    this.making = true;
    const ref = new HolderRef(this);
    let holder: H;
    try {
      holder = this.create(ref, this.last);
    } catch (error) {
      ref.dispose();
      throw error;
    } finally {
      this.making = false;
    }
    this.made = { holder, ref };
    this.last = null;
    holder.listen(() => this.notify());
    if (!this.options.ofDevice) personal.add(this);
    this.start(holder);
    this.releaseIfUnwatched();
    return holder;
  }

  read(): S {
    return this.holder.state;
  }

  watch<T = S>(onChange: (value: T) => void, select: Select<S, T> = identity): Cancel {
    let last = select(this.read());
    const watcher = () => {
      const next = select(this.read());
      const changed = select === identity ? next !== last : !deepEqual(next, last);
      last = next;
      if (changed) onChange(next);
    };
    this.watchers.add(watcher);
    if (this.left) {
      this.left = false;
      this.start(this.holder);
    }
    return () => {
      this.watchers.delete(watcher);
      this.releaseIfUnwatched();
    };
  }

  /** Throws the holder away; a watched one is made again at once. */
  invalidate(): void {
    if (!this.made) return;
    this.last = this.made.holder.state;
    this.release();
    this.notify();
  }

  /** Throws away the holder and what it held. Those who watch see the new one when the returned function is called. */
  forget(): () => void {
    this.last = null;
    this.release();
    return () => this.notify();
  }

  /** An unwatched page holder goes after the current step, so that a page that is just being drawn can still take it. */
  releaseIfUnwatched(): void {
    const { made } = this;
    if (this.options.kept || !made || this.watchers.size > 0) return;
    setTimeout(() => {
      if (this.made !== made || this.watchers.size > 0) return;
      this.left = made.ref.isHeld;
      if (this.left) return;
      this.release();
      personal.delete(this);
    });
  }

  private notify(): void {
    runAll([...this.watchers].map((watcher) => () => this.watchers.has(watcher) && watcher()));
  }

  private release(): void {
    const { made } = this;
    this.made = null;
    this.left = false;
    made?.ref.dispose();
  }
}

class HolderRef implements Ref {
  alive = true;
  private holds = 0;
  private readonly cancels: Cancel[] = [];

  constructor(private readonly owner: { invalidate(): void; releaseIfUnwatched(): void }) {}

  onDispose(run: Cancel) {
    if (this.alive) this.cancels.push(run);
    else run();
  }

  read<S>(provider: Source<S>) {
    return provider.read();
  }

  watch<S, T = S>(provider: Source<S>, select: Select<S, T> = identity): T {
    this.onDispose(provider.watch(() => this.alive && this.owner.invalidate(), select));
    return select(provider.read());
  }

  listen<S, T = S>(provider: Source<S>, onChange: (value: T) => void, select: Select<S, T> = identity) {
    this.onDispose(provider.watch(onChange, select));
  }

  get isHeld(): boolean {
    return this.holds > 0;
  }

  hold() {
    this.holds++;
    return () => {
      this.holds--;
      if (this.alive) this.owner.releaseIfUnwatched();
    };
  }

  holdFor(milliseconds: number) {
    const timer = setTimeout(this.hold(), milliseconds);
    this.onDispose(() => clearTimeout(timer));
  }

  dispose() {
    this.alive = false;
    for (const cancel of this.cancels.splice(0)) cancel();
  }
}

/** A holder for the whole run: session data, things many screens share. `start` begins its first load. */
export const keptHolder = <S, H extends StateHolder<S>>(
  create: (ref: Ref) => H & StateHolder<S>,
  start?: (holder: H) => unknown,
  options?: Pick<Options, 'ofDevice'>,
) => new Provider<S, H>(create, start, { ...options, kept: true });

/** A holder of one page: gone when nobody watches it, made and loaded afresh when the page opens again. */
export const pageHolder = <S, H extends StateHolder<S>>(
  create: (ref: Ref) => H & StateHolder<S>,
  start?: (holder: H) => unknown,
  options?: Pick<Options, 'ofDevice'>,
) => new Provider<S, H>(create, start, options);

/** One value that outlives its pages; replace it with `cell.holder.setState(value)`. */
export const valueCell = <T>(initial: T, options?: Pick<Options, 'ofDevice'>) =>
  keptHolder<T, StateHolder<T>>((ref) => new StateHolder(ref, initial), undefined, options);

/** A value worked out from other providers, anew when one of them changes; an equal result wakes nobody. */
export const derived = <T>(make: (ref: Ref) => T) =>
  new Provider<T>((ref, last) => {
    const value = make(ref);
    return new StateHolder(ref, deepEqual(value, last) ? (last as T) : value);
  });

export interface AsyncValue<T> {
  readonly loading: boolean;
  /** The data; during a reload or after a failed one still the last. */
  readonly data: T | null;
  readonly error: unknown;
}

/**
 * Runs once and serves every reader; runs again after `invalidate` and keeps the last data until the new is there.
 * With `kept: false` it goes with its last watcher.
 */
export const asyncValue = <T>(make: (ref: Ref) => Promise<T>, options?: Options) =>
  new Provider<AsyncValue<T>>(
    (ref, last) => {
      const data = last?.data ?? null;
      const holder = new StateHolder<AsyncValue<T>>(ref, { loading: true, data, error: null });
      const run = async () => make(ref);
      void run()
        .then(
          (loaded) => ({ loading: false, data: loaded, error: null }),
          (error: unknown) => ({ loading: false, data, error }),
        )
        .then((state) => holder.setState(state));
      return holder;
    },
    undefined,
    { kept: true, ...options },
  );

/** One provider for each argument; arguments are compared by value, records too, and null is one of its own. */
export function family<A, P extends { invalidate(): void }>(make: (argument: A) => P) {
  const members = new Map<number, { argument: A; provider: P }[]>();
  const of = (argument: A): P => {
    const hash = deepHash(argument);
    const alike = members.get(hash) ?? [];
    const known = alike.find((member) => deepEqual(member.argument, argument));
    if (known) return known.provider;
    const provider = make(argument);
    members.set(hash, [...alike, { argument, provider }]);
    return provider;
  };
  return Object.assign(of, {
    invalidate: () =>
      runAll(
        [...members.values()].flat().map(
          ({ provider }) =>
            () =>
              provider.invalidate(),
        ),
      ),
  });
}

/**
 * Another person uses the app from now on, or nobody: whatever was loaded or picked for the last one goes. `change`
 * says who it is, before anything that is watched is made and loaded anew; without `wakes` that waits for the next
 * page that reads it.
 */
export function dropPersonalState(change: () => void = () => {}, wakes = true): void {
  const wake = [...personal].map((provider) => provider.forget());
  runAll(wakes ? [change, ...wake] : [change]);
}
