import './rangeSlider.css';

interface Props {
  /** What a screen reader calls the two ends. */
  labels: readonly [start: string, end: string];
  min: number;
  max: number;
  value: readonly [start: number, end: number];
  onChange: (value: [start: number, end: number]) => void;
}

/** Picks a range in whole steps; neither end passes the other. */
export function RangeSlider({ labels, min, max, value: [start, end], onChange }: Props) {
  const shareOf = (at: number) => ((at - min) / (max - min)) * 100;
  const thumb = (index: 0 | 1) => (
    <input
      type="range"
      aria-label={labels[index]}
      min={min}
      max={max}
      value={index === 0 ? start : end}
      // Two thumbs at the far end: the one that can still move lies on top.
      class={index === 0 && start > (min + max) / 2 ? 'z-1' : ''}
      onInput={({ currentTarget }) => {
        const at = Number(currentTarget.value);
        const next: [number, number] = index === 0 ? [Math.min(at, end), end] : [start, Math.max(at, start)];
        currentTarget.value = `${next[index]}`;
        onChange(next);
      }}
    />
  );
  return (
    <div class="range-slider relative h-44">
      {/* The thumbs' centres stay half a thumb away from the ends. */}
      <div class="absolute inset-x-14 top-20 h-4 rounded-2 bg-second">
        <div
          class="absolute inset-y-0 rounded-2 bg-brand"
          style={{ left: `${shareOf(start)}%`, right: `${100 - shareOf(end)}%` }}
        />
      </div>
      {thumb(0)}
      {thumb(1)}
    </div>
  );
}
