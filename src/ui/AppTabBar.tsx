import type { ComponentChildren, RefObject } from 'preact';
import { useLayoutEffect, useRef } from 'preact/hooks';

/** Takes the indicator along while a finger draws the pages: 0.5 is halfway from the first tab to the second. */
export type FollowTabs = (place: number) => void;

interface Props {
  tabs: readonly ComponentChildren[];
  index: number;
  onTap: (index: number) => void;
  /** Give it to the pages below: `onMove={(place) => follow.current?.(place)}`. */
  follow?: RefObject<FollowTabs | null>;
  /** The line under the selected tab; `null` leaves it out. */
  indicatorClass?: string | null;
  selectedClass?: string;
  otherClass?: string;
  /** The space around each tab. */
  tabClass?: string;
  bottomLine?: boolean;
}

/** Tabs in a row that scrolls when it is too long; the selected one moves to the middle. */
export function AppTabBar({
  tabs,
  index,
  onTap,
  follow,
  indicatorClass = 'h-2 rounded-1 bg-brand',
  selectedClass = 'text-16 font-semibold text-primary',
  otherClass = 'text-16 font-medium text-secondary',
  tabClass = 'pl-16 pr-12',
  bottomLine = false,
}: Props) {
  const bar = useRef<HTMLDivElement>(null);
  const indicator = useRef<HTMLDivElement>(null);

  const moveTo = (place: number, animated: boolean) => {
    const labels = bar.current?.querySelectorAll<HTMLElement>('[data-label]');
    const [from, to] = [labels?.[Math.floor(place)], labels?.[Math.ceil(place)]];
    if (!indicator.current || !from || !to) return;
    const between = (a: number, b: number) => a + (b - a) * (place - Math.floor(place));
    const { style } = indicator.current;
    style.transition = animated ? '' : 'none';
    style.width = `${between(from.offsetWidth, to.offsetWidth)}px`;
    style.transform = `translateX(${between(from.offsetLeft, to.offsetLeft)}px)`;
  };

  /** Brings the selected tab to the middle of the row. */
  const centre = (behavior: ScrollBehavior) => {
    const row = bar.current;
    const tab = row?.querySelector<HTMLElement>('[aria-selected=true]');
    if (row && tab) row.scrollTo({ left: tab.offsetLeft + tab.offsetWidth / 2 - row.clientWidth / 2, behavior });
  };

  const drawn = useRef<number | null>(null);
  useLayoutEffect(() => {
    const isFirst = drawn.current === null;
    drawn.current = index;
    if (isFirst) return;
    moveTo(index, true);
    centre('smooth');
  }, [index]);

  useLayoutEffect(() => {
    if (follow) follow.current = (place) => moveTo(place, Number.isInteger(place));
    let isNew = true;
    // Tells the first place too, once the page has been laid out: measured earlier, all of it would be laid out twice.
    // Later, another width, another text size or a font that arrives late moves the tabs.
    const resized = new ResizeObserver(() => {
      moveTo(drawn.current ?? 0, false);
      if (isNew) centre('instant');
      isNew = false;
    });
    for (const part of bar.current?.querySelectorAll('button, [data-label]') ?? []) resized.observe(part);
    return () => resized.disconnect();
  }, [follow, tabs.length]);

  return (
    <div
      ref={bar}
      role="tablist"
      class={`relative min-h-48 shrink-0 flex overflow-x-auto no-scrollbar ${bottomLine ? 'border-b border-second' : ''}`}
    >
      {tabs.map((tab, i) => (
        <button
          key={i}
          type="button"
          role="tab"
          aria-selected={i === index}
          aria-description={`Tab ${i + 1} of ${tabs.length}`}
          class={`shrink-0 flex items-center whitespace-nowrap transition-colors duration-200 ${tabClass} ${i === index ? selectedClass : otherClass}`}
          onClick={() => onTap(i)}
        >
          <span data-label>{tab}</span>
        </button>
      ))}
      {indicatorClass !== null && tabs.length > 0 && (
        <div ref={indicator} class={`tab-indicator absolute left-0 bottom-0 ${indicatorClass}`} />
      )}
    </div>
  );
}
