import { AppStorage } from '../../platform/AppStorage.ts';
import { int, record } from '../../records/index.ts';
import { NoticeCountersUpdatedEvent } from '../../state/events.ts';
import { EventBus, keptHolder, PageStatus, pageStatus, StateHolder } from '../../state/index.ts';
import { MineCounters, MineCountersApi, noticeCounts } from './MineCountersApi.ts';
import { SubscriptionFeedApi } from './SubscriptionFeedApi.ts';

class MineCountersState extends record('MineCountersState', {
  /** Chat messages of conversations that are not muted; messaging counts them. */
  unread: int.or(0),
  ...noticeCounts,
  status: pageStatus,
}) {}

/** What is new for a candidate since each list was last pulled. Numbers stay until newer ones arrive. */
class MineCountersNotifier extends StateHolder<MineCountersState> {
  setUnread = (unread: number): void => this.setState(this.state.with({ unread }));

  refresh = async (): Promise<void> => {
    const current = this.begin();
    if (this.state.status === PageStatus.initializedState)
      this.setState(this.state.with({ status: PageStatus.busyState }));
    const subscribe_time = AppStorage.getString('doctorPullSubscribeTime');
    try {
      const { data } = await MineCountersApi.getNoticeCounts({
        gonggao_time: AppStorage.getString('doctorPullGonggaoTime'),
        gongshi_time: AppStorage.getString('doctorPullGongshiTime'),
        subscribe_time,
      });
      if (!current()) return;
      console.log(`DoctorNoticeResponse: ${data}`);
      this.setState(this.state.with({ ...(data ?? new MineCounters()), status: PageStatus.dataFetchState }));
      EventBus.fire(new NoticeCountersUpdatedEvent());
      const subscribe = (await SubscriptionFeedApi.checkNew(subscribe_time)).data ?? 0;
      if (current()) this.setState(this.state.with({ subscribe }));
    } catch (failure) {
      console.log(`[notices] not counted: ${failure}`);
      if (current() && this.state.status === PageStatus.busyState)
        this.setState(this.state.with({ status: PageStatus.errorState }));
    }
  };
}

export const mineCountersProvider = keptHolder(
  (ref) => new MineCountersNotifier(ref, new MineCountersState()),
  (holder) => holder.refresh(),
);
