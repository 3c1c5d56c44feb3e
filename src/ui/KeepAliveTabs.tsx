import { type ComponentChildren, createContext } from 'preact';
import { useContext, useLayoutEffect, useRef, useState } from 'preact/hooks';
import { ScrollerContext } from './RefreshScrollView.tsx';

interface Props {
  /** The shown page; another index moves there. */
  index: number;
  onIndexChange?: (index: number) => void;
  /** Makes the page at this index, when it is first shown. */
  children: (index: number) => ComponentChildren;
  count: number;
  /** A finger may draw the next page in; without it the pages change at once. */
  swipe?: boolean;
}

/** Whether the tab around this view is the shown one. */
export const TabShownContext = createContext(true);
export const useTabShown = (): boolean => useContext(TabShownContext);

/** Pages side by side. Each is made when it is first shown and keeps its state, its scrolling and its typed text. */
export function KeepAliveTabs({ index, onIndexChange, children, count, swipe = true }: Props) {
  const scrollsWithPage = useContext(ScrollerContext) !== null;
  const track = useRef<HTMLDivElement>(null);
  const [made, setMade] = useState<ReadonlySet<number>>(() => new Set([index]));
  const [moving, setMoving] = useState(false);
  const slides = swipe && !scrollsWithPage;
  if (!made.has(index)) setMade(new Set([...made, index]));

  const at = useRef(index);
  useLayoutEffect(() => {
    const frame = track.current;
    if (!frame || !slides) return;
    const target = index * frame.clientWidth;
    if (Math.abs(frame.scrollLeft - target) < 1) return;
    // Over several pages the way would lead through ones that were never made.
    const near = Math.abs(index - at.current) === 1;
    frame.scrollTo({ left: target, behavior: near ? 'smooth' : 'instant' });
    at.current = index;
  }, [index, slides]);

  const scrolled = () => {
    const frame = track.current;
    if (!frame || frame.clientWidth === 0) return;
    const place = frame.scrollLeft / frame.clientWidth;
    const inSight = [Math.floor(place), Math.ceil(place)].filter((one) => one < count && !made.has(one));
    if (inSight.length > 0) setMade(new Set([...made, ...inSight]));
    setMoving(true);
  };
  const settled = () => {
    const frame = track.current;
    if (!frame || frame.clientWidth === 0) return;
    setMoving(false);
    at.current = Math.round(frame.scrollLeft / frame.clientWidth);
    if (at.current !== index) onIndexChange?.(at.current);
  };

  const pages = Array.from({ length: count }, (_, i) => {
    const shown = i === index;
    const look = slides
      ? 'relative w-full h-full shrink-0 snap-start snap-always'
      : scrollsWithPage
        ? ''
        : 'absolute inset-0';
    const style = scrollsWithPage
      ? { display: shown ? 'block' : 'none' }
      : { visibility: shown || moving ? 'visible' : 'hidden' };
    return (
      <div key={i} class={look} style={style} inert={!shown}>
        <TabShownContext.Provider value={shown}>{made.has(i) && children(i)}</TabShownContext.Provider>
      </div>
    );
  });
  if (!slides) return <div class={scrollsWithPage ? '' : 'relative h-full'}>{pages}</div>;
  return (
    <div
      ref={track}
      class="h-full flex overflow-x-auto overflow-y-hidden snap-x snap-mandatory overscroll-x-contain no-scrollbar"
      onScroll={scrolled}
      onScrollEnd={settled}
    >
      {pages}
    </div>
  );
}
