import type { ComponentChildren } from 'preact';
import { useContext, useRef } from 'preact/hooks';
import { HeaderEndContext } from './NestedHeaderScrollView.tsx';
import { ScrollerContext, useScrolling } from './RefreshScrollView.tsx';

// What a scrolling page keeps at its top: `<NestedHeaderScrollView pinned={<CardPinnedBar>…</CardPinnedBar>}>`.

interface Props {
  children: ComponentChildren;
}

export const CardPinnedBar = ({ children }: Props) => <div class="bg-surface">{children}</div>;

const PADDING = 10;
const LEAST_PADDING = 4;
const SHRINKS_WITHIN = 12;

/** Draws in while the first rows scroll under it. What lies below keeps its place, so that nothing jumps. */
export function WeeklyReportPinnedBar({ children }: Props) {
  const scroller = useContext(ScrollerContext)!;
  const headerEnd = useContext(HeaderEndContext);
  const bar = useRef<HTMLDivElement>(null);
  useScrolling(scroller, bar, (offset) => {
    const drawnIn = Math.min(Math.max((offset - headerEnd()) / SHRINKS_WITHIN, 0), 1);
    if (bar.current) bar.current.style.paddingBlock = `${PADDING - (PADDING - LEAST_PADDING) * drawnIn}px`;
  });
  return (
    <div class="h-52 pointer-events-none">
      <div ref={bar} class="px-16 bg-band text-on-brand pointer-events-auto" style={{ paddingBlock: PADDING }}>
        <div class="h-32 flex items-center">{children}</div>
      </div>
    </div>
  );
}
