/*
 * Draws the entries as a ring in SVG with a legend beside it. Each entry is a whole circle of the
 * same radius, of which one dash is painted, pushed round by the lengths of the entries before it.
 * The arcs come from the counts, whereas the legend prints the `share` that the entry brings
 * along. Without entries a note takes the place of both.
 */
import type { DistributionEntry } from './audience.ts';
import { NoFigures } from './FiguresPage.tsx';

const SIZE = 120;
const RING = 26;
/**
 * Half of a stroke lies outside its path, so a radius of (120 - 26) / 2 = 47 keeps the ring just
 * within the box.
 */
const RADIUS = (SIZE - RING) / 2;
const AROUND = 2 * Math.PI * RADIUS;
const GAP = 2;

/** Who the people are, as a ring with its legend, which stands below where it has no room beside it. */
export function AudienceDistributionChart({
  title,
  entries,
}: {
  title: string;
  entries: readonly DistributionEntry[];
}) {
  if (entries.length === 0) return <NoFigures class="h-120" />;
  const all = entries.reduce((sum, { count }) => sum + count, 0);
  // A single entry closes the ring without a gap.
  const gap = entries.length > 1 ? GAP : 0;
  let before = 0;
  return (
    <figure aria-label={title} class="flex flex-wrap items-center gap-x-16 gap-y-12">
      <div class="relative mx-auto shrink-0 size-120">
        <svg viewBox={`0 0 ${SIZE} ${SIZE}`} fill="none" class="-rotate-90" aria-hidden="true">
          {entries.map(({ label, count, colour }) => {
            // Counts of 3 and 1 share a way round of about 295.3 as 221.5 and 73.8. The second
            // starts at 221.5, which is why `before` has to grow in drawing order.
            const length = (count / all) * AROUND;
            const start = before;
            before += length;
            return (
              <circle
                key={label}
                cx={SIZE / 2}
                cy={SIZE / 2}
                r={RADIUS}
                stroke={colour}
                stroke-width={RING}
                stroke-dasharray={`${Math.max(length - gap, 0.5)} ${AROUND}`}
                stroke-dashoffset={-start}
                class="transition-all duration-150"
              />
            );
          })}
        </svg>
        <figcaption class="absolute inset-0 grid place-items-center text-12 font-medium">{title}</figcaption>
      </div>
      <ul class="grow grid gap-6 text-12 whitespace-nowrap">
        {entries.map(({ label, count, colour, share }) => (
          <li key={label} class="flex items-center gap-6">
            <span class="shrink-0 size-8 rounded-full" style={{ background: colour }} />
            <span class="grow text-secondary">{label}</span>
            <span class="text-tertiary">
              {count}人 · {share}%
            </span>
          </li>
        ))}
      </ul>
    </figure>
  );
}
