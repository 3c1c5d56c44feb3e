/*
 * Keeps the list of subscribed institutions and the paged feed of their announcements.
 * Subscribing, cancelling and switching push share one path: the request goes out, and the next
 * list is the one in the answer or, without that, one worked out from the present list.
 * Subscribing and cancelling then fire an event that the feed provider names under renewedBy;
 * switching push fires none, as the same institutions stay subscribed to.
 */
import {
  isLoggedIn,
  LoadedHolder,
  listHolder,
  listPage,
  loading,
  PagedList,
  paging,
  withChanged,
} from '../net/index.ts';
import { list, record } from '../records/index.ts';
import { EventBus, keptHolder, StateHolder } from '../state/index.ts';
import { mineCountersProvider } from '../subjects/account/MineCountersNotifier.ts';
import { rememberPull } from '../subjects/account/pullTimes.ts';
import { InstitutionSubscription, SubscriptionFeedGroup, type SubscriptionListResponse } from './records.ts';
import { SubscriptionApi } from './SubscriptionApi.ts';

/** Whatever shows whether an institution is subscribed to follows this. */
export class SubscriptionChangedEvent {
  constructor(
    readonly origin: string,
    readonly isSubscribed: boolean,
  ) {}
}

class SubscriptionsState extends record('SubscriptionsState', {
  items: list(InstitutionSubscription),
  ...loading,
}) {}

type Items = readonly InstitutionSubscription[];

/** The institutions that the candidate has subscribed to. Every change brings the whole list anew. */
class SubscriptionsNotifier extends LoadedHolder<SubscriptionsState> {
  protected async fetch() {
    return { items: (await SubscriptionApi.list()).data ?? [] };
  }

  subscribe = async (origin: string): Promise<void> => {
    const added = [new InstitutionSubscription({ resource: origin })];
    // Keeps an institution from standing twice: A put to [B] gives [A, B], while [A, B] comes back
    // as the same array.
    const isThere = (items: Items) => items.some(({ resource }) => resource === origin);
    await this.changeItems(
      () => SubscriptionApi.create(origin),
      (items) => (isThere(items) ? items : [...added, ...items]),
    );
    // Reached only when the change went through; a rejected request leaves by the await above, and
    // nobody is told.
    EventBus.fire(new SubscriptionChangedEvent(origin, true));
  };

  cancel = async (origin: string): Promise<void> => {
    const isOther = ({ resource }: InstitutionSubscription) => resource !== origin;
    await this.changeItems(
      () => SubscriptionApi.cancel(origin),
      (items) => items.filter(isOther),
    );
    EventBus.fire(new SubscriptionChangedEvent(origin, false));
  };

  setPush = (origin: string, push: 0 | 1): Promise<void> =>
    this.changeItems(
      () => SubscriptionApi.push(origin, push),
      (items) =>
        withChanged(
          items,
          ({ resource }) => resource === origin,
          (one) => one.with({ push }),
        ),
    );

  private async changeItems(
    send: () => Promise<SubscriptionListResponse>,
    made: (items: Items) => Items | undefined,
  ): Promise<void> {
    await this.changeState(send, (state, answered) => {
      // The list in the answer wins. Without one, made works on what is held, a list not loaded
      // yet counting as empty.
      const items = answered?.data ?? made(state.items ?? []);
      // An empty array is truthy, so cancelling the last subscription still gives a state with no
      // items; only undefined from made yields no new state.
      return items && state.with({ items });
    });
  }
}

export const subscriptionsProvider = keptHolder(
  (ref) => new SubscriptionsNotifier(ref, new SubscriptionsState()),
  (holder) => holder.load(),
);

/** Fails when the service can't be asked: that is no answer. */
export const isOriginSubscribed = async (origin: string): Promise<boolean> =>
  isLoggedIn() && (await SubscriptionApi.check(origin)).data === true;

class SubscriptionFeedState extends record('SubscriptionFeedState', {
  groups: list(SubscriptionFeedGroup).or([]),
  ...paging,
}) {}

/** The latest announcements of each subscribed institution. */
class SubscriptionFeedNotifier extends StateHolder<SubscriptionFeedState> {
  readonly pages = new PagedList<SubscriptionFeedState, 'groups'>(this, 'groups', async (page) => {
    const { data } = await SubscriptionApi.feed(page);
    // Later pages continue the same pull, so only the first one notes the time and refreshes the
    // counters. A failed request gets to neither, and the page doesn't wait for the counters.
    if (page === 1) {
      rememberPull('doctorPullSubscribeTime');
      void mineCountersProvider.holder.refresh();
    }
    return listPage(data, page);
  });
}

export const subscriptionFeedProvider = listHolder(
  (ref) => new SubscriptionFeedNotifier(ref, new SubscriptionFeedState()),
  { renewedBy: [SubscriptionChangedEvent] },
);
