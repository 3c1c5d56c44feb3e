import { isUnexplained, LoadedHolder, loading, ResponseError, toApiError } from '../net/index.ts';
import { DiagnosisReport } from '../records/diagnosis.ts';
import { bool, record } from '../records/index.ts';
import { keptHolder, together } from '../state/index.ts';
import { AiServicesApi } from './AiServicesApi.ts';
import { follow } from './following.ts';

/** How far the AI is with its part of a report. */
export const AiStatus = { none: 0, running: 1, finished: 2, failed: 3 } as const;

class DiagnosisState extends record('DiagnosisState', {
  report: DiagnosisReport,
  ...loading,
  /** A diagnosis is being made. */
  submitting: bool.or(false),
  /** The AI's progress is followed. */
  polling: bool.or(false),
}) {
  get reportId(): number | undefined {
    return this.report?.report_meta.report_id;
  }
}

function makeTraceId(): string {
  const digits = Array.from({ length: 8 }, () => Math.floor(Math.random() * 36).toString(36));
  return Date.now().toString(36) + digits.join('');
}

/** The latest opinion of the resume. It stays when its page closes, so that a diagnosis under way isn't paid twice. */
class DiagnosisController extends LoadedHolder<DiagnosisState> {
  /** Of a diagnosis whose reply was lost: asked for again under the same id it stays one. */
  private unanswered: string | null = null;

  /** The first diagnosis begins by itself. */
  protected async fetch() {
    const { data } = await AiServicesApi.getLatestDiagnosis();
    const isMade = data?.report && data.report.ai.status !== AiStatus.none;
    if (isMade) return { report: data.report };
    // One that was made meanwhile isn't in this answer yet.
    return { report: this.state.report ?? (await this.create()).report };
  }

  /** Brings what the person reads when it is made. */
  startDiagnosis = async (): Promise<string> => {
    if (this.state.submitting) throw new ResponseError(0, '诊断提交中');
    const { reportId } = this.state;
    const made = await this.changeState(this.create, (state, answer) => {
      // Without an answer any other report is the new one.
      const isOld = state.reportId === reportId;
      return answer || isOld ? state.with({ report: answer?.report ?? null }) : state;
    });
    return made?.message || '诊断报告已生成';
  };

  private create = together(async () => {
    this.publish({ submitting: true });
    this.unanswered ??= makeTraceId();
    try {
      const { data } = await AiServicesApi.createDiagnosis(this.unanswered);
      if (!data?.report) throw new ResponseError(0, '诊断报告生成失败，请稍后重试');
      this.unanswered = null;
      this.take({ report: data.report });
      return data;
    } catch (failure) {
      if (!isUnexplained(toApiError(failure))) this.unanswered = null;
      throw failure;
    } finally {
      this.publish({ submitting: false });
    }
  });

  /** Whatever brings a report in which the AI is still at work has it followed. */
  protected override publish(changes: Partial<DiagnosisState>): void {
    const { report } = changes;
    if (!report) {
      super.publish(changes);
      return;
    }
    const reportId = report.report_meta.report_id;
    // A new one is what the lost reply would have brought.
    if (reportId !== this.state.reportId) this.unanswered = null;
    const isWanted = this.begin('analysis');
    const polling = report.ai.status === AiStatus.running;
    super.publish({ ...changes, polling });
    if (polling) void this.followAnalysis(reportId, isWanted);
  }

  private async followAnalysis(reportId: number, isWanted: () => boolean) {
    const ask = async () => {
      const { data: progress } = await AiServicesApi.getDiagnosisAiStatus(reportId);
      const isOver = progress?.ai_completed || progress?.has_ai_analysis || progress?.ai_status === AiStatus.failed;
      if (!isOver) return false;
      const { data: report } = await AiServicesApi.getDiagnosis(reportId);
      if (report?.report_meta.report_id !== reportId) return false;
      // It is followed already.
      if (isWanted()) super.publish({ report });
      return true;
    };
    await follow({ every: 3000, times: 40, isWanted, ask });
    if (isWanted()) this.publish({ polling: false });
  }

  /** Sets the AI to it again. */
  retryAiAnalysis = async (): Promise<void> => {
    const { reportId } = this.state;
    if (!reportId) throw new ResponseError(0, '暂无诊断报告');
    await this.changeState(
      () => AiServicesApi.retryDiagnosisAi(reportId),
      (state) => {
        const { report } = state;
        if (report?.ai.status !== AiStatus.failed) return state;
        return state.with({
          report: report.with({ ai: report.ai.with({ status: AiStatus.running, error_message: '' }) }),
        });
      },
    );
    this.publish({ report: this.state.report });
  };

  /** Another diagnosis would say the same. Who can't be told may try. */
  isResumeUnchanged = async (): Promise<boolean> => {
    if (this.unanswered) await this.load();
    const diagnosedAt = this.state.report?.created_at ?? 0;
    try {
      const changedAt = (await AiServicesApi.getResumeStamp()).data?.resume.updated_at ?? 0;
      return changedAt > 0 && diagnosedAt > 0 && changedAt <= diagnosedAt;
    } catch {
      return false;
    }
  };
}

export const diagnosisControllerProvider = keptHolder((ref) => new DiagnosisController(ref, new DiagnosisState()));
