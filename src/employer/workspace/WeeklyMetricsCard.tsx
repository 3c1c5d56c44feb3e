/*
 * Prints the metrics of the week group by group, each with last week's number and the change
 * between the two. Both numbers come out of one report, where prev holds the week before.
 */
import { changeColour, formatWeekChange, metricGroups, metricLabelOf, metricValue } from './metrics.ts';
import type { RecruitWeeklyReport } from './records.ts';

/** What happened in the week, beside the week before it. */
export const WeeklyMetricsCard = ({ report }: { report: RecruitWeeklyReport | null }) => (
  <div class="grid gap-12">
    {metricGroups.map(({ title, colour, metrics }) => (
      <section
        key={title}
        class="px-12 py-14 rounded-12 bg-surface"
        style={{ backgroundImage: `linear-gradient(${colour}0f, ${colour}0f)` }}
      >
        <h2 class="mb-4 flex items-center gap-8 text-14 font-semibold">
          <span class="w-4 h-14 rounded-2" style={{ background: colour }} />
          {title}
        </h2>
        {metrics.map((key) => {
          // Without a report both are 0, so the row stays and reads 0 with a change of 0%. The
          // colour follows the plain difference and not the rounded percentage: 1001 after 1000 is
          // red although it reads +0%.
          const [now, before] = [metricValue(report?.metrics, key), metricValue(report?.prev, key)];
          return (
            <div key={key} class="min-h-48 flex items-center">
              <span class="grow min-w-0 truncate text-13 text-secondary">{metricLabelOf(key)}</span>
              <b class="text-20 font-semibold">{now}</b>
              <span class="ml-10 w-82 text-right text-12 leading-[1.5] text-tertiary">
                上周 {before}
                <span class={`block font-medium ${changeColour(now - before)}`}>{formatWeekChange(now, before)}</span>
              </span>
            </div>
          );
        })}
      </section>
    ))}
  </div>
);
