import { PageStatus, pageStatus, StateHolder } from '../state/index.ts';
import { type ApiError, apiError, toApiError } from './errors.ts';

/** The fields of a state that is loaded in one go: `{ data: Resume, ...loading }`. */
export const loading = { status: pageStatus, error: apiError };

interface LoadingState {
  readonly status: PageStatus;
  readonly error: ApiError | null;
  with(changes: object): this;
}

/** Loads its state in one go. What is on show stays until the new is there, and when it can't be had. */
export abstract class LoadedHolder<S extends LoadingState> extends StateHolder<S> {
  /** What came, as changes of the state. `current` tells after a wait whether it is still wanted. */
  protected abstract fetch(current: () => boolean): Promise<Partial<S>>;

  /** True when it came; otherwise `error` tells why not. */
  load = async (): Promise<boolean> => {
    const current = this.begin();
    if (this.state.status !== PageStatus.dataFetchState) this.publish({ status: PageStatus.busyState, error: null });
    try {
      const loaded = await this.fetch(current);
      if (!current()) return false;
      const isNothing = Object.values(loaded).every((value) => value === null);
      this.publish({
        status: isNothing ? PageStatus.emptyDataState : PageStatus.dataFetchState,
        error: null,
        ...loaded,
      });
      return true;
    } catch (failure) {
      if (!current()) return false;
      this.publish({ error: toApiError(failure), ...(!this.mayStay && { status: PageStatus.errorState }) });
      return false;
    }
  };

  /** What is on show is still true when nothing newer can be had. */
  protected get mayStay(): boolean {
    return this.state.status === PageStatus.dataFetchState;
  }

  protected publish(changes: object): void {
    this.updateState((state) => state.with(changes));
  }
}
