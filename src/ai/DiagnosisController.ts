import { apiError, errorText, HttpFailure, ResponseError, toApiError } from '../net/index.ts';
import { DiagnosisReport } from '../records/diagnosis.ts';
import { bool, record } from '../records/index.ts';
import { keptHolder, PageStatus, pageStatus, StateHolder } from '../state/index.ts';
import { AiServicesApi } from './AiServicesApi.ts';
import { follow } from './following.ts';

/** How far the AI is with its part of a report. */
export const AiStatus = { none: 0, running: 1, finished: 2, failed: 3 } as const;

class DiagnosisState extends record('DiagnosisState', {
  report: DiagnosisReport,
  status: pageStatus,
  error: apiError,
  /** A diagnosis is being made. */
  submitting: bool.or(false),
  /** The AI's progress is followed. */
  polling: bool.or(false),
}) {}

function makeTraceId(): string {
  const digits = Array.from({ length: 8 }, () => Math.floor(Math.random() * 36).toString(36));
  return Date.now().toString(36) + digits.join('');
}

/** The latest opinion of the resume. It stays when its page closes, so that a diagnosis under way isn't paid twice. */
class DiagnosisController extends StateHolder<DiagnosisState> {
  /** Of a diagnosis whose reply was lost: asked for again under the same id it stays one. */
  private unanswered: string | null = null;

  /** Also the retry and the pull-down; false when nothing came. */
  load = async (): Promise<boolean> => {
    if (this.state.submitting) return true;
    const current = this.begin();
    if (!this.state.report) this.setState(this.state.with({ status: PageStatus.busyState, error: null }));
    try {
      const { data } = await AiServicesApi.getLatestDiagnosis();
      if (!current()) return true;
      if (data?.report && data.report.ai.status !== AiStatus.none) this.show(data.report);
      else await this.create();
      return true;
    } catch (failure) {
      // What was there stays in sight.
      const status = this.state.report ? undefined : PageStatus.errorState;
      if (current()) this.setState(this.state.with({ status, error: toApiError(failure) }));
      return false;
    }
  };

  /** Brings what the person reads when it is made. */
  startDiagnosis = async (): Promise<string> => {
    if (this.state.submitting) throw new ResponseError(0, '诊断提交中');
    this.begin();
    return this.create();
  };

  private async create(): Promise<string> {
    const traceId = (this.unanswered ??= makeTraceId());
    this.setState(this.state.with({ submitting: true }));
    try {
      const { data } = await AiServicesApi.createDiagnosis(traceId);
      this.unanswered = null;
      if (!data?.report) throw new ResponseError(0, '诊断报告生成失败，请稍后重试');
      this.show(data.report);
      return data.message || '诊断报告已生成';
    } catch (failure) {
      if (failure instanceof HttpFailure && failure.kind === 'badResponse') this.unanswered = null;
      throw new ResponseError(0, errorText(failure, '诊断失败，请稍后重试'));
    } finally {
      this.setState(this.state.with({ submitting: false }));
    }
  }

  private show(report: DiagnosisReport) {
    // A new one is what the lost reply would have brought.
    if (report.report_meta.report_id !== this.state.report?.report_meta.report_id) this.unanswered = null;
    const isWanted = this.begin('analysis');
    const polling = report.ai.status === AiStatus.running;
    this.setState(this.state.with({ report, polling, status: PageStatus.dataFetchState, error: null }));
    if (polling) void this.followAnalysis(report.report_meta.report_id, isWanted);
  }

  private async followAnalysis(reportId: number, isWanted: () => boolean) {
    const ask = async () => {
      const { data: progress } = await AiServicesApi.getDiagnosisAiStatus(reportId);
      const isOver = progress?.ai_completed || progress?.has_ai_analysis || progress?.ai_status === AiStatus.failed;
      if (!isOver) return false;
      const { data: report } = await AiServicesApi.getDiagnosis(reportId);
      if (report?.report_meta.report_id !== reportId) return false;
      if (isWanted()) this.setState(this.state.with({ report }));
      return true;
    };
    await follow({ every: 3000, times: 40, isWanted, ask });
    if (isWanted()) this.setState(this.state.with({ polling: false }));
  }

  /** Sets the AI to it again. */
  retryAiAnalysis = async (): Promise<void> => {
    const { report } = this.state;
    if (!report) throw new ResponseError(0, '暂无诊断报告');
    await AiServicesApi.retryDiagnosisAi(report.report_meta.report_id);
    if (this.state.report === report)
      this.show(report.with({ ai: report.ai.with({ status: AiStatus.running, error_message: '' }) }));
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
