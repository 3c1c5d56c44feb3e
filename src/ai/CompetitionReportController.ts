import { apiError, errorText, HttpFailure, ResponseError, toApiError } from '../net/index.ts';
import { bool, lenientText, record } from '../records/index.ts';
import { family, keptHolder, PageStatus, pageStatus, type Ref, StateHolder } from '../state/index.ts';
import { AiServicesApi } from './AiServicesApi.ts';
import { CompetitionQuota, CompetitionReport } from './competitionRecords.ts';
import { follow } from './following.ts';

class CompetitionReportState extends record('CompetitionReportState', {
  report: CompetitionReport,
  quota: CompetitionQuota,
  status: pageStatus,
  error: apiError,
  /** A report is being made. */
  creating: bool.or(false),
  /** The AI's progress is followed. */
  polling: bool.or(false),
  /** What the service says where there is no report yet. */
  message: lenientText,
}) {}

const [MADE, FAILED] = ['竞争力报告已生成', '报告生成失败，请稍后重试'];

/** One job's report. It stays when its page closes, so that a report under way isn't paid twice. */
class CompetitionReportController extends StateHolder<CompetitionReportState> {
  constructor(
    ref: Ref,
    private readonly jobId: number,
  ) {
    super(ref, new CompetitionReportState());
  }

  /** Also the retry and the pull-down; false when nothing came. */
  load = async (): Promise<boolean> => {
    if (this.state.creating) return true;
    const current = this.begin();
    if (!this.state.report) this.setState(this.state.with({ status: PageStatus.busyState, error: null }));
    // Whoever has a report doesn't need the quota.
    const quotaReply = AiServicesApi.getCompetitionQuota().catch((failure: unknown) => ({ failure }));
    try {
      const { data: report, msg: message } = await AiServicesApi.getCompetitionReport(this.jobId);
      const answer = await quotaReply;
      if (!current()) return true;
      if (report) {
        this.show(report);
      } else {
        if ('failure' in answer) throw answer.failure;
        const status = PageStatus.emptyDataState;
        this.setState(this.state.with({ report, quota: answer.data, message, status, error: null }));
      }
      return true;
    } catch (failure) {
      const status = this.state.report ? undefined : PageStatus.errorState;
      if (current()) this.setState(this.state.with({ status, error: toApiError(failure) }));
      return false;
    }
  };

  /** Brings what the person reads when it is made. */
  createReport = async (): Promise<string> => {
    if (this.state.creating) throw new ResponseError(0, '报告生成中');
    this.begin();
    this.setState(this.state.with({ creating: true }));
    try {
      const { data } = await AiServicesApi.createCompetitionReport(this.jobId);
      if (!data?.success) throw new ResponseError(0, data?.message || FAILED);
      if (!data.data) throw new ResponseError(0, '报告数据解析失败，请稍后重试');
      this.show(data.data);
      return data.message || MADE;
    } catch (failure) {
      const isLost = failure instanceof HttpFailure && failure.kind !== 'badResponse';
      if (isLost && (await this.findReport())) return MADE;
      throw new ResponseError(0, errorText(failure, FAILED));
    } finally {
      this.setState(this.state.with({ creating: false }));
    }
  };

  /** The report may be made and paid although its reply was lost. */
  private async findReport(): Promise<boolean> {
    const found = await AiServicesApi.getCompetitionReport(this.jobId).catch(() => null);
    if (found?.data) this.show(found.data);
    return Boolean(found?.data);
  }

  /** Uses may have been bought meanwhile. */
  refreshQuota = async (): Promise<void> => {
    const current = this.begin('quota');
    const reply = await AiServicesApi.getCompetitionQuota().catch(() => null);
    if (reply?.data && current()) this.setState(this.state.with({ quota: reply.data }));
  };

  private show(report: CompetitionReport) {
    const isWanted = this.begin('analysis');
    const polling = Boolean(report.ai_analysis?.isRunning);
    this.setState(this.state.with({ report, polling, status: PageStatus.dataFetchState, error: null }));
    if (polling) void this.followAnalysis(isWanted);
  }

  private async followAnalysis(isWanted: () => boolean) {
    const ask = async () => {
      const { data: report } = await AiServicesApi.getCompetitionReport(this.jobId);
      if (!report || !isWanted()) return false;
      this.setState(this.state.with({ report }));
      return !report.ai_analysis?.isRunning;
    };
    await follow({ every: 4000, times: 30, isWanted, ask });
    if (isWanted()) this.setState(this.state.with({ polling: false }));
  }
}

export const competitionReportProvider = family((jobId: number) =>
  keptHolder((ref) => new CompetitionReportController(ref, jobId)),
);
