import { LoadedHolder, loading } from '../net/index.ts';
import { record } from '../records/index.ts';
import { OwnRecordsChangedEvent } from '../state/events.ts';
import { EventBus, family, pageHolder, type Ref, together } from '../state/index.ts';
import { AnnouncementApi } from './AnnouncementApi.ts';
import { AnnouncementCollectCheckApi } from './AnnouncementCollectCheckApi.ts';
import { AnnouncementDetailData } from './records.ts';
import { isOriginSubscribed, SubscriptionChangedEvent } from './subscriptions.ts';

class AnnouncementDetailState extends record('AnnouncementDetailState', {
  data: AnnouncementDetailData,
  ...loading,
}) {}

/** One announcement, for its page and for the actions of its cards. */
class AnnouncementDetailController extends LoadedHolder<AnnouncementDetailState> {
  constructor(
    ref: Ref,
    private readonly id: number,
  ) {
    super(ref, new AnnouncementDetailState());
    ref.onDispose(
      EventBus.on(SubscriptionChangedEvent, ({ origin, isSubscribed }) => {
        if (origin === this.state.data?.detail?.origin) this.publishData({ is_subscribe: isSubscribed });
      }),
    );
  }

  /** The text is there before it is known whether its institution is subscribed to: until then that stays open. */
  protected async fetch() {
    const { data } = await AnnouncementApi.detail(this.id);
    const is_subscribe = this.state.data?.is_subscribe ?? null;
    void this.checkSubscription(data?.detail?.origin ?? '', is_subscribe);
    return { data: data?.with({ is_subscribe }) ?? null };
  }

  private async checkSubscription(origin: string, known: boolean | null): Promise<void> {
    const is_subscribe = await isOriginSubscribed(origin).catch(() => known ?? false);
    const isOld = known !== this.state.data?.is_subscribe;
    if (!isOld && is_subscribe !== known) this.publishData({ is_subscribe });
  }

  private publishData(changes: Partial<AnnouncementDetailData>): void {
    this.publish({ data: this.state.data?.with(changes) });
  }

  /** The service turns the mark over: a second tap waits for the first, and `isCollected` says how it stood. */
  toggleCollect = together(async (isCollected = this.state.data?.is_collect): Promise<void> => {
    const is_collect = !isCollected;
    const toggle = () => AnnouncementApi.toggleCollect(this.id);
    await this.change(
      async () => {
        const reply = await toggle();
        // It may have stood so already: another phone was quicker, or an earlier answer got lost.
        const { data } = reply.data === is_collect ? reply : await AnnouncementCollectCheckApi.check(this.id);
        return Boolean(data) === is_collect ? reply : toggle();
      },
      (announcement) => announcement.with({ is_collect }),
    );
    EventBus.fire(new OwnRecordsChangedEvent());
  });

  /** Where the picture of the code is that opens this announcement in WeChat. */
  miniProgramCodeUrl = async (): Promise<string> => {
    const known = this.state.data?.detail?.qrcode;
    if (known) return known;
    const { data: qrcode } = await AnnouncementApi.miniProgramCode(this.id);
    if (!qrcode) throw new Error('there is no code');
    this.publishData({ detail: this.state.data?.detail?.with({ qrcode }) });
    return qrcode;
  };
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
