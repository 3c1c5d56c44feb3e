/*
 * Shows one metric of the day with its change, and puts a small help button beside its name. A tap
 * on the tile goes to `onClick`, while the help button only opens and closes the explanation,
 * whose state lives in `Explanation` alone.
 */
import { useState } from 'preact/hooks';
import { useBackGuard } from '../../pages/index.ts';
import { Icon } from '../../ui/Icon.tsx';
import { changeColour, type DashboardMetric } from './metrics.ts';

interface Props {
  metric: DashboardMetric;
  value: number;
  /** Against the day before. */
  change: number;
  onClick: () => void;
}

/** How often one thing happened on the day; a tap on it asks for the days before. */
export function DashboardMetricTile({ metric, value, change, onClick }: Props) {
  // Both have to be six-digit hex colours, because the dark theme's shades are made by adding the
  // two alpha digits `1f`, about 12 percent.
  const [from, to] = metric.colours;
  // The tile's button is laid over the area instead of wrapping it, since a button must not
  // contain the help button. A rise of 3 reads +3; a fall brings its own minus sign.
  return (
    <div
      class="relative w-full aspect-[1.55] min-h-100 p-12 flex flex-col justify-between rounded-12 bg-linear-to-br from-(--from) to-(--to) dark:from-(--dim-from) dark:to-(--dim-to)"
      style={{ '--from': from, '--to': to, '--dim-from': `${from}1f`, '--dim-to': `${to}1f` }}
    >
      <button
        type="button"
        aria-label={`${metric.label} ${value}，较前一日 ${change}`}
        class="absolute inset-0 rounded-12 active:bg-black/5 dark:active:bg-white/10"
        onClick={onClick}
      />
      <h2 class="flex items-center text-13">
        <span class="truncate">{metric.label}</span>
        <Explanation of={metric.label} text={metric.description} />
      </h2>
      <b class="text-22 font-semibold leading-[1.2]">{value}</b>
      <p class="flex gap-3 text-12 text-tertiary">
        较前一日
        <span class={`font-medium ${changeColour(change)}`}>{change > 0 ? `+${change}` : change}</span>
      </p>
    </div>
  );
}

/** Stands over the tile until something else is touched, or the way back is taken. */
function Explanation({ of, text }: { of: string; text: string }) {
  const [isOpen, setOpen] = useState(false);
  // `isOpen` is still the value of the last drawing when it is returned. An open explanation thus
  // answers false and uses up the step back by closing; a closed one lets it through.
  useBackGuard(() => {
    setOpen(false);
    return !isOpen;
  });
  // The text is placed against the nearest positioned element around it, here the tile, so it
  // spans the tile's width and not that of the heading.
  return (
    <>
      <button
        type="button"
        aria-label={`${of}说明`}
        aria-expanded={isOpen}
        class="thumb -my-12 p-12 pl-4 text-tertiary"
        onClick={() => setOpen(!isOpen)}
        onBlur={() => setOpen(false)}
      >
        <Icon name="help" size={13} />
      </button>
      {isOpen && (
        <span
          role="status"
          class="absolute z-1 inset-x-8 top-36 px-10 py-8 rounded-8 bg-primary text-12 leading-[1.4] text-surface shadow-lg"
        >
          {text}
        </span>
      )}
    </>
  );
}
