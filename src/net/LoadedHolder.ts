import { pause } from '../platform/host.ts';
import { PageStatus, pageStatus } from '../state/index.ts';
import { ChangingHolder } from './ChangingHolder.ts';
import { type ApiError, AskerGoneError, apiError, toApiError } from './errors.ts';

/** The fields of a state that is loaded in one go: `{ data: Resume, ...loading }`. */
export const loading = { status: pageStatus, error: apiError };

interface LoadingState {
  readonly status?: PageStatus;
  readonly pageStatus?: PageStatus;
  readonly error: ApiError | null;
  with(changes: object): this;
}

/**
 * Loads its state in one go. A load knows what it was begun over: when that has changed meanwhile it asks again, so an
 * older answer never takes back what was changed.
 */
export abstract class LoadedHolder<S extends LoadingState> extends ChangingHolder<S> {
  /** Where the state keeps how the load stands. */
  protected readonly statusField: 'status' | 'pageStatus' = 'status';
  private newest: Promise<boolean> = Promise.resolve(false);
  /** For how many milliseconds a page that has just slid back stands still before a load changes its content. */
  protected readonly settlesFor: number = 0;

  /** What came, as changes of the state. */
  protected abstract fetch(): Promise<Partial<S>>;

  /** What is on show stays until the new is there, and when it can't be had. True when it came; else `error` says why. */
  load = (): Promise<boolean> => this.run(this.settlesFor);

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
      if (!loaded || !isNewest()) return this.alive && this.newest;
      const fields = Object.keys(loaded) as (keyof S)[];
      if (answers !== this.answers || fields.some((field) => this.state[field] !== before[field])) return this.run();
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
}
