/*
 * Draws views per day as a line chart in one SVG, with a fixed average line and a bubble for the
 * day under the finger. LooksByDay turns the service's entries into two arrays of equal length and
 * sets the chart on a card. JobViewTrendChart picks an axis from the highest value, and its
 * helpers x and y turn an index and a value into the coordinates that grid, curve, dots and bubble
 * share. The only state is the index of the touched day, set and cleared by pointer events.
 */
import { useState } from 'preact/hooks';

interface Props {
  title: string;
  /** One for each value; every second is shown. */
  labels: readonly string[];
  values: readonly number[];
}

/**
 * In units of the viewBox, not pixels: the SVG is scaled to the width of its container. The
 * margins leave a plot of 330 - 26 - 14 = 290 by 165 - 12 - 26 = 127.
 */
const WIDTH = 330;
const HEIGHT = 165;
const LEFT = 26;
const RIGHT = 14;
const TOP = 12;
const BOTTOM = 26;

/** How often people are looked at on average. */
const AVERAGE = 2.3;

/** The widest of these steps that still gives the axis a few lines. */
const STEPS = [2, 4, 10, 20, 50, 100, 200, 500, 1000];
const MOST_LINES = 5;

/** How often something was looked at, day by day. A finger on the chart asks for one day. */
export function JobViewTrendChart({ title, labels, values }: Props) {
  // Compared with null wherever it is used, because 0 is a valid index, that of the first day.
  const [touched, setTouched] = useState<number | null>(null);
  // With the average among the candidates its line always fits on the chart, and an empty or
  // all-zero list still gives a height above 0 to divide by.
  const highest = Math.max(AVERAGE, ...values);
  // Takes the first step that leaves fewer than five intervals: for 37, steps 2 and 4 give 18.5
  // and 9.25, so 10 wins with 3.7. From 5000 on no listed step is enough, and a fifth of the
  // highest value, rounded up, is used.
  const step = STEPS.find((one) => highest / one < MOST_LINES) ?? Math.ceil(highest / MOST_LINES);
  // Runs from 0 to the first multiple that reaches the highest value: 37 with step 10 gives 0, 10,
  // 20, 30, 40. There are at least two lines, so the top below exists and is above 0.
  const lines = Array.from({ length: Math.ceil(highest / step) + 1 }, (_, line) => line * step);
  const top = lines.at(-1)!;

  // At least 1, so that a single value doesn't divide 0 by 0 but stands at the left edge.
  const last = Math.max(values.length - 1, 1);
  const x = (index: number) => LEFT + (index / last) * (WIDTH - LEFT - RIGHT);
  // SVG counts downwards, hence the subtraction: 0 lies at 139 and the top line at 12.
  const y = (value: number) => HEIGHT - BOTTOM - (value / top) * (HEIGHT - TOP - BOTTOM);
  // The first point moves the pen, the others draw to it. The same string serves twice: as the
  // line, and closed down to the zero line as the shaded area.
  const curve = values.map((value, index) => `${index ? 'L' : 'M'}${x(index)} ${y(value)}`).join('');

  // A mouse needs only to hover; a finger or pen counts only while it is pressed down.
  const touch = ({ currentTarget, clientX, buttons, pointerType }: PointerEvent) => {
    if (pointerType !== 'mouse' && !buttons) return;
    const { left, width } = (currentTarget as Element).getBoundingClientRect();
    // The inverse of x: pixels become viewBox units, then the nearest day. With seven values the
    // days are 290 / 6 ≈ 48.3 apart, so 120 on a chart 330 pixels wide gives 94 / 48.3 ≈ 1.9, day
    // index 2. The clamp below gives touches in the margins to the first or last day.
    const index = Math.round((((clientX - left) / width) * WIDTH - LEFT) / (x(1) - x(0)));
    setTouched(Math.min(Math.max(index, 0), values.length - 1));
  };
  // Also runs on cancel, which the browser sends when it takes over a vertical swipe for
  // scrolling, as touch-pan-y lets it; otherwise the bubble would stay behind.
  const letGo = () => setTouched(null);

  return (
    <figure class="text-secondary">
      <figcaption class="flex items-center gap-12 text-12">
        <span class="flex-1 text-15 font-semibold text-primary">{title}</span>
        <Legend colour="bg-accent" text="平均" />
        <Legend colour="bg-brand" text="我的" />
      </figcaption>
      <div class="relative mt-10">
        <svg
          role="img"
          aria-label={values.map((value, index) => `${labels[index]} ${value} 个查看`).join('，')}
          viewBox={`0 0 ${WIDTH} ${HEIGHT}`}
          class="block w-full overflow-visible touch-pan-y"
          fill="none"
          onPointerDown={touch}
          onPointerMove={touch}
          onPointerUp={letGo}
          onPointerLeave={letGo}
          onPointerCancel={letGo}
        >
          <linearGradient id="trend-area" x1="0" y1="0" x2="0" y2="1">
            <stop offset="0.5" class="[stop-color:var(--color-brand)]" stop-opacity="0.3" />
            <stop offset="1" class="[stop-color:var(--color-brand)]" stop-opacity="0" />
          </linearGradient>
          {lines.map((line) => (
            <g key={line} class="stroke-outline">
              <path d={`M${LEFT} ${y(line)}H${WIDTH - RIGHT}`} stroke-dasharray={line ? '4 4' : undefined} />
              <text x={LEFT - 8} y={y(line) + 4} text-anchor="end" class="fill-tertiary stroke-none text-10">
                {line}
              </text>
            </g>
          ))}
          <path d={`M${LEFT} ${y(AVERAGE)}H${WIDTH - RIGHT}`} stroke-dasharray="10 5" class="stroke-accent" />
          {values.length > 0 && (
            <>
              <path d={`${curve}V${y(0)}H${LEFT}Z`} fill="url(#trend-area)" />
              <path d={curve} class="stroke-brand" stroke-width="2" stroke-linejoin="round" />
            </>
          )}
          {touched !== null && <path d={`M${x(touched)} ${TOP}V${y(0)}`} stroke="#ffc300" stroke-width="1.5" />}
          {values.map((value, index) => (
            <g key={index}>
              <circle
                cx={x(index)}
                cy={y(value)}
                r={index === touched ? 5 : 4}
                class="fill-surface"
                stroke="#ffc300"
                stroke-opacity={index === touched ? 1 : 0.6}
                stroke-width={index === touched ? 3 : 2}
              />
              {index % 2 === 0 && (
                <text
                  x={x(index)}
                  y={HEIGHT - 8}
                  text-anchor="middle"
                  class={`text-10 font-semibold ${index === touched ? 'fill-primary' : 'fill-tertiary'}`}
                >
                  {labels[index]}
                </text>
              )}
            </g>
          ))}
        </svg>
        {touched !== null && (
          <p
            class="absolute w-80 -ml-40 py-6 rounded-8 bg-primary text-surface text-center text-12 pointer-events-none"
            style={{
              left: `clamp(40px, ${(x(touched) / WIDTH) * 100}%, calc(100% - 40px))`,
              bottom: `calc(${(1 - y(values[touched]!) / HEIGHT) * 100}% + 10px)`,
            }}
          >
            <b class="block">{labels[touched]}</b>
            {values[touched]} 个查看
          </p>
        )}
      </div>
    </figure>
  );
}

const Legend = ({ colour, text }: { colour: string; text: string }) => (
  <span class="flex items-center gap-4">
    <span class={`w-8 h-2 ${colour}`} />
    {text}
  </span>
);

interface LooksProps {
  title: string;
  /** As the service counts them; without any the chart shows a week of nothing. */
  stat: readonly { readonly day: string | null; readonly count: number | null }[];
}

/**
 * Labels and values come from the same array, so they stay aligned: a day without a name keeps its
 * place with a blank label, and a missing count is drawn as 0.
 */
export function LooksByDay({ title, stat }: LooksProps) {
  const days = stat.length > 0 ? stat : Array.from({ length: 7 }, () => ({ day: '', count: 0 }));
  return (
    <div class="mx-12 mt-10 p-15 rounded-12 bg-surface">
      <JobViewTrendChart
        title={title}
        labels={days.map(({ day }) => day ?? '')}
        values={days.map(({ count }) => count ?? 0)}
      />
    </div>
  );
}
