import { pushLocation } from '../../pages/index.ts';
import { InsightCard } from '../../ui/InsightCard.tsx';
import type { CastingReminders, WaitingCastingJob } from './centreRecords.ts';
import type { WeeklyReportDay, WeeklyReportSeries } from './weeklyReport.ts';

/** How the candidate's applications stand, and which of them are worth a word. */
export function CastingProgressCard({ reminders }: { reminders: CastingReminders }) {
  const { window_days, total_castings, locked, overdue, need_follow, same_category_available } = reminders;
  return (
    <InsightCard title="我的投递进展" note={`近 ${window_days} 天 · 共 ${total_castings} 次投递`}>
      {locked ? (
        <button
          type="button"
          class="w-full min-h-44 text-left text-13 text-orange"
          onClick={() => void pushLocation('/my/vip')}
        >
          开通会员查看本周该催的岗位与同类机会 ›
        </button>
      ) : (
        <>
          <div class="grid grid-cols-3 gap-6">
            <InsightStatBlock value={overdue} title="超时未初筛" hint="投了 7 天单位还没看" />
            <InsightStatBlock value={need_follow} title="建议跟进" hint="已过初筛但无后续" />
            <InsightStatBlock value={same_category_available} title="同类可投" hint="同科室同城在招" />
          </div>
          <InsightJobListSection
            title="该催一下的岗位"
            jobs={reminders.overdue_jobs}
            trailing={({ waited_days }) => `已等 ${waited_days} 天 ›`}
          />
          <InsightJobListSection
            title="初筛已过，主动跟进一下"
            jobs={reminders.need_follow_jobs}
            trailing={() => '去沟通 ›'}
          />
        </>
      )}
    </InsightCard>
  );
}

const InsightStatBlock = ({ value, title, hint }: { value: number; title: string; hint: string }) => (
  <p class="text-center leading-[1.35]">
    <b class="block text-22 text-report">{value}</b>
    <span class="block text-12 font-semibold">{title}</span>
    <span class="mt-2 block text-11 text-tertiary">{hint}</span>
  </p>
);

interface JobsProps {
  title: string;
  jobs: readonly WaitingCastingJob[];
  trailing: (job: WaitingCastingJob) => string;
}

const InsightJobListSection = ({ title, jobs, trailing }: JobsProps) =>
  jobs.length === 0 ? null : (
    <section class="mt-14">
      <h4 class="text-12 font-semibold text-secondary">{title}</h4>
      {jobs.map((job) => (
        <button
          key={job.job_id}
          type="button"
          class="w-full min-h-44 py-8 flex items-center gap-12 border-b border-second last:border-0 text-left active:opacity-60"
          onClick={() => void pushLocation('/job/detail', job.job_id)}
        >
          <span class="grow min-w-0 line-clamp-2 text-14 leading-[1.4]">{job.job_title}</span>
          <span class="shrink-0 text-12 text-tertiary">{trailing(job)}</span>
        </button>
      ))}
    </section>
  );

interface ReportProps {
  series: readonly WeeklyReportSeries[];
  selected: number;
  onSelect: (index: number) => void;
}

/** Who was interested in the candidate, day by day. */
export function WeeklyReportCard({ series, selected, onSelect }: ReportProps) {
  const shown = series[Math.min(selected, series.length - 1)];
  if (!shown) return null;
  return (
    <InsightCard title="专属数据报告" note="近 7 天">
      <div role="tablist" class="flex gap-8">
        {series.map((one, index) => (
          <button
            key={one.name}
            type="button"
            role="tab"
            aria-selected={one === shown}
            class={`flex-1 py-10 rounded-10 leading-[1.3] ${one === shown ? 'bg-navy text-white' : 'bg-second'}`}
            onClick={() => onSelect(index)}
          >
            <b class={`block text-22 ${one === shown ? 'text-gilt-soft' : ''}`}>{one.total}</b>
            <span class="text-12">{one.name}</span>
          </button>
        ))}
      </div>
      <p class="mt-12 mb-8 text-12 text-tertiary">
        近 7 天{shown.name}共 {shown.total} {shown.unit}
      </p>
      <ol class="min-h-110 flex items-end">
        {shown.days.map((day) => (
          <WeeklyReportBar key={day.label} day={day} />
        ))}
      </ol>
    </InsightCard>
  );
}

const WeeklyReportBar = ({ day: { label, count, percentage } }: { day: WeeklyReportDay }) => (
  <li class="flex-1 flex flex-col items-center gap-4 text-11 text-tertiary">
    {count}
    <span class="w-14 h-72 flex items-end rounded-7 overflow-hidden bg-second">
      <span class="w-full rounded-7 bg-linear-to-b from-[#f9dda4] to-[#c9a962]" style={{ height: `${percentage}%` }} />
    </span>
    <span class="text-10">{label}</span>
  </li>
);
