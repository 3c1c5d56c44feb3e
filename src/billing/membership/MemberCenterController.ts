/*
 * Loads what the member centre shows and keeps which weekly series is selected. A load fetches the
 * overview and the reminders side by side, then builds the series from the overview's report. The
 * overview is required, while the reminders may be null. Each DeliveredEvent starts another load
 * until the holder is disposed of, when the listener is removed.
 */
import { LoadedHolder, loading, ResponseError } from '../../net/index.ts';
import { held, record } from '../../records/index.ts';
import { DeliveredEvent } from '../../state/events.ts';
import { EventBus, pageHolder } from '../../state/index.ts';
import { MemberApi } from '../MemberApi.ts';
import { CastingReminders, MemberOverview } from './centreRecords.ts';
import { MemberCenterApi } from './MemberCenterApi.ts';
import { buildWeeklyReportSeries, type WeeklyReportSeries } from './weeklyReport.ts';

class MemberCenterState extends record('MemberCenterState', {
  ...loading,
  overview: MemberOverview,
  reminders: CastingReminders,
  series: held<readonly WeeklyReportSeries[]>([]),
  selectedSeries: held(0),
}) {}

/** The page does without the reminders when they can't be had. */
const fetchReminders = async (): Promise<CastingReminders | null> => {
  // The await has to stay inside the try, or a rejection would get past the catch.
  try {
    return (await MemberCenterApi.getCastingReminders()).data;
  } catch {
    return null;
  }
};

class MemberCenterController extends LoadedHolder<MemberCenterState> {
  protected async fetch() {
    // fetchReminders turns its own failures into null, so a rejection here comes from the
    // overview.
    const [{ data: overview }, reminders] = await Promise.all([MemberApi.getOverview(), fetchReminders()]);
    // A reply without data counts as a failure, because the series need a report.
    if (!overview) throw new ResponseError(200, '会员信息加载失败');
    return { overview, reminders, series: buildWeeklyReportSeries(overview.report) };
  }

  selectSeries = (selectedSeries: number): void => {
    // An index that has no series is ignored, as is any index while the list is empty.
    if (this.state.series[selectedSeries]) this.publish({ selectedSeries });
  };
}

export const memberCenterProvider = pageHolder(
  (ref) => {
    const holder = new MemberCenterController(ref, new MemberCenterState());
    ref.onDispose(EventBus.on(DeliveredEvent, () => void holder.load()));
    return holder;
  },
  ({ load }) => load(),
);
