import type { ComponentChildren } from 'preact';
import { useRef } from 'preact/hooks';
import { ScrollerContext, useScrolling } from './RefreshScrollView.tsx';

interface Props {
  /** Scrolls away above the body. */
  header: ComponentChildren;
  /** Stays at the top once the header is gone: a row of tabs, a filter. */
  pinned?: ComponentChildren;
  onScroll?: (offset: number, towardsEnd: boolean) => void;
  /** Lists in here scroll with the page. */
  children: ComponentChildren;
}

/** One scrolling page of a header, a bar that stays, and a body. */
export function NestedHeaderScrollView({ header, pinned, onScroll, children }: Props) {
  const scroller = useRef<HTMLDivElement>(null);
  useScrolling(scroller, scroller, onScroll);
  return (
    <ScrollerContext.Provider value={scroller}>
      <div ref={scroller} class="relative h-full overflow-y-auto overscroll-contain">
        {header}
        {pinned && <div class="sticky top-0 z-1">{pinned}</div>}
        <div class="min-h-full">{children}</div>
      </div>
    </ScrollerContext.Provider>
  );
}
