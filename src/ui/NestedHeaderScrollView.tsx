import { type ComponentChildren, createContext } from 'preact';
import { useRef, useState } from 'preact/hooks';
import { BeginningContext, ScrollerContext, useScrolling } from './RefreshScrollView.tsx';

/** How far the page has scrolled when its header is gone. */
export const HeaderEndContext = createContext((): number => 0);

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
  const top = useRef<HTMLDivElement>(null);
  const [headerEnd] = useState(() => () => top.current?.offsetHeight ?? 0);
  const [begin] = useState(() => () => {
    const frame = scroller.current;
    if (frame) frame.scrollTop = Math.min(frame.scrollTop, headerEnd());
  });
  useScrolling(scroller, scroller, onScroll);
  return (
    <ScrollerContext.Provider value={scroller}>
      <div ref={scroller} class="relative h-full overflow-y-auto overscroll-y-contain">
        <div ref={top} class="flow-root">
          {header}
        </div>
        <HeaderEndContext.Provider value={headerEnd}>
          <BeginningContext.Provider value={begin}>
            {/* As high as the page: it never scrolls further than to where the bar stays, unless the body is long. */}
            <div class="min-h-full flex flex-col">
              {pinned && <div class="sticky top-0 z-1">{pinned}</div>}
              <div class="grow grid grid-cols-1">{children}</div>
            </div>
          </BeginningContext.Provider>
        </HeaderEndContext.Provider>
      </div>
    </ScrollerContext.Provider>
  );
}
