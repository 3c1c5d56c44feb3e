import { deepEqual } from '../records/index.ts';
import { StateHolder } from '../state/index.ts';

interface Changeable {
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

/** A holder of what the service keeps, which a person can change. */
export abstract class ChangingHolder<S extends Changeable> extends StateHolder<S> {
  /** How many have come, to loads and to changes: one that was asked for before the last came is older. */
  protected answers = 0;

  /** The state with what the service has now, as soon as it comes; throws when it can't be had. */
  abstract fresh(): Promise<S>;

  /**
   * The one way to change what the holder shows. `made` says what the change makes of a state, and nothing where there is
   * nothing to change; it gets the answer, unless that was lost or is older than another. Throws when it was not done:
   * after a failure the service tells. It was done if it would have changed the state then and changes nothing in what
   * there is now.
   */
  protected async changeState<R>(
    send: () => Promise<R>,
    made: (state: S, answered?: R) => S | undefined,
  ): Promise<R | undefined> {
    const letGo = this.ref.hold();
    const before = this.state;
    const earlier = this.answers;
    const wouldChange = (state: S) => {
      const changed = made(state);
      return changed && !deepEqual(changed, state);
    };
    try {
      const answered = await send();
      const isOlder = earlier !== this.answers++;
      this.setState(made(this.state, isOlder ? undefined : answered) ?? this.state);
      if (isOlder) await this.fresh().catch(() => {});
      return answered;
    } catch (failure) {
      this.answers++;
      const now = await this.fresh().catch(() => before);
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
