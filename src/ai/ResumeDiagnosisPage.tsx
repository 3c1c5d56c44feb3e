/*
 * Shows the diagnosis of a resume and lets the person ask for a new one. State lives in the shared
 * diagnosis controller: the page tells it when to load, the body picks one view from its report,
 * status and submitting flag, and the report view turns the records into a score, tabs and
 * buttons. A load that fails for want of uses leads to the page that sells them instead of to a
 * plain retry. A new diagnosis first checks whether the resume has changed, then asks for consent,
 * and then leaves the outcome to makeReport.
 */
import { useState } from 'preact/hooks';
import { errorText } from '../net/index.ts';
import { useAfterFirstFrame, useEvent, useHolder, useRoute, useSetUp, useWatch } from '../pages/index.ts';
import type { DiagnosisReport } from '../records/diagnosis.ts';
import { DeliveredEvent } from '../state/events.ts';
import { PageStatus } from '../state/index.ts';
import { resumeDetailProvider } from '../subjects/resume/resumeDetail.ts';
import { confirmed, showAppDialog } from '../ui/dialog.tsx';
import { Icon } from '../ui/Icon.tsx';
import { LoadingView } from '../ui/LoadingView.tsx';
import { useOneAtATime } from '../ui/oneAtATime.ts';
import { Page } from '../ui/Page.tsx';
import { PageStateView } from '../ui/PageStateView.tsx';
import { GaugeArc } from '../ui/painters.tsx';
import { perform } from '../ui/perform.ts';
import { RefreshScrollView } from '../ui/RefreshScrollView.tsx';
import { Spinner } from '../ui/Spinner.tsx';
import { PlaceholderKind, StatusPlaceholderView } from '../ui/StatusPlaceholderView.tsx';
import { showToast } from '../ui/toast.tsx';
import { AiStatus, diagnosisControllerProvider } from './DiagnosisController.ts';
import { ActionsTab, AnalysisTab } from './DiagnosisTabs.tsx';
import { actionCount, diagnosisGradeOf } from './diagnosisTexts.ts';
import { isQuotaShortMessage, makeReport, openPackages } from './makeReport.ts';
import { tones } from './reportTones.ts';
import { AiAtWork, BlueCard, Dial, OutlinedPill, ReportFootnote, ReportTabs } from './reportViews.tsx';

const GROUP = 'RESUME_DIAGNOSIS';

/** What the AI thinks of the resume. The first diagnosis begins by itself. */
export function ResumeDiagnosisPage() {
  const { load } = useHolder(diagnosisControllerProvider);
  useAfterFirstFrame(() => void load());
  // Uses that were bought for it may arrive late.
  useEvent(DeliveredEvent, () => void load());
  // The resume carries its diagnosis.
  useSetUp(() => () => void resumeDetailProvider.holder.load());
  return (
    <Page title="AI 简历诊断" background="subtle" divider>
      <Body />
    </Page>
  );
}

/**
 * The order of the checks matters. A first submission comes before the error state, and the error
 * before the missing report: a failed load without a report would otherwise show the loading view
 * with no way to try again. An error also wins over a report that is still held.
 */
function Body() {
  const diagnosis = useHolder(diagnosisControllerProvider);
  const { load } = diagnosis;
  const { report, status, error, submitting, polling } = useWatch(diagnosisControllerProvider);
  // Stays while the AI is at work, and begins anew with another report.
  const reportId = report?.report_meta.report_id;
  // The tab is kept together with the report it was chosen for. If tab 1 was chosen for report 7
  // and report 8 arrives, the ids differ and tab 0 is passed down, with no effect needed to reset
  // it.
  const [selected, select] = useState({ reportId, tab: 0 });
  const [loadAgain, loading] = useOneAtATime(() =>
    perform(() => diagnosis.fresh(), { otherwise: '诊断报告加载失败', tell: showToast }),
  );

  // With an older report at hand a new submission doesn't come in here: that report stays
  // readable, and its own button tells of the progress.
  if (submitting && !report)
    return (
      <AiAtWork title="简历诊断中..." text="多维度分析，发掘您的职场竞争力">
        <Spinner />
      </AiAtWork>
    );
  if (status === PageStatus.errorState) {
    // The text is both what is shown and what the next step is chosen by, since a lack of uses is
    // recognised by its wording alone. Other failures get the general error view with a retry.
    const message = errorText(error, '诊断报告加载失败');
    if (!isQuotaShortMessage(message)) return <PageStateView status={status} error={error} onRetry={load} />;
    // The answer of openPackages isn't looked at: the load runs after a purchase and after a mere
    // visit, and its result decides what is shown next.
    const buyUses = async () => {
      await openPackages(GROUP);
      void load();
    };
    return (
      <StatusPlaceholderView kind={PlaceholderKind.empty} text={message} buttonText="购买次数包" onButton={buyUses} />
    );
  }
  if (!report) return <LoadingView />;
  // The rule score is there already, but nothing of it is shown until the AI leaves this state.
  // When neither polling nor a manual load is under way, the button takes the spinner's place, so
  // that the person can still ask for the result.
  if (report.ai.status === AiStatus.running)
    return (
      <AiAtWork
        title="AI 深度分析中..."
        text={'规则评分已完成，AI 正在逐维度深度分析，\n通常 1 分钟内完成，请耐心等待'}
      >
        {polling || loading ? <Spinner /> : <OutlinedPill label="刷新查看结果" onClick={loadAgain} />}
      </AiAtWork>
    );
  return (
    <RefreshScrollView onRefresh={load}>
      <Report
        report={report}
        tab={selected.reportId === reportId ? selected.tab : 0}
        onSelect={(tab) => select({ reportId, tab })}
      />
    </RefreshScrollView>
  );
}

interface ReportProps {
  report: DiagnosisReport;
  /**
   * 0 shows the actions and any other value the analysis, so the labels given to ReportTabs must
   * keep that order.
   */
  tab: number;
  onSelect: (tab: number) => void;
}

/**
 * The failure bar and the button for a new diagnosis depend on different AI states and so can't
 * appear together: a failed analysis is retried, a finished one is diagnosed anew.
 */
function Report({ report, tab, onSelect }: ReportProps) {
  const { retryAiAnalysis } = useHolder(diagnosisControllerProvider);
  // The failure bar and the analysis tab share this one retry, so that a press on each doesn't
  // submit the analysis twice at once.
  const [retry] = useOneAtATime(() =>
    perform(retryAiAnalysis, { done: '已重新提交 AI 分析', otherwise: '重试失败，请稍后重试', tell: showToast }),
  );
  const { ai } = report;
  return (
    <div class="px-15 pt-12 pb-28 flex flex-col gap-12">
      <ScoreHeader report={report} />
      {ai.status === AiStatus.failed && (
        <div
          role="alert"
          class={`pl-12 flex items-center gap-8 rounded-10 border border-[#ff4d4f]/35 text-12 ${tones.poor.text} ${tones.poor.ground}`}
        >
          <Icon name="warning" size={18} />
          <span class="grow py-8">{ai.error_message || 'AI 深度分析失败'}</span>
          <button type="button" class="shrink-0 min-h-44 px-15 font-semibold" onClick={() => void retry()}>
            重试
          </button>
        </div>
      )}
      <ReportTabs labels={[`优化建议 · ${actionCount(report)}项`, '分析报告']} index={tab} onSelect={onSelect} />
      {tab === 0 ? <ActionsTab report={report} /> : <AnalysisTab report={report} onRetry={retry} />}
      {ai.status === AiStatus.finished && <DiagnoseAgain report={report} />}
      <ReportFootnote>
        AI 生成内容仅供参考，请结合自身情况调整；诊断次数与会员权益说明见《会员服务协议》。
      </ReportFootnote>
    </div>
  );
}

const showGradeLegend = () =>
  showAppDialog({
    title: '评分等级说明',
    message:
      '报告基于AI对简历完整度、职场竞争力、逻辑严谨性等维度进行综合评分。A:优秀, B:良好, C:一般, D:待优化, E:急需优化。分值越高代表简历竞争力越强。',
    confirmText: '我知道了',
  });

function ScoreHeader({ report: { report_meta } }: { report: DiagnosisReport }) {
  const { total_score, max_score, health_level, percentage, user_tier, one_line_summary } = report_meta;
  const { label, colour } = diagnosisGradeOf(health_level);
  // Guards the division for the gauge: when max_score is 0, a total of 120 is shown as 120 of 150
  // and fills 0.8 of the arc.
  const most = max_score > 0 ? max_score : 150;
  // Held between 0 and 100 before rounding, so 87.6 reads 88 and 103 reads 100.
  const beaten = Math.round(Math.min(Math.max(percentage, 0), 100));
  return (
    <BlueCard>
      <div class="flex items-center gap-10">
        <div class="grow min-w-0 text-12 text-white/70">
          <button type="button" class="-my-10 min-h-44 flex items-center gap-4" onClick={() => void showGradeLegend()}>
            评分等级
            <Icon name="info" size={14} />
          </button>
          <p class="my-4 text-26 leading-[1.3] font-bold" style={{ color: colour }}>
            {label}
          </p>
          超过 {beaten}% 的求职者{user_tier && ` · ${user_tier}`}
        </div>
        <Dial score={total_score} unit={`/${most}`}>
          <GaugeArc
            size={108}
            value={total_score / most}
            colour={colour}
            label={`${total_score} 分，满分 ${most} 分`}
          />
        </Dial>
      </div>
      {one_line_summary && <p class="mt-12 text-13 leading-[1.6]">{one_line_summary}</p>}
      {report_meta.competitiveness_tags.length > 0 && (
        <p class="mt-12 flex flex-wrap gap-6">
          {report_meta.competitiveness_tags.map((tag) => (
            <span key={tag} class="px-6 py-2 rounded-4 bg-gilt/18 text-11 text-gilt-soft">
              #{tag}
            </span>
          ))}
        </p>
      )}
    </BlueCard>
  );
}

function DiagnoseAgain({ report }: { report: DiagnosisReport }) {
  const route = useRoute();
  const { isResumeUnchanged, startDiagnosis } = useHolder(diagnosisControllerProvider);
  // Watched through a selector because this button needs nothing else of the state.
  const submitting = useWatch(diagnosisControllerProvider, (state) => state.submitting);

  // Check, question and submission count as one run, so the button has no handler from the first
  // press until the reply, even while the dialog is open.
  const [diagnose, asking] = useOneAtATime(async () => {
    const isUnchanged = await isResumeUnchanged();
    // The check takes time, and neither the toast nor the question should turn up once this page
    // has been left.
    if (!route.isOpen()) return;
    if (isUnchanged) return void showToast('简历较上次诊断无更新，完善简历后再重新诊断');
    // Without a known time this is empty, line break included, and the question ends after its own
    // text.
    const last = report.created_at_text && `\n上次诊断：${report.created_at_text}`;
    const question = {
      title: '重新 AI 诊断',
      message: `本次诊断将消耗 1 次 AI 简历诊断权益，是否继续？若简历无更新，诊断结果不会有变化。${last}`,
      confirmText: '确认诊断',
    };
    // makeReport remembers the page on top when it is called and holds back a refusal once that
    // page is leaving, so no further route check is needed here.
    if (await confirmed(question))
      await makeReport(startDiagnosis, {
        ...{ group: GROUP, short: '诊断次数不足', other: '诊断失败', otherwise: '诊断失败，请稍后重试' },
      });
  });
  return (
    <p class="mt-6 text-center">
      <OutlinedPill
        onClick={submitting || asking ? undefined : diagnose}
        label={
          <>
            <Icon name="refresh" size={16} />
            {submitting ? '提交诊断中...' : '重新 AI 诊断'}
          </>
        }
      />
    </p>
  );
}
