import { LoadedHolder, loading, ResponseError } from '../net/index.ts';
import { bool, lenientText, record } from '../records/index.ts';
import { family, keptHolder, type Ref } from '../state/index.ts';
import { AiServicesApi } from './AiServicesApi.ts';
import { CompetitionQuota, CompetitionReport } from './competitionRecords.ts';
import { follow } from './following.ts';

class CompetitionReportState extends record('CompetitionReportState', {
  report: CompetitionReport,
  quota: CompetitionQuota,
  ...loading,
  /** A report is being made. */
  creating: bool.or(false),
  /** The AI's progress is followed. */
  polling: bool.or(false),
  /** What the service says where there is no report yet. */
  message: lenientText,
}) {}

const MADE = '竞争力报告已生成';

/** One job's report. It stays when its page closes, so that a report under way isn't paid twice. */
class CompetitionReportController extends LoadedHolder<CompetitionReportState> {
  constructor(
    ref: Ref,
    private readonly jobId: number,
  ) {
    super(ref, new CompetitionReportState());
  }

  protected async fetch() {
    // Whoever has a report doesn't need the quota.
    const quotaReply = AiServicesApi.getCompetitionQuota();
    quotaReply.catch(() => {});
    const { data: report, msg: message } = await AiServicesApi.getCompetitionReport(this.jobId);
    if (report) return { report: this.followed(report) };
    return { report, quota: (await quotaReply).data, message };
  }

  /** Brings what the person reads when it is made. */
  createReport = async (): Promise<string> => {
    if (this.state.creating) throw new ResponseError(0, '报告生成中');
    this.publish({ creating: true });
    try {
      // An earlier try may have made it unheard: nobody pays for it twice.
      if ((await this.fresh()).report) return MADE;
      const made = await this.changeState(this.create, (state, answer) =>
        state.with({ report: answer?.report ?? state.report ?? new CompetitionReport() }),
      );
      return made?.message || MADE;
    } finally {
      this.publish({ creating: false });
    }
  };

  private create = async () => {
    const { data } = await AiServicesApi.createCompetitionReport(this.jobId);
    if (!data?.success) throw new ResponseError(0, data?.message || '报告生成失败，请稍后重试');
    if (!data.data) throw new ResponseError(0, '报告数据解析失败，请稍后重试');
    return { report: this.followed(data.data), message: data.message };
  };

  /** Whatever brings a report in which the AI is still at work has it followed. */
  private followed(report: CompetitionReport): CompetitionReport {
    const isWanted = this.begin('analysis');
    const polling = Boolean(report.ai_analysis?.isRunning);
    this.publish({ polling });
    if (polling) void this.followAnalysis(isWanted);
    return report;
  }

  private async followAnalysis(isWanted: () => boolean) {
    const ask = async () => {
      const { data: report } = await AiServicesApi.getCompetitionReport(this.jobId);
      if (!report || !isWanted()) return false;
      this.publish({ report });
      return !report.ai_analysis?.isRunning;
    };
    await follow({ every: 4000, times: 30, isWanted, ask });
    if (isWanted()) this.publish({ polling: false });
  }
}

export const competitionReportProvider = family((jobId: number) =>
  keptHolder((ref) => new CompetitionReportController(ref, jobId)),
);
