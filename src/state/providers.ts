import { deepEqual } from '../records/index.ts';
import { StateHolder } from './StateHolder.ts';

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
  invalidate(target: Invalidatable): void;
  /** Keeps an unwatched holder for this long after its making. */
  holdFor(milliseconds: number): void;
}

interface Invalidatable {
  invalidate(): void;
}

interface Options {
  /** Stays for the run; otherwise the holder goes when nobody watches it any more. */
  kept?: boolean;
  /** Survives sign-out: what belongs to the phone and not to a person. */
  ofDevice?: boolean;
}

const identity = <S, T>(state: S) => state as unknown as T;
const personal = new Set<Invalidatable>();

/** Makes its holder at the first read and decides how long it lives. */
export class Provider<S, H extends StateHolder<S> = StateHolder<S>> implements Source<S> {
  private made: { holder: H; ref: HolderRef } | null = null;
  private readonly watchers = new Set<() => void>();
  private cancelHolder: Cancel = () => {};
  private creating = false;

  constructor(
    private readonly create: (ref: Ref) => H,
    private readonly start: (holder: H) => unknown = () => {},
    private readonly options: Options = {},
  ) {}

  /** The holder, for its operations. */
  get holder(): H {
    if (this.made) return this.made.holder;
    if (this.creating) throw new Error('a provider needs itself while it is made');
    this.creating = true;
    try {
      const ref = new HolderRef(this);
      const holder = this.create(ref);
      this.made = { holder, ref };
      this.cancelHolder = holder.listen(() => this.notify());
      if (!this.options.ofDevice) personal.add(this);
      this.start(holder);
      this.releaseIfUnwatched();
      return holder;
    } finally {
      this.creating = false;
    }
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
    return () => {
      this.watchers.delete(watcher);
      this.releaseIfUnwatched();
    };
  }

  /** Throws the holder away; a watched one is made again at once. */
  invalidate(): void {
    if (!this.made) return;
    this.release();
    if (this.watchers.size > 0) this.notify();
  }

  /** An unwatched page holder goes after the current step, so that a page that is just being drawn can still take it. */
  releaseIfUnwatched(): void {
    const made = this.made;
    if (this.options.kept || !made || this.watchers.size > 0) return;
    setTimeout(() => {
      if (this.made === made && this.watchers.size === 0 && !made.ref.held) this.release();
    });
  }

  private notify(): void {
    for (const watcher of [...this.watchers]) if (this.watchers.has(watcher)) watcher();
  }

  private release(): void {
    const { made } = this;
    this.made = null;
    personal.delete(this);
    this.cancelHolder();
    made?.ref.dispose();
  }
}

class HolderRef implements Ref {
  alive = true;
  held = false;
  private readonly cancels: Cancel[] = [];

  constructor(private readonly owner: { invalidate(): void; releaseIfUnwatched(): void }) {}

  onDispose(run: Cancel) {
    this.cancels.push(run);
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

  invalidate(target: Invalidatable) {
    target.invalidate();
  }

  holdFor(milliseconds: number) {
    this.held = true;
    const timer = setTimeout(() => {
      this.held = false;
      this.owner.releaseIfUnwatched();
    }, milliseconds);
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
) => new Provider<S, H>(create, start);

/** One value that outlives its pages; replace it with `cell.holder.setState(value)`. */
export const valueCell = <T>(initial: T, options?: Pick<Options, 'ofDevice'>) =>
  keptHolder<T, StateHolder<T>>((ref) => new StateHolder(ref, initial), undefined, options);

/** A value worked out from other providers, made anew when one of them changes. */
export const derived = <T>(make: (ref: Ref) => T) =>
  pageHolder<T, StateHolder<T>>((ref) => new StateHolder(ref, make(ref)));

export interface AsyncValue<T> {
  readonly loading: boolean;
  /** The data; during a reload or after a failed one still the last. */
  readonly data: T | null;
  readonly error: unknown;
}

/** Runs once and serves every reader; runs again after `invalidate` and keeps the last data until the new is there. */
export function asyncValue<T>(make: (ref: Ref) => Promise<T>, options?: Options) {
  let last: T | null = null;
  const load = async (holder: StateHolder<AsyncValue<T>>, pending: Promise<T>) => {
    try {
      last = await pending;
      holder.setState({ loading: false, data: last, error: null });
    } catch (error) {
      holder.setState({ loading: false, data: last, error });
    }
  };
  return new Provider<AsyncValue<T>>(
    (ref) => {
      const holder = new StateHolder<AsyncValue<T>>(ref, { loading: true, data: last, error: null });
      void load(holder, make(ref));
      return holder;
    },
    undefined,
    options,
  );
}

/** One provider for each argument; arguments are compared by value, records too, and null is one of its own. */
export function family<A, P extends Invalidatable>(make: (argument: A) => P) {
  let members: { argument: A; provider: P }[] = [];
  const of = (argument: A): P => {
    const known = members.find((member) => deepEqual(member.argument, argument));
    if (known) return known.provider;
    const provider = make(argument);
    members = [...members, { argument, provider }];
    return provider;
  };
  return Object.assign(of, {
    invalidate: () => {
      for (const { provider } of members) provider.invalidate();
    },
  });
}

/** At sign-out, and when another person signs in: whatever was loaded or picked for the last one goes. */
export function dropPersonalState(): void {
  for (const provider of [...personal]) provider.invalidate();
}
