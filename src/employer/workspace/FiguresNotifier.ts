import { type ApiError, LoadedHolder, loading } from '../../net/index.ts';
import { held, int } from '../../records/index.ts';
import type { PageStatus } from '../../state/index.ts';

/** What the states of the dashboard and of the weekly report have in common. */
export const figures = {
  ...loading,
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
export abstract class FiguresNotifier<S extends FiguresState> extends LoadedHolder<S> {
  selectJob = (jobId: number): void => this.choose('jobId', jobId);

  protected choose<K extends keyof S>(field: K, value: S[K]): void {
    if (value === this.state[field]) return;
    this.publish({ [field]: value });
    this.renew();
  }

  /** What is in sight belongs to another time or job. */
  renew = (): void => {
    // So does what is on its way.
    this.answers++;
    this.publish({ outdated: true });
    void this.load();
  };

  /** Figures of another choice are wrong. */
  protected override get mayStay(): boolean {
    return super.mayStay && !this.state.outdated;
  }
}
