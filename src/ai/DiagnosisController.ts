import { apiError, errorText, HttpFailure, ResponseError, toApiError } from '../net/index.ts';
import { DiagnosisReport } from '../records/diagnosis.ts';
import { bool, record } from '../records/index.ts';
import { keptHolder, PageStatus, pageStatus, StateHolder } from '../state/index.ts';
import { AiServicesApi } from './AiServicesApi.ts';
import { follow } from './following.ts';
import type { Outcome } from './reportCalls.ts';

/** How far the AI is with its part of a report. */
export const AiStatus = { none: 0, running: 1, finished: 2, failed: 3 } as const;

export class DiagnosisState extends record('DiagnosisState', {
  report: DiagnosisReport,
  status: pageStatus,
  error: apiError,
  /** A diagnosis is being made. */
  submitting: bool.or(false),
  /** The AI's progress is followed. */
  polling: bool.or(false),
}) {}

const FAILED = '诊断失败，请稍后重试';

function makeTraceId(): string {
  const digits = Array.from({ length: 8 }, () => Math.floor(Math.random() * 36).toString(36));
  return Date.now().toString(36) + digits.join('');
}

/** The latest opinion of the resume. It stays when its page closes, so that a diagnosis under way isn't paid twice. */
export class DiagnosisController extends StateHolder<DiagnosisState> {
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
      if (!data?.report || data.report.ai.status === AiStatus.none) return await this.startFirstDiagnosis();
      this.show(data.report);
      return true;
    } catch (failure) {
      if (current()) this.fail(toApiError(failure));
      return false;
    }
  };

  private async startFirstDiagnosis(): Promise<boolean> {
    const { success, message } = await this.startDiagnosis();
    if (!success) this.fail(new ResponseError(0, message));
    return success;
  }

  /** What was there stays in sight. */
  private fail(error: DiagnosisState['error']) {
    const status = this.state.report ? undefined : PageStatus.errorState;
    this.setState(this.state.with({ status, error }));
  }

  startDiagnosis = async (): Promise<Outcome> => {
    if (this.state.submitting) return { success: false, message: '诊断提交中' };
    this.begin();
    this.setState(this.state.with({ submitting: true }));
    const outcome = await this.create();
    this.setState(this.state.with({ submitting: false }));
    return this.alive ? outcome : { success: false, message: '页面已关闭' };
  };

  private async create(): Promise<Outcome> {
    const traceId = (this.unanswered ??= makeTraceId());
    try {
      const { data } = await AiServicesApi.createDiagnosis(traceId);
      this.unanswered = null;
      if (!data?.report) return { success: false, message: '诊断报告生成失败，请稍后重试' };
      this.show(data.report);
      return { success: true, message: data.message || '诊断报告已生成' };
    } catch (failure) {
      if (failure instanceof HttpFailure && failure.kind === 'badResponse') this.unanswered = null;
      return { success: false, message: errorText(toApiError(failure), FAILED) };
    }
  }

  private show(report: DiagnosisReport) {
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

  /** Null when the AI is at it again, or why not. */
  retryAiAnalysis = async (): Promise<string | null> => {
    const { report } = this.state;
    if (!report) return '暂无诊断报告';
    try {
      await AiServicesApi.retryDiagnosisAi(report.report_meta.report_id);
    } catch (failure) {
      return errorText(toApiError(failure), '重试失败，请稍后重试');
    }
    if (this.state.report === report)
      this.show(report.with({ ai: report.ai.with({ status: AiStatus.running, error_message: '' }) }));
    return null;
  };

  /** Another diagnosis would say the same. Who can't be told may try. */
  isResumeUnchanged = async (): Promise<boolean> => {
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
