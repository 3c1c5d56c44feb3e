import { toApiError } from '../net/index.ts';
import { OwnRecordsChangedEvent } from '../state/events.ts';
import { EventBus, type StateHolder } from '../state/index.ts';

interface Favourable<F> {
  readonly data: { readonly collection: F | null; with(changes: object): object } | null;
  with(changes: object): this;
}

/**
 * The candidate's favourite mark on what a holder shows. Both operations answer whether it changed; when the service
 * refused, the state's `error` tells why. A second tap waits for the first to be done.
 */
export class FavouriteMark<S extends Favourable<F>, F extends { readonly id: number | null }> {
  private isChanging = false;

  constructor(
    private readonly holder: StateHolder<S>,
    private readonly sendAdd: () => Promise<{ readonly data: F | null }>,
    private readonly sendRemove: (favouriteId: number) => Promise<unknown>,
  ) {}

  add = (): Promise<boolean> => this.change(async () => (await this.sendAdd()).data);

  remove = (): Promise<boolean> =>
    this.change(async (favourite) => {
      if (favourite?.id) await this.sendRemove(favourite.id);
      return null;
    });

  private async change(send: (favourite: F | null) => Promise<F | null>): Promise<boolean> {
    const { data } = this.holder.state;
    if (!data || this.isChanging) return false;
    this.isChanging = true;
    this.publish({ error: null });
    try {
      const collection = await send(data.collection);
      this.publish({ data: this.holder.state.data?.with({ collection }) });
      EventBus.fire(new OwnRecordsChangedEvent());
      return true;
    } catch (failure) {
      this.publish({ error: toApiError(failure) });
      return false;
    } finally {
      this.isChanging = false;
    }
  }

  private publish(changes: object): void {
    this.holder.updateState((state) => state.with(changes));
  }
}
