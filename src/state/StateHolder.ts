import type { Ref } from './providers.ts';

type Listener<S> = (state: S) => void;

/** One failing listener doesn't keep the others from hearing: errors come out when all have run. */
export function runAll(runs: readonly (() => void)[]): void {
  const errors: unknown[] = [];
  for (const run of runs) {
    try {
      run();
    } catch (error) {
      errors.push(error);
    }
  }
  if (errors.length > 0) throw errors.length === 1 ? errors[0] : new AggregateError(errors, 'listeners failed');
}

/** For an error that must be heard of but may not stop what is going on. */
export const throwLater = (error: unknown) =>
  setTimeout(() => {
    throw error;
  });

/** Owns one immutable state and tells its listeners of each new object. */
export class StateHolder<S> {
  private readonly listeners = new Set<Listener<S>>();
  private readonly turns = new Map<string, number>();

  constructor(
    protected readonly ref: Ref,
    private current: S,
  ) {}

  get state(): S {
    return this.current;
  }

  /** False once the provider has let this holder go; what arrives later is dropped. */
  get alive(): boolean {
    return this.ref.alive;
  }

  setState(state: S): void {
    if (state === this.current || !this.alive) return;
    this.current = state;
    runAll([...this.listeners].map((listener) => () => listener(this.current)));
  }

  updateState(update: (state: S) => S): void {
    this.setState(update(this.current));
  }

  listen(listener: Listener<S>): () => void {
    this.listeners.add(listener);
    return () => this.listeners.delete(listener);
  }

  /**
   * Numbers the loads of one kind. The returned test says whether this load still counts: it does not once a newer
   * one has begun or the holder is gone. Ask it after every wait.
   */
  protected begin(kind = 'load'): () => boolean {
    const turn = (this.turns.get(kind) ?? 0) + 1;
    this.turns.set(kind, turn);
    return () => this.alive && this.turns.get(kind) === turn;
  }
}
