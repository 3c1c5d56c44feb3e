import { type ApiError, apiError, toApiError } from '../../net/index.ts';
import { held, int } from '../../records/index.ts';
import { PageStatus, pageStatus, StateHolder } from '../../state/index.ts';

/** What the states of the dashboard and of the weekly report have in common. */
export const figures = {
  status: pageStatus,
  error: apiError,
  /** 0 for all jobs. */
  jobId: int.or(0),
  /** The figures in sight belong to another time or job than the chosen one. */
  outdated: held(false),
};

interface FiguresState {
  readonly status: PageStatus;
  readonly error: ApiError | null;
  readonly jobId: number;
  readonly outdated: boolean;
  with(changes: object): this;
}

/** Figures that load anew whenever something else is chosen; only the reply to the latest choice counts. */
export abstract class FiguresNotifier<S extends FiguresState> extends StateHolder<S> {
  /** The changes that the figures make to the state. `current` tells after a wait whether they are still wanted. */
  protected abstract fetch(current: () => boolean): Promise<Partial<S>>;

  /** What is on show stays until the new figures are there. */
  load = async (): Promise<boolean> => {
    const current = this.begin();
    if (this.state.status !== PageStatus.dataFetchState) this.publish({ status: PageStatus.busyState });
    try {
      const loaded = await this.fetch(current);
      if (!current()) return false;
      this.publish({ status: PageStatus.dataFetchState, error: null, outdated: false, ...loaded });
      return true;
    } catch (failure) {
      if (!current()) return false;
      this.publish({ status: PageStatus.errorState, error: toApiError(failure), outdated: false });
      return false;
    }
  };

  selectJob = (jobId: number): void => this.choose('jobId', jobId);

  protected choose<K extends keyof S>(field: K, value: S[K]): void {
    if (value === this.state[field]) return;
    this.publish({ [field]: value, outdated: true });
    void this.load();
  }

  protected publish(changes: object): void {
    this.updateState((state) => state.with(changes));
  }
}
