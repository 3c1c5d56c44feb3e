/*
 * Shows one job's competition report, or the offer to make one. Body loads the job's holder after
 * the first frame and again whenever the page is shown again or a delivery is announced, then
 * hands status and report to PageStateView. Without a report GenerateView stands in; it asks for
 * consent and calls createReport on the same holder, whose new state brings up Report. Report
 * draws the score, tiles and verdict itself and leaves the rest to DataTab and AiTab.
 */
import { useState } from 'preact/hooks';
import { useAfterFirstFrame, useEvent, useHolder, useShownAgain, useWatch } from '../pages/index.ts';
import { DeliveredEvent } from '../state/events.ts';
import { confirmed } from '../ui/dialog.tsx';
import { Icon } from '../ui/Icon.tsx';
import { Page } from '../ui/Page.tsx';
import { PageStateView } from '../ui/PageStateView.tsx';
import { ScoreRing, TriangleChart } from '../ui/painters.tsx';
import { RefreshScrollView } from '../ui/RefreshScrollView.tsx';
import { competitionReportProvider } from './CompetitionReportController.ts';
import { AiTab, DataTab } from './CompetitionTabs.tsx';
import type { CompetitionReport } from './competitionRecords.ts';
import { beatenText, competitionQuotaText, competitionVerdict } from './competitionTexts.ts';
import { makeReport, openPackages } from './makeReport.ts';
import { BlueCard, Bullet, Dial, ReportCard, ReportFootnote, ReportTabs } from './reportViews.tsx';

/**
 * Shared by makeReport and openPackages, so that a failed try and the purchase button speak of the
 * same kind of use.
 */
const GROUP = 'COMPETITION_ANALYSIS';

/** Where the candidate stands among all who applied for a job. */
export const CompetitionReportPage = ({ jobId }: { jobId: number }) => (
  <Page title="AI 竞争力分析" background="subtle" divider>
    <Body jobId={jobId} />
  </Page>
);

function Body({ jobId }: { jobId: number }) {
  // GenerateView asks the provider for the same job id, so both work on one state: the report that
  // createReport puts there is what replaces GenerateView with Report.
  const provider = competitionReportProvider(jobId);
  const { load } = useHolder(provider);
  const { report, status, error, polling } = useWatch(provider);
  useAfterFirstFrame(() => void load());
  // The pages above sell more uses, which may arrive late.
  useShownAgain(() => void load());
  useEvent(DeliveredEvent, () => void load());
  return (
    <PageStateView status={status} error={error} onRetry={load} of={report} empty={<GenerateView jobId={jobId} />}>
      {(made) => (
        <RefreshScrollView onRefresh={load}>
          <Report report={made} polling={polling} onRefresh={load} />
        </RefreshScrollView>
      )}
    </PageStateView>
  );
}

/**
 * Each text is also the key of its row, so no two may be alike.
 */
const features = [
  '简历评分在同岗投递者中的排名与百分位',
  '学历、经验、薪资、证书、求职进度逐项对比',
  'AI 给出优势、劣势与投递建议',
];

/**
 * Stands where the job has no report. The controller brings the quota and the service's message
 * only in that case, so neither is to be counted on once a report exists. While creating is true
 * the button is disabled, and createReport itself refuses a second call as well.
 */
function GenerateView({ jobId }: { jobId: number }) {
  const provider = competitionReportProvider(jobId);
  const { createReport } = useHolder(provider);
  const { quota, message, creating } = useWatch(provider);

  // Consent comes first, because a report uses up one of the candidate's analyses. makeReport gets
  // createReport uncalled, along with the texts for when it fails, so nothing starts before the
  // person agrees.
  const generate = async () => {
    const question = {
      title: '生成竞争力报告',
      message: '本次分析将消耗 1 次 AI 竞争力分析权益，是否继续？',
      confirmText: '确认生成',
    };
    // Agreeing doesn't always lead to a new report: createReport loads afresh first and stops
    // there if an earlier try has already made one.
    if (await confirmed(question))
      await makeReport(createReport, {
        ...{ group: GROUP, short: '分析次数不足', other: '暂无法生成报告', otherwise: '报告生成失败，请稍后重试' },
      });
  };
  return (
    <div class="px-15 pt-12 pb-28 flex flex-col gap-12">
      <BlueCard>
        <h2 class="flex items-center gap-12 text-18 font-bold">
          <span class="size-44 grid place-items-center rounded-12 gilded">
            <Icon name="report" size={24} />
          </span>
          AI 竞争力分析
        </h2>
        <p class="mt-12 text-13 leading-[1.7] text-white/85">
          对比同岗位求职者的学历、经验、薪资、证书与简历评分，看看你的排名与差距，判断是否值得投递。
        </p>
        <p class="mt-12 inline-block px-10 py-4 rounded-12 bg-white/15 text-12 text-gilt-soft">
          {competitionQuotaText(quota)}
        </p>
      </BlueCard>
      {message && <p class="px-15 py-10 rounded-12 bg-cream text-13 leading-[1.6] text-gold-deep">{message}</p>}
      <ReportCard class="h-164 grid place-items-center">
        <TriangleChart width={165} height={132} />
      </ReportCard>
      <div class="px-5">
        {features.map((feature) => (
          <p key={feature} class="py-5 flex gap-8 text-13 leading-[1.5]">
            <Icon name="checkCircle" size={18} class="text-gold" />
            {feature}
          </p>
        ))}
      </div>
      <button
        type="button"
        disabled={creating}
        class={`min-h-48 rounded-24 text-16 font-bold ${creating ? 'bg-second text-tertiary' : 'gilded'}`}
        onClick={() => void generate()}
      >
        {creating ? '报告生成中...' : '生成竞争力报告'}
      </button>
      <button type="button" class="min-h-44 text-13 text-gold" onClick={() => void openPackages(GROUP)}>
        次数不足？购买 AI 竞争力次数包 &gt;
      </button>
      <Footnote />
    </div>
  );
}

const Footnote = () => (
  <ReportFootnote>AI 生成内容仅供参考，请结合自身情况判断；竞争力报告 90 天内可查看。</ReportFootnote>
);

interface ReportProps {
  report: CompetitionReport;
  /**
   * True while the controller asks for the AI's progress by itself; AiTab then offers no refresh
   * button.
   */
  polling: boolean;
  onRefresh: () => unknown;
}

/**
 * Only report is used here. What is left in rest, polling and onRefresh, goes to AiTab unchanged,
 * as DataTab has nothing to wait for.
 */
function Report({ report, ...rest }: ReportProps) {
  // The index follows the order of the labels given to ReportTabs: 0 is the data, anything else
  // the AI's part. Reordering the labels means changing the choice below too.
  const [tab, setTab] = useState(0);
  const { overall, job_heat } = report;
  return (
    <div class="px-15 pt-12 pb-28 flex flex-col gap-12">
      <ScoreHeader overall={overall} />
      <div class="flex gap-8">
        <CompetitionStatTile label="我的排名" value={overall.rank} suffix={`/${overall.total}`} />
        <CompetitionStatTile label="投递人数" value={job_heat.applicant_count} suffix="人" />
        <CompetitionStatTile label="岗位热度" value={job_heat.level_text || '一般'} />
      </div>
      <Verdict report={report} />
      <ReportTabs labels={['数据透视', 'AI 分析']} index={tab} onSelect={setTab} />
      {tab === 0 ? <DataTab report={report} /> : <AiTab report={report} {...rest} />}
      <Footnote />
    </div>
  );
}

function ScoreHeader({ overall }: { overall: CompetitionReport['overall'] }) {
  // Held between 0 and 100, since the ring takes a share of one: 87 becomes 0.87, while 130 would
  // count as 100 and -5 as 0. The dial, the ring and its spoken label all use this one number.
  const score = Math.min(Math.max(overall.score, 0), 100);
  return (
    <BlueCard class="flex items-center gap-10">
      <div class="grow min-w-0 text-12 text-white/70">
        岗位匹配度
        <p class="my-8 text-18 leading-[1.3] font-bold text-gilt-soft">
          {overall.percentile_text || beatenText(overall.percentile)}
        </p>
        同岗共 {overall.total} 人竞争
      </div>
      <Dial score={score} unit="匹配度">
        <ScoreRing size={104} value={score / 100} label={`匹配度 ${score}`} />
      </Dial>
    </BlueCard>
  );
}

/**
 * The suffix follows the value in smaller type, so a rank of 3 among 120 reads "3/120". Left out,
 * it draws nothing, as with the heat of the job, whose value is a word.
 */
const CompetitionStatTile = ({ label, value, suffix }: { label: string; value: string | number; suffix?: string }) => (
  <p class="flex-1 py-12 rounded-12 bg-surface border border-second text-center text-12 text-secondary">
    <span class="block text-tertiary">
      <b class="text-20 leading-[1.4] text-primary">{value}</b>
      {suffix}
    </span>
    {label}
  </p>
);

function Verdict({ report: { rule_level, rule_summary, rule_actions } }: { report: CompetitionReport }) {
  // The level alone decides label, icon and tone; summary and actions are the service's own words
  // and may be empty. The border below appends 59 to the tone's colour as its alpha, 89 of 255 or
  // about 35%, so that colour must be a six-digit hex value: a name or an rgb() would give invalid
  // CSS.
  const { label, icon, tone } = competitionVerdict(rule_level);
  return (
    <section class={`p-15 rounded-12 border ${tone.ground}`} style={{ borderColor: `${tone.colour}59` }}>
      <h3 class={`flex items-center gap-8 text-16 font-bold ${tone.text}`}>
        <Icon name={icon} size={20} />
        {label}
      </h3>
      {rule_summary && <p class="mt-8 text-13 leading-[1.6]">{rule_summary}</p>}
      {rule_actions.map((action) => (
        <Bullet key={action} colour={tone.colour}>
          {action}
        </Bullet>
      ))}
    </section>
  );
}
