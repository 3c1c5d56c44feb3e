/*
 * Adds and removes a favourite mark for whatever a holder shows. Both ways run through one guarded
 * change: send the request, put the resulting mark into the holder's state, then fire an event.
 * The state changes only after the server has answered.
 */
import { toApiError } from '../net/index.ts';
import { OwnRecordsChangedEvent } from '../state/events.ts';
import { EventBus, type StateHolder } from '../state/index.ts';

interface Favourable<F> {
  readonly data: { readonly collection: F | null; with(changes: object): object } | null;
  with(changes: object): this;
}

/** An earlier answer was lost, or it was removed on another phone. */
function unlessGone(failure: unknown): void {
  if (toApiError(failure).code !== 404) throw failure;
}

/** The candidate's favourite mark on what a holder shows. A second tap waits for the first to be done. */
export class FavouriteMark<S extends Favourable<F>, F extends { readonly id: number | null }> {
  /**
   * The change under way, or null when idle.
   */
  private changing: Promise<void> | null = null;

  constructor(
    private readonly holder: StateHolder<S>,
    private readonly sendAdd: () => Promise<{ readonly data: F | null }>,
    private readonly sendRemove: (favouriteId: number) => Promise<unknown>,
  ) {}

  add = (): Promise<void> => this.change(async () => (await this.sendAdd()).data);

  remove = (): Promise<void> =>
    this.change(async (favourite) => {
      // Without an id there is nothing to ask the server for, and the mark is just cleared. A 404
      // also counts as removed; other failures go to the caller.
      if (favourite?.id) await this.sendRemove(favourite.id).catch(unlessGone);
      return null;
    });

  private change(send: (favourite: F | null) => Promise<F | null>): Promise<void> {
    // A call during a change gets the running promise and its own request isn't sent. The finally
    // clears it after a failure too, or no later tap would work.
    this.changing ??= this.send(send).finally(() => {
      this.changing = null;
    });
    return this.changing;
  }

  private async send(send: (favourite: F | null) => Promise<F | null>): Promise<void> {
    const collection = await send(this.holder.state.data?.collection ?? null);
    this.holder.updateState((state) => state.with({ data: state.data?.with({ collection }) }));
    EventBus.fire(new OwnRecordsChangedEvent());
  }
}
