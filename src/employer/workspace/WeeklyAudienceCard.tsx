/*
 * Shows how the week's candidates spread over years of work, education and expected salary, for
 * one tab at a time. The card keeps no state: the open tab comes in as a key, and a tap reports
 * the new key through onTab for the caller to pass back. That key picks the group of people, whose
 * buckets become chart entries. The job's requirements follow whenever the audience has them,
 * whatever the tab.
 */
import { AudienceDistributionChart } from './AudienceDistributionChart.tsx';
import { audienceTabs, distributions, hasAnybody, toDistributionEntries } from './audience.ts';
import { NoFigures } from './FiguresPage.tsx';
import type { JobRequirementSummary, WeeklyAudience } from './records.ts';

interface Props {
  audience: WeeklyAudience | null;
  /**
   * Serves twice: it marks the tab with the same key, and finds the people under that key in the
   * audience.
   */
  tab: string;
  onTab: (key: string) => void;
}

/** Who the week's candidates were, by what brought them and the recruiter together. */
export function WeeklyAudienceCard({ audience, tab, onTab }: Props) {
  // Undefined while there is no audience or no group under this key. The heading then counts 0,
  // and NoFigures takes the place of the charts.
  const people = audience?.tabs?.[tab];
  return (
    <section class="p-15 rounded-12 bg-surface">
      <h2 class="flex items-baseline gap-8 text-16 font-medium">
        求职者概览
        <span class="text-12 font-normal text-tertiary">共{people?.total ?? 0}人</span>
      </h2>
      <div role="tablist" class="mt-12 mb-16 flex flex-wrap gap-8">
        {audienceTabs.map(({ key, label }) => (
          <button
            key={key}
            type="button"
            role="tab"
            aria-selected={key === tab}
            class={`thumb h-32 px-16 rounded-16 text-12 whitespace-nowrap ${key === tab ? 'bg-brand text-on-brand font-medium' : 'bg-chip text-secondary'}`}
            onClick={() => onTab(key)}
          >
            {label}
          </button>
        ))}
      </div>
      {people && hasAnybody(people) ? (
        <div class="grid gap-20">
          {distributions.map(({ title, field, palette }) => (
            <AudienceDistributionChart
              key={field}
              title={title}
              entries={toDistributionEntries(people[field], palette)}
            />
          ))}
        </div>
      ) : (
        <NoFigures class="h-160" />
      )}
      {audience?.requirement && <Requirements {...audience.requirement} />}
    </section>
  );
}

/**
 * An empty value becomes a dash, so the three rows keep their places.
 */
const Requirements = ({ education, experience, salary }: JobRequirementSummary) => (
  <dl class="mt-16 p-12 grid grid-cols-[72px_1fr] gap-y-8 items-baseline rounded-8 bg-chip">
    {[
      ['学历要求', education],
      ['经验要求', experience],
      ['薪资范围', salary],
    ].map(([name, value]) => (
      <>
        <dt class="text-12 text-tertiary">{name}</dt>
        <dd class="truncate text-13">{value || '—'}</dd>
      </>
    ))}
  </dl>
);
