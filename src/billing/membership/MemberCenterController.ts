import { apiError, ResponseError, toApiError } from '../../net/index.ts';
import { held, record } from '../../records/index.ts';
import { PageStatus, pageHolder, pageStatus, StateHolder } from '../../state/index.ts';
import { MemberApi } from '../MemberApi.ts';
import { CastingReminders, MemberOverview } from './centreRecords.ts';
import { MemberCenterApi } from './MemberCenterApi.ts';
import { buildWeeklyReportSeries, type WeeklyReportSeries } from './weeklyReport.ts';

export class MemberCenterState extends record('MemberCenterState', {
  status: pageStatus,
  error: apiError,
  overview: MemberOverview,
  reminders: CastingReminders,
  series: held<readonly WeeklyReportSeries[]>([]),
  selectedSeries: held(0),
}) {}

/** The page does without the reminders when they can't be had. */
const fetchReminders = async (): Promise<CastingReminders | null> => {
  try {
    return (await MemberCenterApi.getCastingReminders()).data;
  } catch {
    return null;
  }
};

export class MemberCenterController extends StateHolder<MemberCenterState> {
  /** What is on show stays until the new data is there, and when it can't be had. */
  load = async (): Promise<void> => {
    const current = this.begin();
    const isShown = this.state.status === PageStatus.dataFetchState;
    if (!isShown) this.change({ status: PageStatus.busyState, error: null });
    try {
      const [{ data: overview }, reminders] = await Promise.all([MemberApi.getOverview(), fetchReminders()]);
      if (!overview) throw new ResponseError(200, '会员信息加载失败');
      const series = buildWeeklyReportSeries(overview.report);
      if (current()) this.change({ status: PageStatus.dataFetchState, overview, reminders, series });
    } catch (failure) {
      if (current() && !isShown) this.change({ status: PageStatus.errorState, error: toApiError(failure) });
    }
  };

  selectSeries = (selectedSeries: number): void => {
    if (this.state.series[selectedSeries]) this.change({ selectedSeries });
  };

  private change(changes: Partial<MemberCenterState>): void {
    this.updateState((state) => state.with(changes));
  }
}

export const memberCenterProvider = pageHolder(
  (ref) => new MemberCenterController(ref, new MemberCenterState()),
  ({ load }) => load(),
);
