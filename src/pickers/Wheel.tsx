import { useLayoutEffect, useRef } from 'preact/hooks';
import { haptic } from '../platform/haptics.ts';

export interface WheelColumn {
  /** What the wheel chooses, for whoever does not see it. */
  label: string;
  count: number;
  textAt: (row: number) => string;
  /** Where the wheel stands. */
  row: number;
  /** Only where long texts are written smaller. */
  sizeOf?: (text: string) => number;
}

export interface WheelSize {
  height: number;
  rowHeight: number;
  textSize: number;
}

interface WheelsProps extends WheelSize {
  /** An empty place has no wheel at present. */
  columns: readonly (WheelColumn | null)[];
  /** A person has turned a wheel and let it come to rest; wheels that the app moves tell nothing. */
  onTurn: (column: number, row: number) => void;
  class?: string;
}

/** Rows grow faint away from the chosen one; beside it the surface still covers four tenths of them. */
const shade = 'absolute inset-x-0 pointer-events-none from-surface to-transparent to-167%';

/** Wheels side by side, with the chosen rows on one band. */
export const Wheels = ({ columns, onTurn, class: classes = 'px-8 gap-16', ...size }: WheelsProps) => (
  <div
    class={`relative flex bg-surface text-primary ${classes}`}
    style={{ height: size.height, fontSize: size.textSize }}
  >
    <div class="absolute inset-x-8 top-1/2 -translate-y-1/2 rounded-8 bg-chip" style={{ height: size.rowHeight }} />
    {columns.map((column, i) =>
      column ? (
        <Wheel key={i} {...column} {...size} onTurn={(row) => onTurn(i, row)} />
      ) : (
        <div key={i} class="grow basis-0" />
      ),
    )}
    <div class={`${shade} top-0 bg-linear-to-b`} style={{ height: (size.height - size.rowHeight) / 2 }} />
    <div class={`${shade} bottom-0 bg-linear-to-t`} style={{ height: (size.height - size.rowHeight) / 2 }} />
  </div>
);

/** A wheel that nobody holds has come to rest after this long without movement. */
const RESTS_AFTER = 80;
/** Rows drawn on each side: further than one flick of a thumb carries. */
const REACH = 100;

type WheelProps = WheelColumn & WheelSize & { onTurn: (row: number) => void };

/** The browser's own scrolling turns it, so a flick runs out as everywhere else on the phone. */
function Wheel(props: WheelProps) {
  const { label, count, textAt, sizeOf, row, height, rowHeight, onTurn } = props;
  const box = useRef<HTMLDivElement>(null);
  const newest = useRef(props);
  newest.current = props;
  const passing = useRef(row);
  const held = useRef(false);
  /** Where a tapped row is on its way to the middle. */
  const aim = useRef<number | null>(null);
  const stopWatching = useRef<() => void>(undefined);

  useLayoutEffect(() => {
    passing.current = row;
    aim.current = null;
    box.current?.scrollTo({ top: row * rowHeight, behavior: 'instant' });
  }, [row, count]);
  useLayoutEffect(() => () => stopWatching.current?.(), []);

  const place = () => (box.current?.scrollTop ?? 0) / rowHeight;
  const rest = () => {
    stopWatching.current?.();
    const at = aim.current ?? Math.round(place());
    aim.current = null;
    if (at !== newest.current.row && at < newest.current.count) newest.current.onTurn(at);
  };
  const glideTo = (at: number) => {
    aim.current = at;
    box.current?.scrollTo({ top: at * rowHeight, behavior: 'smooth' });
  };
  /** A touch elsewhere can stop a running wheel between two rows. */
  const restOnRow = () => {
    aim.current = null;
    const at = Math.round(place());
    if (Math.abs(place() - at) < 0.02) rest();
    else glideTo(at);
  };
  const watch = () => {
    stopWatching.current?.();
    const timer = setTimeout(() => held.current || restOnRow(), RESTS_AFTER);
    // Whoever taps "确定" while the wheel still runs means the row that is in sight.
    const touched = ({ target }: PointerEvent) => !box.current?.contains(target as Node) && rest();
    window.addEventListener('pointerdown', touched, true);
    stopWatching.current = () => {
      clearTimeout(timer);
      window.removeEventListener('pointerdown', touched, true);
    };
  };
  const scrolled = () => {
    watch();
    const at = Math.round(place());
    if (at === passing.current) return;
    passing.current = at;
    haptic('tick');
  };
  const hold = (isHeld: boolean) => () => {
    held.current = isHeld;
    if (isHeld) aim.current = null;
    else watch();
  };

  const first = Math.max(0, row - (row % REACH) - REACH);
  const shown = Math.min(count, row - (row % REACH) + 2 * REACH) - first;
  // What the input counts, so that "up" is the row above.
  const below = count - 1 - row;
  // A screen reader's finger meets the rows, and their fieldset leads it to the input.
  return (
    <fieldset class="relative grow basis-0 min-w-0">
      <input
        type="range"
        aria-label={label}
        aria-valuetext={textAt(row)}
        // In a range of 40 steps or more the engine has a screen reader skip rows.
        min={Math.max(below - 19, 0)}
        max={Math.min(below + 19, count - 1)}
        value={below}
        class="peer absolute size-full opacity-0 pointer-events-none"
        onInput={({ currentTarget }) => onTurn(count - 1 - Number(currentTarget.value))}
      />
      <div
        ref={box}
        aria-hidden
        tabIndex={-1}
        class="h-full overflow-y-auto overscroll-contain touch-pan-y contain-strict snap-y snap-mandatory no-scrollbar peer-focus-visible:outline-2 outline-brand-400 -outline-offset-2"
        onScroll={scrolled}
        onTouchStart={hold(true)}
        onTouchEnd={hold(false)}
        onTouchCancel={hold(false)}
      >
        <div
          style={{
            height: count * rowHeight + height - rowHeight,
            paddingTop: (height - rowHeight) / 2 + first * rowHeight,
          }}
        >
          {Array.from({ length: Math.max(shown, 0) }, (_, i) => first + i).map((one) => (
            <div
              key={one}
              class="snap-center flex items-center justify-center text-center leading-[1.2]"
              style={{ height: rowHeight, fontSize: sizeOf?.(textAt(one)) }}
              onClick={() => glideTo(one)}
            >
              {textAt(one)}
            </div>
          ))}
        </div>
      </div>
    </fieldset>
  );
}
