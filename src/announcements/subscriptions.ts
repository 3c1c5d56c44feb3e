import {
  type ApiError,
  apiError,
  isLoggedIn,
  listHolder,
  listPage,
  PagedList,
  paging,
  toApiError,
} from '../net/index.ts';
import { list, record } from '../records/index.ts';
import { EventBus, keptHolder, PageStatus, pageStatus, StateHolder } from '../state/index.ts';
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

export class SubscriptionsState extends record('SubscriptionsState', {
  items: list(InstitutionSubscription),
  status: pageStatus,
  error: apiError,
}) {}

/** The institutions that the candidate has subscribed to. Every change brings the whole list anew. */
export class SubscriptionsNotifier extends StateHolder<SubscriptionsState> {
  load = async (): Promise<void> => {
    const current = this.begin();
    if (!this.state.items) this.publish({ status: PageStatus.busyState });
    try {
      const { data } = await SubscriptionApi.list();
      if (current()) this.publish({ items: data ?? [], status: PageStatus.dataFetchState, error: null });
    } catch (failure) {
      if (current()) this.publish({ status: PageStatus.errorState, error: toApiError(failure) });
    }
  };

  subscribe = async (origin: string): Promise<boolean> => {
    const done = await this.change(() => SubscriptionApi.create(origin));
    if (done) EventBus.fire(new SubscriptionChangedEvent(origin, true));
    return done;
  };

  cancel = async (origin: string): Promise<boolean> => {
    const done = await this.change(() => SubscriptionApi.cancel(origin));
    if (done) EventBus.fire(new SubscriptionChangedEvent(origin, false));
    return done;
  };

  setPush = (origin: string, push: 0 | 1): Promise<boolean> => this.change(() => SubscriptionApi.push(origin, push));

  private async change(send: () => Promise<SubscriptionListResponse>): Promise<boolean> {
    this.publish({ error: null });
    try {
      const { data } = await send();
      // A list that was asked for before is older than this one.
      this.begin();
      this.publish({ items: data ?? [], status: PageStatus.dataFetchState });
      return true;
    } catch (failure) {
      this.publish({ error: toApiError(failure) });
      return false;
    }
  }

  private publish(
    changes: Partial<{ items: readonly InstitutionSubscription[]; status: PageStatus; error: ApiError | null }>,
  ) {
    this.updateState((state) => state.with(changes));
  }
}

export const subscriptionsProvider = keptHolder(
  (ref) => new SubscriptionsNotifier(ref, new SubscriptionsState()),
  (holder) => holder.load(),
);

/** Fails when the service can't be asked: that is no answer. */
export const isOriginSubscribed = async (origin: string): Promise<boolean> =>
  isLoggedIn() && (await SubscriptionApi.check(origin)).data === true;

export class SubscriptionFeedState extends record('SubscriptionFeedState', {
  groups: list(SubscriptionFeedGroup).or([]),
  ...paging,
}) {}

/** The latest announcements of each subscribed institution. */
export class SubscriptionFeedNotifier extends StateHolder<SubscriptionFeedState> {
  readonly pages = new PagedList<SubscriptionFeedState, 'groups'>(this, 'groups', async (page) => {
    const { data } = await SubscriptionApi.feed(page);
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
