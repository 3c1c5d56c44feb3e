import { useState } from 'preact/hooks';
import { valueAxis } from './chartAxis.ts';

interface TrendChartPoint {
  /** Under the bar, as short as "12.31". */
  day: string;
  date: string;
  value: number;
}

interface Props {
  points: readonly TrendChartPoint[];
  /** What is counted. */
  name: string;
}

const MOST_LABELS = 8;

/** One figure over the last days. The newest is selected; a tap on another bar says what it stands for. */
export function TrendBarChart({ points, name }: Props) {
  const last = points.length - 1;
  const [touched, setTouched] = useState(last);
  const index = Math.min(Math.max(touched, 0), last);
  const selected = points[index];
  if (!selected) return null;
  const lines = valueAxis(points.map(({ value }) => value));
  const top = lines.at(-1)!;
  const labelEvery = Math.ceil(points.length / MOST_LABELS);
  return (
    <figure>
      <figcaption class="px-12 py-8 flex items-center gap-6 rounded-8 bg-tint text-13 text-secondary">
        <span class="grow">{selected.date}</span>
        <span class="size-8 rounded-2 bg-brand" />
        {name}
        <b class="text-15 text-primary">{selected.value}</b>
      </figcaption>
      <div class="relative mt-16 h-180 pl-34 pb-24">
        <div class="relative h-full">
          {lines.map((line) => (
            <div
              key={line}
              class="absolute inset-x-0 border-t border-dashed border-outline"
              style={{ bottom: `${(line / top) * 100}%` }}
            >
              <span class="absolute -left-34 w-28 -translate-y-1/2 text-right text-10 text-tertiary">{line}</span>
            </div>
          ))}
          <div class="relative h-full flex">
            {points.map(({ day, date, value }, i) => (
              <button
                key={i}
                type="button"
                aria-pressed={i === index}
                aria-label={`${date} ${name} ${value}`}
                class="relative flex-1 min-w-0 px-1 flex items-end justify-center before:absolute before:inset-y-0 before:left-1/2 before:border-l before:border-dashed before:border-outline"
                onClick={() => setTouched(i)}
              >
                <span
                  class={`relative w-full max-w-18 rounded-t-4 transition-[height,background-color] duration-150 ${i === index ? 'bg-on-tint' : 'bg-brand'}`}
                  style={{ height: `${(value / top) * 100}%` }}
                />
                {(last - i) % labelEvery === 0 && (
                  <span class="absolute top-full mt-6 text-10 text-tertiary whitespace-nowrap">{day}</span>
                )}
              </button>
            ))}
          </div>
        </div>
      </div>
    </figure>
  );
}
