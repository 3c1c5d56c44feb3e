import { LoadedHolder, loading } from '../../net/index.ts';
import { AppStorage } from '../../platform/AppStorage.ts';
import { int, record } from '../../records/index.ts';
import { NoticeCountersUpdatedEvent } from '../../state/events.ts';
import { EventBus, keptHolder } from '../../state/index.ts';
import { MineCounters, MineCountersApi, noticeCounts } from './MineCountersApi.ts';
import { SubscriptionFeedApi } from './SubscriptionFeedApi.ts';

class MineCountersState extends record('MineCountersState', {
  /** Chat messages of conversations that are not muted; messaging counts them. */
  unread: int.or(0),
  ...noticeCounts,
  ...loading,
}) {}

/** What is new for a candidate since each list was last pulled. Numbers stay until newer ones arrive. */
class MineCountersNotifier extends LoadedHolder<MineCountersState> {
  setUnread = (unread: number): void => this.publish({ unread });

  refresh = this.load;

  protected async fetch() {
    const subscribe_time = AppStorage.getString('doctorPullSubscribeTime');
    const times = {
      gonggao_time: AppStorage.getString('doctorPullGonggaoTime'),
      gongshi_time: AppStorage.getString('doctorPullGongshiTime'),
      subscribe_time,
    };
    const [{ data }, feed] = await Promise.all([
      MineCountersApi.getNoticeCounts(times),
      SubscriptionFeedApi.checkNew(subscribe_time).catch(() => null),
    ]);
    console.log(`DoctorNoticeResponse: ${data}`);
    EventBus.fire(new NoticeCountersUpdatedEvent());
    const { gonggao, gongshi, subscribe, collect_me, view_me } = data ?? new MineCounters();
    return { gonggao, gongshi, collect_me, view_me, subscribe: feed ? (feed.data ?? 0) : subscribe };
  }
}

export const mineCountersProvider = keptHolder(
  (ref) => new MineCountersNotifier(ref, new MineCountersState()),
  (holder) => holder.refresh(),
);
