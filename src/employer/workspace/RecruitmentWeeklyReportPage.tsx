/*
 * Lays out the weekly report over weeklyReportProvider, which holds the report, the audience and
 * what has been chosen. The page hands status, error and report to PageStateView, and the figures
 * scroll beneath a pinned bar with two chips. A chip opens a bottom sheet, waits for its answer
 * and gives that to the holder, whose new state redraws chips and cards. Retrying and refreshing
 * both go through the holder's load.
 */
import { useHolder, useWatch } from '../../pages/index.ts';
import { onlineJobsProvider } from '../../subjects/jobs/onlineJobs.ts';
import { Icon, type IconName } from '../../ui/Icon.tsx';
import { NestedHeaderScrollView } from '../../ui/NestedHeaderScrollView.tsx';
import { PageStateView } from '../../ui/PageStateView.tsx';
import { WeeklyReportPinnedBar } from '../../ui/PinnedBars.tsx';
import { RefreshScrollView } from '../../ui/RefreshScrollView.tsx';
import { pickJob, pickPeriod, selectedJobLabel } from './choiceSheets.tsx';
import { Figures, FiguresPage } from './FiguresPage.tsx';
import { WeeklyAudienceCard } from './WeeklyAudienceCard.tsx';
import { WeeklyMetricsCard } from './WeeklyMetricsCard.tsx';
import { periodChipLabel, weeklyReportProvider } from './WeeklyReportNotifier.ts';

/** What happened around the recruiter's jobs in one complete week, and who was interested. */
export function RecruitmentWeeklyReportPage() {
  // load is passed on by itself as a callback, so it has to work without being called on the
  // holder.
  const { load } = useHolder(weeklyReportProvider);
  // Outdated figures belong to an earlier choice. If the load for the new choice fails, null is
  // passed instead of them, so that they don't stand under the wrong week; an error without a new
  // choice leaves the report in place.
  const { report, outdated, status, error } = useWatch(weeklyReportProvider);
  return (
    <FiguresPage title="我的招聘周报" class="pb-8 bg-band">
      <div class="grow min-h-0 pb-safe">
        <PageStateView status={status} error={error} onRetry={load} of={outdated && error ? null : report}>
          {() => <WeekFigures />}
        </PageStateView>
      </div>
    </FiguresPage>
  );
}

function WeekFigures() {
  const { load, selectTab } = useHolder(weeklyReportProvider);
  // The open tab lives in the holder's state and not in the card. A load returns no tab, so
  // another week or job keeps the one that was open.
  const { report, audience, audienceTab, outdated } = useWatch(weeklyReportProvider);
  return (
    <NestedHeaderScrollView
      header={null}
      pinned={
        <WeeklyReportPinnedBar>
          <Filters />
        </WeeklyReportPinnedBar>
      }
    >
      <RefreshScrollView onRefresh={load}>
        <Figures outdated={outdated}>
          <div class="px-16 py-12 grid grid-cols-1 gap-12">
            <WeeklyMetricsCard report={report} />
            <WeeklyAudienceCard audience={audience} tab={audienceTab} onTab={selectTab} />
            <RecruitTipsCard />
          </div>
        </Figures>
      </RefreshScrollView>
    </NestedHeaderScrollView>
  );
}

function Filters() {
  const { selectPeriod, selectJob } = useHolder(weeklyReportProvider);
  const state = useWatch(weeklyReportProvider);
  // Needed to turn jobId into a title. Until the jobs are there, the chip reads 全部职位 even when one
  // job is chosen.
  const jobs = useWatch(onlineJobsProvider, (online) => online.jobs);
  const { periods, selectedPeriod, jobId } = state;
  const chooseWeek = async () => {
    const monday = await pickPeriod(periods, selectedPeriod);
    // Null means that the sheet was closed without an answer, and the week stays as it is.
    if (monday !== null) selectPeriod(monday);
  };
  const chooseJob = async () => {
    const job = await pickJob(jobId);
    // Compared with null and not tested for truth, because 0 is a real answer: it stands for all
    // jobs and must reach selectJob.
    if (job !== null) selectJob(job);
  };
  return (
    <div class="grow min-w-0 flex gap-8">
      <HeadChip icon="calendar" label={periodChipLabel(state)} class="flex-1" onClick={chooseWeek} />
      <HeadChip label={selectedJobLabel(jobId, jobs)} class="max-w-130" onClick={chooseJob} />
    </div>
  );
}

interface ChipProps {
  label: string;
  icon?: IconName;
  class: string;
  onClick: () => void;
}

/**
 * class is a reserved word and can't name a variable, hence width. The callers size the chip with
 * it: flex-1 lets the week take the free room, max-w-130 caps the job.
 */
const HeadChip = ({ label, icon, class: width, onClick }: ChipProps) => (
  <button
    type="button"
    class={`thumb min-w-0 min-h-32 px-12 flex items-center gap-6 rounded-16 bg-white/18 text-12 text-white ${width}`}
    onClick={onClick}
  >
    {icon && <Icon name={icon} size={14} />}
    <span class="grow min-w-0 line-clamp-2 text-left leading-[1.15]">{label}</span>
    <Icon name="chevronDown" size={14} />
  </button>
);

const RecruitTipsCard = () => (
  <section class="p-15 rounded-12 bg-surface">
    <h2 class="flex items-center gap-6 text-13 font-medium">
      <Icon name="bell" size={16} class="text-accent" />
      招聘小贴士
    </h2>
    <p class="mt-8 text-12 leading-[1.6] text-tertiary">
      数据为周期内各天明细，未按牛人去重，简单加和会略高于周报招聘进展的汇总数据（招聘数据上线初期部分数据统计还不完全，您当前看到的数据可能小于实际数据）
    </p>
  </section>
);
