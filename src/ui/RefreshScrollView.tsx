import { type ComponentChildren, createContext, type RefObject } from 'preact';
import { useContext, useLayoutEffect, useRef, useState } from 'preact/hooks';
import { LoadingPulse } from './LoadingView.tsx';
import { type ListHeader, RefreshController } from './RefreshController.ts';
import { usePullDown } from './usePullDown.ts';

/** The element that scrolls for everything inside it; a list in there brings no scrolling of its own. */
export const ScrollerContext = createContext<RefObject<HTMLElement | null> | null>(null);

/** Takes what scrolls back to where its list begins. */
export const BeginningContext = createContext(() => {});

interface Props {
  /** Called by a pull-down. The head waits for the promise; false or a failure says that nothing came. */
  onRefresh?: () => unknown;
  controller?: RefreshController;
  onScroll?: (offset: number, towardsEnd: boolean) => void;
  class?: string;
  children?: ComponentChildren;
}

const texts: Record<ListHeader, string> = {
  idle: '下拉刷新',
  ready: '松开刷新',
  refreshing: '加载中...',
  completed: '加载成功',
  failed: '加载失败',
};

/** Content that scrolls and can be pulled down to be loaded anew. */
export function RefreshScrollView({ onRefresh, controller, onScroll, class: classes = '', children }: Props) {
  const outer = useContext(ScrollerContext);
  const own = useRef<HTMLDivElement>(null);
  const scroller = outer ?? own;
  const content = useRef<HTMLDivElement>(null);
  const [ownController] = useState(() => new RefreshController());
  const pulled = controller ?? ownController;
  usePullDown(scroller, content, pulled, onRefresh);
  useScrolling(scroller, content, onScroll);
  useLayoutEffect(() => {
    pulled.scroller = scroller.current;
  });
  const begin = useContext(BeginningContext);
  const [beginHere] = useState(() => () => own.current?.scrollTo(0, 0));
  return (
    <ScrollerContext.Provider value={scroller}>
      <BeginningContext.Provider value={outer ? begin : beginHere}>
        <div
          ref={own}
          class={`${outer ? 'overflow-clip' : 'h-full overflow-y-auto overscroll-y-contain'} relative ${classes}`}
        >
          <div ref={content} class="relative min-h-full">
            {onRefresh && <PullHeader controller={pulled} />}
            {children}
          </div>
        </div>
      </BeginningContext.Provider>
    </ScrollerContext.Provider>
  );
}

/** Draws itself anew while the finger moves, and nothing of the content below it. */
function PullHeader({ controller }: { controller: RefreshController }) {
  const [, redraw] = useState({});
  useLayoutEffect(() => controller.watch(() => redraw({})), [controller]);
  const { header } = controller;
  return (
    <div class="absolute inset-x-0 -top-60 h-60 pt-6 pr-30 flex items-center justify-center text-13 text-secondary">
      {header !== 'idle' && <LoadingPulse width={65} />}
      <span role="status">{texts[header]}</span>
    </div>
  );
}

/** Tells of every movement while the content is in sight: a hidden tab may share its scroller with the shown one. */
export function useScrolling(
  scroller: RefObject<HTMLElement | null>,
  content: RefObject<HTMLElement | null>,
  onScroll: Props['onScroll'],
): void {
  const newest = useRef(onScroll);
  newest.current = onScroll;
  useLayoutEffect(() => {
    const frame = scroller.current;
    if (!frame) return;
    let last = frame.scrollTop;
    const scrolled = () => {
      const offset = frame.scrollTop;
      // Entries that turn out lower than expected draw the end back: nobody has scrolled towards the top.
      const isAtEnd = offset + frame.clientHeight >= frame.scrollHeight - 1;
      if (offset !== last && content.current?.offsetParent) newest.current?.(offset, offset > last || isAtEnd);
      last = offset;
    };
    // Heard before a list draws what comes into sight: reading the place afterwards would lay everything out at once.
    const options = { passive: true, capture: true };
    frame.addEventListener('scroll', scrolled, options);
    return () => frame.removeEventListener('scroll', scrolled, options);
  }, [scroller]);
}
