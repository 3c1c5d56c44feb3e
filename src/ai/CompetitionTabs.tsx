/*
 * Draws the two tabs of a competition report. DataTab lists the matched items, the scores from
 * radarScores and the comparisons with other applicants, while AiTab shows the rule-based reasons
 * and then the AI's analysis in whatever state it is. Everything comes in through props and no
 * state is kept, so a report published by the controller simply redraws the tab. Colours come from
 * the shared tones, chosen by score, by match status or by the kind of point.
 */
import type {
  CompetitionAnalysisPoint,
  CompetitionBucket,
  CompetitionMatchItem,
  CompetitionReport,
} from './competitionRecords.ts';
import { beatenText, comparisons, matchTone, radarScores } from './competitionTexts.ts';
import { type Tone, toneOf, tones } from './reportTones.ts';
import { Bullet, ReportCard, ReportNotice, ReportSectionTitle, ShareBar, Tag } from './reportViews.tsx';

/** Where the candidate stands, figure by figure. */
export const DataTab = ({ report }: { report: CompetitionReport }) => (
  <>
    <ReportSectionTitle title="你的优势与差距" />
    {report.matching_items.length > 0 ? (
      <ReportCard>
        {report.matching_items.map((item, index) => (
          <CompetitionMatchRow key={index} item={item} />
        ))}
      </ReportCard>
    ) : (
      <ReportNotice text="暂无匹配项数据" />
    )}

    <ReportSectionTitle title="七维竞争力" />
    <ReportCard class="px-15 py-10">
      {radarScores(report).map(({ label, score }) => (
        <p key={label} class="py-6 flex items-center gap-10 text-13">
          <span class="w-64 shrink-0">{label}</span>
          <ShareBar class="flex-1 h-8" percent={score} colour={toneOf(score).colour} />
          <b class={`w-28 text-right ${toneOf(score).text}`}>{score}</b>
        </p>
      ))}
    </ReportCard>

    <ReportSectionTitle title="同岗位置对比" />
    {comparisons(report).map(({ title, block, note }) => {
      // The bar and the words beside it share this one clamped figure, so they can't disagree: a
      // percentile of 104 counts as 100 in both, and -2 as 0. At most the first four buckets of
      // the distribution are drawn, in the order they came.
      const percent = Math.min(Math.max(block.percentile, 0), 100);
      return (
        <ReportCard key={title} class="p-15">
          <h4 class="flex items-baseline gap-10 text-14 font-semibold">
            <span class="grow">{title}</span>
            <span class="text-12 text-gold">{beatenText(percent)}</span>
          </h4>
          {note && <p class="mt-4 text-12 text-secondary">{note}</p>}
          <ShareBar class="mt-8 h-8" percent={percent} colour={tones.gold.colour} />
          {block.distribution.length > 0 && (
            <div class="mt-10">
              {block.distribution.slice(0, 4).map((bucket, index) => (
                <CompetitionBucketRow key={index} bucket={bucket} />
              ))}
            </div>
          )}
        </ReportCard>
      );
    })}
  </>
);

/**
 * The dot shows the match status by colour alone, so the status is repeated as text for screen
 * readers. An item without a value keeps its name and dot and loses only the tag.
 */
const CompetitionMatchRow = ({ item }: { item: CompetitionMatchItem }) => {
  const tone = matchTone(item.match_status);
  return (
    <p class="min-h-44 py-8 flex items-center gap-8 text-13 leading-[1.4]">
      <span class="shrink-0 size-8 rounded-4" style={{ background: tone.colour }} />
      <span class="grow min-w-0 break-words">
        {item.item}
        <span class="sr-only">（{item.match_status}）</span>
      </span>
      {item.value && (
        <span class="max-w-1/2 text-right">
          <Tag tone={tone}>{item.value}</Tag>
        </span>
      )}
    </p>
  );
};

/**
 * The bucket the candidate falls in stands out in gold and bold. Only the printed figure is
 * rounded, the bar gets the exact percent; so three buckets of 33.3 each read 33% and add up to
 * 99%.
 */
const CompetitionBucketRow = ({ bucket: { label, percent, is_user } }: { bucket: CompetitionBucket }) => (
  <p class={`py-4 flex items-center gap-10 text-12 ${is_user ? 'font-semibold text-gold' : 'text-secondary'}`}>
    <span class="w-104 shrink-0 truncate">{label}</span>
    <ShareBar class="flex-1" percent={percent} colour={is_user ? tones.gold.colour : '#c9cdd4'} />
    <span class={`w-36 text-right ${is_user ? '' : 'text-tertiary'}`}>{Math.round(percent)}%</span>
  </p>
);

interface AiTabProps {
  report: CompetitionReport;
  /** New results come by themselves. */
  polling: boolean;
  /**
   * Called when the person asks for the result by hand, which is offered only while the AI is at
   * work and nobody follows it.
   */
  onRefresh: () => unknown;
}

/** What the AI makes of the figures. */
export const AiTab = ({ report, ...rest }: AiTabProps) => (
  <>
    {report.rule_reasons.length > 0 && (
      <>
        <ReportSectionTitle title="AI 投递洞察" />
        <ReportCard class="px-15 py-10">
          {report.rule_reasons.map((reason) => (
            <Bullet key={reason} colour={tones.gold.colour}>
              {reason}
            </Bullet>
          ))}
        </ReportCard>
      </>
    )}
    <ReportSectionTitle title="AI 深度分析" />
    <AiAnalysis report={report} {...rest} />
  </>
);

/**
 * The order of the checks matters: running, then failed, then empty, then the contents. Whatever
 * an unfinished or failed analysis already holds is thus not shown as if it were the result.
 */
function AiAnalysis({ report: { ai_analysis: analysis }, polling, onRefresh }: AiTabProps) {
  // The controller follows the AI for a limited number of tries and then sets polling to false,
  // though the AI may still be running. From then on nothing arrives by itself, so the notice
  // trades its promise for a button.
  if (analysis?.isRunning)
    return polling ? (
      <ReportNotice waiting text="AI 正在分析你的竞争力，结果将自动刷新..." />
    ) : (
      <ReportNotice text="AI 分析还没有完成" action="刷新查看结果" onAction={onRefresh} />
    );
  // The service's own reason goes first; the general sentence fills in when that is empty.
  if (analysis?.status === 'FAILED') return <ReportNotice text={analysis.error_message || 'AI 分析失败，请稍后重试'} />;
  // A report may have no analysis at all. The empty object lets the defaults apply, so the check
  // below treats that like an analysis with nothing in it.
  const { summary = '', advantages = [], disadvantages = [] } = analysis ?? {};
  // One part is enough to go on: no summary but a single advantage gives 1 + 0, and the blocks are
  // drawn.
  if (!summary && advantages.length + disadvantages.length === 0) return <ReportNotice text="暂无 AI 深度分析" />;
  return (
    <>
      {summary && (
        <p class={`p-15 rounded-12 border border-gilt/50 text-13 leading-[1.7] text-gold-deep ${tones.gold.ground}`}>
          {summary}
        </p>
      )}
      <CompetitionPointsBlock title="竞争优势" tone={tones.good} points={advantages} />
      <CompetitionPointsBlock title="竞争劣势" tone={tones.poor} points={disadvantages} />
    </>
  );
}

interface PointsProps {
  title: string;
  tone: Tone;
  points: readonly CompetitionAnalysisPoint[];
}

/**
 * Without points the block vanishes along with its title, so a report with advantages only shows
 * no empty list of disadvantages. Points are keyed by position, as two of them may have the same
 * text.
 */
const CompetitionPointsBlock = ({ title, tone, points }: PointsProps) =>
  points.length > 0 ? (
    <section class="p-15 rounded-12 border-l-3 bg-surface" style={{ borderColor: tone.colour }}>
      <h4 class="flex font-bold">
        <Tag tone={tone}>{title}</Tag>
      </h4>
      {points.map((point, index) => (
        <p key={index} class="mt-10 text-13 leading-[1.6] break-words">
          {point.heading && <b class="block">{point.heading}</b>}
          <span class="text-secondary">{point.body}</span>
        </p>
      ))}
    </section>
  ) : null;
