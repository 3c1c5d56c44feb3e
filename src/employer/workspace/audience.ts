/*
 * Lists the tabs and distributions of the audience card, and turns counted buckets into coloured
 * chart entries with shares. The field of a distribution names the property to read from a tab, so
 * the card and hasAnybody go by the same table.
 */
import type { AudienceBucket, AudienceTab } from './records.ts';

export const audienceTabs = [
  { key: 'view', label: '查看' },
  { key: 'chat', label: '沟通' },
  { key: 'cast', label: '投递' },
  { key: 'interview', label: '面试' },
] as const;

interface Distribution {
  title: string;
  field: 'work_year' | 'education' | 'salary';
  palette: readonly string[];
}

export const distributions: readonly Distribution[] = [
  {
    title: '工作年限',
    field: 'work_year',
    palette: ['#165dff', '#3491fa', '#69b1ff', '#94bfff', '#bedaff', '#e8f3ff'],
  },
  { title: '学历', field: 'education', palette: ['#722ed1', '#9254de', '#b37feb', '#d3adf7', '#efdbff'] },
  { title: '期望薪资', field: 'salary', palette: ['#ff7d00', '#ff9a2e', '#ffb65d', '#ffd591', '#ffe7ba', '#fff3e8'] },
];

export interface DistributionEntry {
  label: string;
  count: number;
  colour: string;
  /** In whole per cent of all entries. */
  share: number;
}

/** Who is there. A bucket keeps its colour, whether or not anybody is in those before it. */
export function toDistributionEntries(
  buckets: readonly AudienceBucket[],
  palette: readonly string[],
): DistributionEntry[] {
  // Colours are given out before empty buckets are dropped, since filtering first would shift the
  // index.
  const entries = buckets
    .map(({ label, count }, index) => ({
      label: label ?? '',
      count: count ?? 0,
      colour: palette[index % palette.length]!,
    }))
    .filter(({ count }) => count > 0);
  // The filter leaves counts above 0, so the sum is 0 just when there are no entries, and then
  // nothing is divided by it.
  const all = entries.reduce((sum, { count }) => sum + count, 0);
  // Each share is rounded by itself, so they need not add up to 100: three equal buckets give 33
  // each, 99 together.
  return entries.map((entry) => ({ ...entry, share: Math.round((entry.count * 100) / all) }));
}

export const hasAnybody = (tab: AudienceTab): boolean =>
  distributions.some(({ field }) => tab[field].some(({ count }) => (count ?? 0) > 0));
