import { answeredOrDone, apiError, toApiError } from '../net/index.ts';
import { record } from '../records/index.ts';
import { OwnRecordsChangedEvent } from '../state/events.ts';
import { EventBus, family, PageStatus, pageHolder, pageStatus, type Ref, StateHolder } from '../state/index.ts';
import { AnnouncementApi } from './AnnouncementApi.ts';
import { AnnouncementDetailData } from './records.ts';
import { isOriginSubscribed, SubscriptionChangedEvent } from './subscriptions.ts';

class AnnouncementDetailState extends record('AnnouncementDetailState', {
  data: AnnouncementDetailData,
  status: pageStatus,
  error: apiError,
}) {}

/** One announcement, for its page and for the actions of its cards. */
class AnnouncementDetailController extends StateHolder<AnnouncementDetailState> {
  private toggling: Promise<void> | null = null;

  constructor(
    ref: Ref,
    private readonly id: number,
  ) {
    super(ref, new AnnouncementDetailState());
    ref.onDispose(
      EventBus.on(SubscriptionChangedEvent, ({ origin, isSubscribed }) => {
        if (origin === this.state.data?.detail?.origin) this.changeData({ is_subscribe: isSubscribed });
      }),
    );
  }

  /** The text is there before it is known whether its institution is subscribed to: until then that stays open. */
  load = async (): Promise<void> => {
    const current = this.begin();
    if (!this.state.data) this.publish({ status: PageStatus.busyState, error: null });
    try {
      const { data } = await AnnouncementApi.detail(this.id);
      if (!current()) return;
      const status = data ? PageStatus.dataFetchState : PageStatus.emptyDataState;
      this.publish({ data: data?.with({ is_subscribe: null }) ?? null, status, error: null });
      const is_subscribe = await isOriginSubscribed(data?.detail?.origin ?? '').catch(() => false);
      if (current() && this.state.data?.is_subscribe === null) this.changeData({ is_subscribe });
    } catch (failure) {
      if (current()) this.publish({ status: PageStatus.errorState, error: toApiError(failure) });
    }
  };

  /** The service turns the mark over, so a second tap waits for the first to be done. */
  toggleCollect = (isCollected = this.state.data?.is_collect): Promise<void> => {
    this.toggling ??= this.sendToggle(isCollected).finally(() => {
      this.toggling = null;
    });
    return this.toggling;
  };

  private async sendToggle(before: boolean | null | undefined): Promise<void> {
    const answer = await answeredOrDone(AnnouncementApi.toggleCollect(this.id), async () => {
      await this.load();
      const { data, status } = this.state;
      return before != null && status === PageStatus.dataFetchState && data?.is_collect !== before;
    });
    if (answer && this.state.data) this.changeData({ is_collect: !this.state.data.is_collect });
    // What is on its way may still tell of the mark as it was.
    else if (answer) void this.load();
    EventBus.fire(new OwnRecordsChangedEvent());
  }

  /** Where the picture of the code is that opens this announcement in WeChat. */
  miniProgramCodeUrl = async (): Promise<string> => {
    const known = this.state.data?.detail?.qrcode;
    if (known) return known;
    const { data: qrcode } = await AnnouncementApi.miniProgramCode(this.id);
    if (!qrcode) throw new Error('there is no code');
    this.changeData({ detail: this.state.data?.detail?.with({ qrcode }) });
    return qrcode;
  };

  private changeData(changes: Parameters<AnnouncementDetailData['with']>[0]): void {
    this.publish({ data: this.state.data?.with(changes) });
  }

  private publish(changes: Parameters<AnnouncementDetailState['with']>[0]): void {
    this.updateState((state) => state.with(changes));
  }
}

const KEPT_FOR = 60_000;

export const announcementDetailProvider = family((id: number) =>
  pageHolder(
    (ref) => {
      ref.holdFor(KEPT_FOR);
      return new AnnouncementDetailController(ref, id);
    },
    (holder) => holder.load(),
  ),
);
