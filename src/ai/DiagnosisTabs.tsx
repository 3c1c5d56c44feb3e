/*
 * Draws the two tabs of a resume diagnosis. ActionsTab turns the report into groups of cards; a
 * card opens a sheet with the full advice, and agreeing there leads to the page where the resume
 * can be changed. AnalysisTab shows the dimensions, the summary, the highlights and the AI's
 * insight, and passes a wish to retry up through onRetry. Wording, order and routes come from
 * diagnosisTexts, so these components only lay out what they are given and keep no state.
 */
import { pushLocation } from '../pages/index.ts';
import type { DiagnosisAction, DiagnosisAiContent, DiagnosisDimension, DiagnosisReport } from '../records/diagnosis.ts';
import { Icon } from '../ui/Icon.tsx';
import { showModalSheet } from '../ui/sheet.tsx';
import { AiStatus } from './DiagnosisController.ts';
import {
  actionBody,
  actionButton,
  actionGroups,
  actionRoute,
  actionTitle,
  type DiagnosisActionKind,
  dimensionLabel,
  dimensionRoute,
  gainText,
  highlights,
  orderedDimensions,
  scoreText,
} from './diagnosisTexts.ts';
import { type Tone, toneOf, tones } from './reportTones.ts';
import { Bullet, ReportCard, ReportNotice, ReportSectionTitle, ShareBar, Tag } from './reportViews.tsx';

/** What to do about the resume, the most urgent first. */
export function ActionsTab({ report }: { report: DiagnosisReport }) {
  // Groups and the actions in them are drawn in the order actionGroups returns; nothing is sorted
  // here.
  const groups = actionGroups(report);
  // No group means nothing to improve, which is said as good news instead of leaving the tab
  // blank.
  if (groups.length === 0)
    return (
      <p class="py-40 flex flex-col items-center gap-12 text-13 text-secondary">
        <Icon name="shield" size={40} class={tones.good.text} />
        暂无可执行的优化项，简历状态良好
      </p>
    );
  return (
    <>
      {groups.map(({ title, tag, kind, actions }) => (
        <section key={title} class="flex flex-col gap-10">
          <ReportSectionTitle title={title} tag={tag} tone={kind.tone} />
          {actions.map((action, index) => (
            <DiagnosisActionCard key={index} action={action} kind={kind} />
          ))}
        </section>
      ))}
    </>
  );
}

interface ActionProps {
  action: DiagnosisAction;
  /**
   * Comes from the group, so a card, its tag and the sheet it opens carry the same label and tone
   * as the section they belong to.
   */
  kind: DiagnosisActionKind;
}

/**
 * The whole card is one button, which is why its contents are spans and not blocks such as
 * headings or paragraphs. Title and body are cut after two and four lines; the sheet shows both in
 * full.
 */
const DiagnosisActionCard = ({ action, kind }: ActionProps) => (
  <button
    type="button"
    class="p-15 rounded-12 border border-second bg-surface text-left active:opacity-70"
    onClick={() => void showActionSheet(action, kind)}
  >
    <span class="flex items-start gap-8">
      <b class="grow min-w-0 line-clamp-2 text-14 leading-[1.4]">{actionTitle(action)}</b>
      <Tag tone={kind.tone}>{kind.label}</Tag>
      {gainText(action) && <b class={`shrink-0 text-13 ${tones.poor.text}`}>{gainText(action)}</b>}
    </span>
    <span class="mt-6 line-clamp-4 text-13 leading-[1.6] text-secondary">{actionBody(action)}</span>
    <span class={`mt-8 flex items-center text-13 font-medium ${tones.report.text}`}>
      {kind.link}
      <Icon name="chevronRight" size={16} />
    </span>
  </button>
);

/**
 * Shows the whole advice and waits for the person's choice. The text scrolls within 70% of the
 * screen's height while the footer stays in view, so both buttons can be reached however long the
 * advice is.
 */
async function showActionSheet(action: DiagnosisAction, kind: DiagnosisActionKind): Promise<void> {
  // May be empty, in which case the badge is left out.
  const gain = gainText(action);
  // Only the main button closes with true. Closing by the other one passes nothing, which counts
  // as a no below, so there the person stays on the report. For each item the first text that
  // isn't empty is shown: tip, then text, then title.
  const goesOn = await showModalSheet<boolean>(
    (close) => (
      <div class="max-h-[70vh] flex flex-col">
        <div class="grow min-h-0 px-20 pt-20 overflow-y-auto overscroll-contain">
          <header class="flex items-start gap-8">
            <h2 class="grow min-w-0 text-16 leading-[1.4] font-bold">{actionTitle(action)}</h2>
            {gain && <span class="shrink-0 px-8 py-2 rounded-10 text-12 font-bold gilded">{gain}</span>}
          </header>
          <div class="mt-8 flex">
            <Tag tone={kind.tone}>{kind.label}</Tag>
          </div>
          <p class="mt-12 text-14 leading-[1.8] whitespace-pre-line">{actionBody(action)}</p>
          <div class="mt-8">
            {action.items.map((item, index) => (
              <Bullet key={index} colour={tones.gold.colour}>
                {item.tip || item.text || item.title}
              </Bullet>
            ))}
          </div>
        </div>
        <footer class="shrink-0 p-15 flex gap-12">
          <button
            type="button"
            class="flex-1 min-h-44 rounded-22 border border-outline text-14 text-secondary"
            onClick={() => close()}
          >
            收起
          </button>
          <button
            type="button"
            class="flex-1 min-h-44 px-10 rounded-22 text-14 leading-[1.3] font-bold gilded"
            onClick={() => close(true)}
          >
            {actionButton(action)}
          </button>
        </footer>
      </div>
    ),
    { label: actionTitle(action), class: 'rounded-t-20 bg-surface' },
  );
  // Comes after the await, so the route is opened only once the choice is made and the sheet has
  // been told to close.
  if (goesOn) await pushLocation(actionRoute(action));
}

/** How the score came about, and what the AI has to say. */
export function AnalysisTab({ report, onRetry }: { report: DiagnosisReport; onRetry: () => unknown }) {
  // The quoted block is drawn only if there is a summary, so an empty one leaves no bare pair of
  // quotation marks.
  const { one_line_summary } = report.report_meta;
  // Worked out once, as it decides whether the section appears and also fills it. Each highlight
  // is the key of its own label, so they have to differ.
  const strong = highlights(report);
  return (
    <>
      <ReportSectionTitle title="维度数据分析" tag="PART 1" />
      <ReportCard>
        {orderedDimensions(report).map((dimension) => (
          <DiagnosisDimensionRow key={dimension.dimension_key} dimension={dimension} />
        ))}
        {report.created_at_text && (
          <p class="py-8 text-right text-11 text-tertiary">报告生成日期：{report.created_at_text}</p>
        )}
      </ReportCard>

      {one_line_summary && (
        <section class="p-15 rounded-12 border border-[#d6e4ff] bg-linear-to-br from-[#eaf1ff] to-[#f7faff] dark:border-[#33405a] dark:from-[#232f45] dark:to-[#1e2433]">
          <h4 class={`text-12 font-bold ${tones.report.text}`}>面试官视角</h4>
          <p class="mt-6 text-13 leading-[1.7]">“{one_line_summary}”</p>
        </section>
      )}

      {strong.length > 0 && (
        <>
          <ReportSectionTitle title="简历亮点" tag="PART 2" />
          <p class="flex flex-wrap gap-8">
            {strong.map((text) => (
              <span
                key={text}
                class={`px-12 py-5 rounded-16 border border-gilt/50 text-12 text-gold-deep ${tones.gold.ground}`}
              >
                #{text}
              </span>
            ))}
          </p>
        </>
      )}

      <ReportSectionTitle title="AI 深度洞察" tag="PART 3" />
      <AiInsight report={report} onRetry={onRetry} />
    </>
  );
}

/**
 * One dimension with its score and bar. The row is a button that leads to the part of the resume
 * it judges, as dimensionRoute finds it from the key.
 */
function DiagnosisDimensionRow({ dimension }: { dimension: DiagnosisDimension }) {
  const { dimension_key, score, max_score, percentage } = dimension;
  // A dimension with full marks leaves nothing to improve: at 100 the button is disabled and the
  // arrow is gone, while 99.5 still leads on.
  const isOpen = percentage < 100;
  return (
    <button
      type="button"
      disabled={!isOpen}
      class="w-full min-h-48 py-8 text-left enabled:active:opacity-60"
      onClick={() => void pushLocation(dimensionRoute(dimension_key))}
    >
      <span class="mb-6 flex items-baseline text-14">
        <span class="grow min-w-0">{dimensionLabel(dimension)}</span>
        {isOpen && <Icon name="chevronRight" size={14} class="self-center mr-6 text-tertiary" />}
        <b>{scoreText(score)}</b>
        <span class="text-12 text-tertiary">/{scoreText(max_score > 0 ? max_score : 100)}</span>
      </span>
      <ShareBar percent={percentage} colour={toneOf(percentage).colour} />
    </button>
  );
}

/**
 * A failure is looked at before the analysis, so the offer to retry shows even if the report still
 * holds some AI text. For any other status the contents alone decide between the blocks and the
 * notice.
 */
function AiInsight({ report: { ai }, onRetry }: { report: DiagnosisReport; onRetry: () => unknown }) {
  if (ai.status === AiStatus.failed)
    return <ReportNotice text={ai.error_message || 'AI 深度分析失败，可点击重试'} action="重试" onAction={onRetry} />;
  // An analysis can be there and yet say nothing, hence the second check. The suggestions are
  // joined into one numbered text, "1. …" and "2. …" on lines of their own, which AiBlock keeps
  // apart because it preserves line breaks. No suggestions give an empty text, and AiBlock then
  // draws nothing.
  return ai.analysis && hasInsight(ai.analysis) ? (
    <>
      <AiBlock title="潜力评估" tone={tones.poor} text={ai.analysis.potential_assessment} />
      <AiBlock title="个性化建议" tone={tones.fair} text={ai.analysis.personalized_advice} />
      <AiBlock title="行业洞察" tone={tones.good} text={ai.analysis.industry_insights} />
      <AiBlock
        title="AI 优化建议"
        tone={tones.report}
        text={ai.analysis.ai_suggestions.map((action, index) => `${index + 1}. ${actionTitle(action)}`).join('\n')}
      />
    </>
  ) : (
    <ReportNotice text="暂无 AI 深度洞察" />
  );
}

/**
 * Has to cover the same four parts that AiInsight draws. A part added there but not here would
 * stay hidden whenever it is the only one with contents.
 */
const hasInsight = (content: DiagnosisAiContent): boolean =>
  Boolean(content.potential_assessment || content.personalized_advice || content.industry_insights) ||
  content.ai_suggestions.length > 0;

/**
 * Draws nothing for an empty text, so the caller can list its blocks without checking each one.
 */
const AiBlock = ({ title, tone, text }: { title: string; tone: Tone; text: string }) =>
  text ? (
    <section
      class="p-15 rounded-12 border-l-3 bg-surface shadow-[0_2px_8px_rgb(0_0_0/0.03)]"
      style={{ borderColor: tone.colour }}
    >
      <h4 class={`text-14 font-bold ${tone.text}`}>{title}</h4>
      <p class="mt-6 text-13 leading-[1.7] text-secondary whitespace-pre-line break-words">{text}</p>
    </section>
  ) : null;
