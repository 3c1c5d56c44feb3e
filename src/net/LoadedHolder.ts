import { pause, within } from '../platform/host.ts';
import { deepEqual } from '../records/index.ts';
import { PageStatus, pageStatus, StateHolder } from '../state/index.ts';
import { type ApiError, AskerGoneError, apiError, toApiError } from './errors.ts';

/** The fields of a state that is loaded in one go: `{ data: Resume, ...loading }`. */
export const loading = { status: pageStatus, error: apiError };

interface LoadingState {
  readonly status?: PageStatus;
  readonly pageStatus?: PageStatus;
  readonly error: ApiError | null;
  with(changes: object): this;
}

type DataOf<S> = S extends { readonly data: infer D } ? NonNullable<D> : never;

/** These entries with one of them changed; nothing when it is gone. */
export const withChanged = <E>(
  entries: readonly E[] | null | undefined,
  isIt: (entry: E) => boolean,
  change: (entry: E) => E,
): readonly E[] | undefined =>
  entries?.some(isIt) ? entries.map((entry) => (isIt(entry) ? change(entry) : entry)) : undefined;

/**
 * Loads its state in one go, and changes what the service has. A load knows what it was begun over: when that has changed
 * meanwhile it asks again, so an older answer never takes back what was changed.
 */
export abstract class LoadedHolder<S extends LoadingState> extends StateHolder<S> {
  /** Where the state keeps how the load stands. */
  protected readonly statusField: 'status' | 'pageStatus' = 'status';
  private newest: Promise<boolean> = Promise.resolve(false);
  /** How many have come, to loads and to changes: one that was asked for before the last came is older. */
  protected answers = 0;
  /** For how many milliseconds a page that has just slid back stands still before a load changes its content. */
  protected readonly settlesFor: number = 0;

  /** What came, as changes of the state. */
  protected abstract fetch(): Promise<Partial<S>>;

  /** What is on show stays until the new is there, and when it can't be had. True when it came; else `error` says why. */
  load = (): Promise<boolean> => this.run(this.settlesFor);

  /** The state with what the service has now, as soon as it comes; throws when it can't be had. */
  async fresh(): Promise<S> {
    if (await this.run()) return this.state;
    throw this.alive ? this.state.error : new AskerGoneError();
  }

  /** For an `entrySaver`: what is known is enough as long as nothing was sent. */
  async known(isSent: boolean): Promise<S> {
    return isSent || !this.mayStay ? this.fresh() : this.state;
  }

  private run(settlesFor = 0): Promise<boolean> {
    this.newest = this.bring(settlesFor);
    return this.newest;
  }

  private async bring(settlesFor: number): Promise<boolean> {
    if (!this.isLoaded) this.publish({ [this.statusField]: PageStatus.busyState, error: null });
    const isNewest = this.begin();
    const { state: before, answers } = this;
    // Who asks several times at once asks once; who has brought the data along need not ask.
    await null;
    try {
      const loaded = isNewest() && (await this.fetch());
      if (settlesFor) await pause(settlesFor);
      if (!loaded || !this.alive) return this.alive && this.newest;
      const fields = Object.keys(loaded) as (keyof S)[];
      const isOld = answers !== this.answers || fields.some((field) => this.state[field] !== before[field]);
      // As long as nothing is on show, the answer to an earlier load is worth having.
      if (!isNewest() && (isOld || this.isLoaded)) return this.newest;
      if (isOld) return this.run();
      this.answers++;
      this.show(loaded);
      return true;
    } catch (failure) {
      if (!isNewest()) return this.alive && this.newest;
      this.publish({ error: toApiError(failure), ...(!this.mayStay && { [this.statusField]: PageStatus.errorState }) });
      return false;
    }
  }

  /** Takes over what was fetched elsewhere, in place of any load that is under way. */
  take(loaded: Partial<S>): void {
    this.begin();
    this.newest = Promise.resolve(true);
    this.show(loaded);
  }

  private show(loaded: Partial<S>): void {
    const isNothing = Object.values(loaded).every((value) => value === null);
    this.publish({
      [this.statusField]: isNothing ? PageStatus.emptyDataState : PageStatus.dataFetchState,
      error: null,
      ...loaded,
    });
  }

  /** What is on show is still true when nothing newer can be had. */
  protected get mayStay(): boolean {
    return this.isLoaded;
  }

  private get isLoaded(): boolean {
    return this.state[this.statusField] === PageStatus.dataFetchState;
  }

  protected publish(changes: object): void {
    this.updateState((state) => state.with(changes));
  }

  /**
   * The one way to change what the holder shows. `made` says what the change makes of a state, and nothing where there is
   * nothing to change; it gets the answer, unless that was lost. Throws when it was not done: after a failure the service
   * tells. It was done if it would have changed the state then and changes nothing in what there is now.
   */
  protected async changeState<R>(
    send: () => Promise<R>,
    made: (state: S, answered?: R) => S | undefined,
  ): Promise<R | undefined> {
    const letGo = this.ref.hold();
    const look = () => within(10_000, this.fresh());
    // Without knowing what there was nobody could tell whether it was done.
    if ((this.state as { data?: unknown }).data === null) {
      await look().catch(() => {});
      if (!this.alive) throw new AskerGoneError();
    }
    const before = this.state;
    const earlier = this.answers;
    const wouldChange = (state: S) => {
      const changed = made(state);
      return changed && !deepEqual(changed, state);
    };
    try {
      const answered = await send();
      const show = () => this.setState(made(this.state, answered) ?? this.state);
      if (earlier === this.answers++) show();
      else await look().catch(show);
      return answered;
    } catch (failure) {
      this.answers++;
      const now = await look().catch(() => before);
      if (wouldChange(before) !== true || wouldChange(now) !== false) throw failure;
      return undefined;
    } finally {
      letGo();
    }
  }

  /**
   * `changeState` for the `data` of a state, with the `data` of the answer. An answer that brings nothing is undefined: for
   * a record's `with` that is "as it was".
   */
  protected async change<A>(
    send: () => Promise<{ readonly data: A }>,
    made: (data: DataOf<S>, answered?: NonNullable<A>) => DataOf<S> | undefined,
  ): Promise<void> {
    await this.changeState(send, (state, answer) => {
      const { data: before } = state as { data?: DataOf<S> | null };
      const data = before ? made(before, answer?.data ?? undefined) : undefined;
      return data && state.with({ data });
    });
  }
}
