import { useState } from 'preact/hooks';
import { axisLines } from './trendAxis.ts';

export interface TrendChartPoint {
  /** Under the bar. */
  day: string;
  /** Above the chart, while the bar is chosen. */
  date: string;
  value: number;
}

interface Props {
  points: readonly TrendChartPoint[];
  /** What is counted. */
  label: string;
}

/** One bar for each day; the chosen one, at first the latest, is told above the chart. */
export function TrendBarChart({ points, label }: Props) {
  const [touched, setTouched] = useState(points.length - 1);
  if (points.length === 0) return null;
  const chosen = Math.min(touched, points.length - 1);
  const { date, value } = points[chosen]!;
  const lines = axisLines(points.map((point) => point.value));
  const top = lines.at(-1)!;

  const follow = ({ currentTarget, clientX, buttons }: PointerEvent) => {
    if (!buttons) return;
    const { left, width } = (currentTarget as Element).getBoundingClientRect();
    const index = Math.floor(((clientX - left) / width) * points.length);
    setTouched(Math.min(Math.max(index, 0), points.length - 1));
  };

  return (
    <figure aria-label={label}>
      <figcaption
        aria-live="polite"
        class="min-h-36 px-12 py-8 flex items-center gap-6 rounded-8 bg-brand/8 dark:bg-brand/20 text-12"
      >
        <span class="grow">{date}</span>
        <span class="size-8 rounded-2 bg-brand" />
        <span class="text-secondary">{label}</span>
        <b class="text-14">{value}</b>
      </figcaption>
      <div class="mt-16 pl-34">
        <div class="relative h-180">
          {lines.map((line) => (
            <div
              key={line}
              class="absolute inset-x-0 border-t border-dashed border-outline"
              style={{ bottom: `${(line / top) * 100}%` }}
            >
              <span class="absolute right-full pr-8 -translate-y-1/2 text-10 text-tertiary">{line}</span>
            </div>
          ))}
          <div class="absolute inset-0 flex touch-pan-y" onPointerDown={follow} onPointerMove={follow}>
            {points.map((point, index) => (
              <button
                key={index}
                type="button"
                aria-label={`${point.date} ${label} ${point.value}`}
                aria-pressed={index === chosen}
                class="relative flex-1 min-w-0 flex flex-col justify-end items-center before:absolute before:inset-y-0 before:left-1/2 before:border-l before:border-dashed before:border-outline"
                onClick={() => setTouched(index)}
              >
                <span
                  class={`relative w-18 max-w-4/5 rounded-t-4 transition-[height] duration-150 ${index === chosen ? 'bg-[#0459c7]' : 'bg-brand'}`}
                  style={{ height: `${(point.value / top) * 100}%` }}
                />
              </button>
            ))}
          </div>
        </div>
        <div aria-hidden="true" class="h-24 flex items-end text-10 text-tertiary">
          {points.map((point, index) => (
            <span key={index} class={`flex-1 min-w-0 text-center ${index === chosen ? 'font-semibold text-primary' : ''}`}>
              {point.day}
            </span>
          ))}
        </div>
      </div>
    </figure>
  );
}
