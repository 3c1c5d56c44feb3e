import { apiError, errorText, toApiError } from '../net/index.ts';
import { record } from '../records/index.ts';
import { OwnRecordsChangedEvent } from '../state/events.ts';
import { EventBus, family, PageStatus, pageHolder, pageStatus, type Ref, StateHolder } from '../state/index.ts';
import { AnnouncementApi } from './AnnouncementApi.ts';
import { AnnouncementDetailData } from './records.ts';
import { isOriginSubscribed, SubscriptionChangedEvent } from './subscriptions.ts';

export class AnnouncementDetailState extends record('AnnouncementDetailState', {
  data: AnnouncementDetailData,
  status: pageStatus,
  error: apiError,
}) {}

const NO_CODE = '小程序码获取失败，请稍后重试';

/** One announcement, for its page and for the actions of its cards. */
export class AnnouncementDetailController extends StateHolder<AnnouncementDetailState> {
  private isToggling = false;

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

  /** The service turns the mark over, so a second tap must wait for the first to be done. */
  toggleCollect = async (): Promise<boolean> => {
    if (this.isToggling) return false;
    this.isToggling = true;
    this.publish({ error: null });
    try {
      await AnnouncementApi.toggleCollect(this.id);
      if (this.state.data) this.changeData({ is_collect: !this.state.data.is_collect });
      // What is on its way may still tell of the mark as it was.
      else void this.load();
      EventBus.fire(new OwnRecordsChangedEvent());
      return true;
    } catch (failure) {
      this.publish({ error: toApiError(failure) });
      return false;
    } finally {
      this.isToggling = false;
    }
  };

  /** Where the picture of the code is that opens this announcement in WeChat. */
  miniProgramCodeUrl = async (): Promise<string> => {
    const known = this.state.data?.detail?.qrcode;
    if (known) return known;
    const reply = await AnnouncementApi.miniProgramCode(this.id).catch((failure) => {
      throw new Error(errorText(toApiError(failure), NO_CODE));
    });
    if (!reply.data) throw new Error(NO_CODE);
    this.changeData({ detail: this.state.data?.detail?.with({ qrcode: reply.data }) });
    return reply.data;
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
