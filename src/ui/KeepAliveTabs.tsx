import { type ComponentChildren, createContext, type RefObject } from 'preact';
import { useContext, useEffect, useLayoutEffect, useMemo, useRef, useState } from 'preact/hooks';
import { useShownAgain } from '../pages/index.ts';
import { HeaderEndContext } from './NestedHeaderScrollView.tsx';
import { BeginningContext, ScrollerContext, useScrolling } from './RefreshScrollView.tsx';
import { useSidewaysDrag } from './useSidewaysDrag.ts';

interface Props {
  /** The shown page; another index moves there. */
  index: number;
  onIndexChange?: (index: number) => void;
  count: number;
  /** Makes the page at this index, when it is first shown. */
  children: (index: number) => ComponentChildren;
  /** Tells how far the finger has drawn: 0.5 is halfway between the first two pages. */
  onMove?: (place: number) => void;
  /** A finger can draw the next page in; without it the pages change at once. */
  swipe?: boolean;
}

const TabShownContext = createContext(true);
/** Whether the tab that this view stands in is the shown one, also among the tabs around it. */
export const useTabShown = (): boolean => useContext(TabShownContext);

/** Runs each time the tab comes into sight: by a tap, or when the page above it was closed. */
export function useTabEntered(run: () => void): void {
  const isShown = useTabShown();
  const enter = () => isShown && run();
  useEffect(() => void enter(), [isShown]);
  useShownAgain(enter);
}

/** Pages side by side. Each is made when it is first shown, and keeps its state, its scrolling and its typed text. */
export function KeepAliveTabs({ swipe = true, ...tabs }: Props) {
  const scroller = useContext(ScrollerContext);
  if (scroller) return <TabsInPage {...tabs} swipe={swipe} scroller={scroller} />;
  return swipe ? <SwipedTabs {...tabs} /> : <StackedTabs {...tabs} />;
}

function useMadeTabs(index: number) {
  const [made, setMade] = useState<ReadonlySet<number>>(() => new Set([index]));
  const make = (wanted: number[]) => {
    if (wanted.some((one) => !made.has(one))) setMade(new Set([...made, ...wanted]));
  };
  make([index]);
  return { made, make };
}

interface TabProps {
  shown: boolean;
  class: string;
  style?: { visibility?: string; transform?: string };
  children: ComponentChildren;
}

function Tab({ shown, children, ...look }: TabProps) {
  const isAroundShown = useTabShown();
  return (
    <div {...look} inert={!shown}>
      <TabShownContext.Provider value={shown && isAroundShown}>{children}</TabShownContext.Provider>
    </div>
  );
}

const places = (count: number) => Array.from({ length: count }, (_, place) => place);

function StackedTabs({ index, count, children }: Props) {
  const { made } = useMadeTabs(index);
  return (
    <div class="relative h-full">
      {places(count).map((i) => (
        <Tab key={i} shown={i === index} class={`absolute inset-0 ${i === index ? '' : 'invisible'}`}>
          {made.has(i) && children(i)}
        </Tab>
      ))}
    </div>
  );
}

/** The page around the tabs scrolls for all of them: each finds its own place again, below the same header. */
function TabsInPage({
  index,
  onIndexChange,
  count,
  swipe,
  children,
  scroller,
}: Props & { scroller: RefObject<HTMLElement | null> }) {
  const { made } = useMadeTabs(index);
  const box = useRef<HTMLDivElement>(null);
  const headerEnd = useContext(HeaderEndContext);
  const beginPage = useContext(BeginningContext);
  const offsets = useRef<number[]>([]);
  const current = useRef(index);
  const begins = useMemo(
    () =>
      places(count).map((tab) => () => {
        if (tab === current.current) beginPage();
        else offsets.current[tab] = 0;
      }),
    [count],
  );
  useScrolling(scroller, box, (offset) => {
    offsets.current[current.current] = offset;
  });
  useSidewaysDrag(box, (step) => {
    const next = index + step;
    if (!swipe || next < 0 || next >= count) return false;
    onIndexChange?.(next);
    return true;
  });
  useLayoutEffect(() => {
    // The page may have been scrolled before it had tabs.
    const before = (offsets.current[current.current] ??= scroller.current?.scrollTop ?? 0);
    if (current.current === index) return;
    current.current = index;
    const end = headerEnd();
    const offset = before < end ? before : Math.max(end, offsets.current[index] ?? 0);
    offsets.current[index] = offset;
    scroller.current?.scrollTo({ top: offset, behavior: 'instant' });
  }, [index]);
  return (
    <div ref={box}>
      {places(count).map((i) => (
        <Tab key={i} shown={i === index} class={i === index ? '' : 'hidden'}>
          <BeginningContext.Provider value={begins[i]!}>{made.has(i) && children(i)}</BeginningContext.Provider>
        </Tab>
      ))}
    </div>
  );
}

/** A finger that rests between two pages has not chosen yet; no scroll event for this long, at a page, means it has. */
const SETTLED_AFTER = 80;

/** A way past other pages: the page that is left stands beside the wanted one, so that none between them is seen. */
interface Leap {
  from: number;
  beside: number;
  to: number;
}

function leapBetween(from: number, to: number): Leap | null {
  const beside = to - Math.sign(to - from);
  return beside === from ? null : { from, beside, to };
}

function SwipedTabs({ index, onIndexChange, onMove, count, children }: Props) {
  const { made, make } = useMadeTabs(index);
  const track = useRef<HTMLDivElement>(null);
  const current = useRef(index);
  const leap = useRef<Leap | null>(null);
  const [moving, setMoving] = useState(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  // The page that is left stays in sight from the first frame on.
  const isLeaving = index !== current.current;
  if (isLeaving) leap.current = leapBetween(current.current, index);

  const scrollTo = (page: number, behavior: ScrollBehavior) =>
    track.current?.scrollTo({ left: page * track.current.clientWidth, behavior });

  useLayoutEffect(() => {
    const frame = track.current;
    const isOpening = current.current === index;
    current.current = index;
    if (!frame || Math.abs(frame.scrollLeft - index * frame.clientWidth) <= 1) {
      leap.current = null;
      return;
    }
    if (leap.current) scrollTo(leap.current.beside, 'instant');
    scrollTo(index, isOpening ? 'instant' : 'smooth');
  }, [index]);
  useLayoutEffect(() => () => clearTimeout(timer.current), []);

  const scrolledTo = () => (track.current ? track.current.scrollLeft / track.current.clientWidth : index);
  const settle = () => {
    const at = Math.round(scrolledTo());
    if (Math.abs(scrolledTo() - at) > 0.01) return;
    if (leap.current && at !== leap.current.to) return scrollTo(leap.current.to, 'smooth');
    leap.current = null;
    setMoving(false);
    if (at === current.current) return;
    current.current = at;
    onIndexChange?.(at);
  };
  const scrolled = () => {
    const place = scrolledTo();
    if (leap.current) {
      const { from, beside, to } = leap.current;
      onMove?.(from + (place - beside) * Math.abs(to - from));
    } else {
      onMove?.(place);
      make([Math.floor(place), Math.ceil(place)]);
    }
    setMoving(true);
    clearTimeout(timer.current);
    timer.current = setTimeout(settle, SETTLED_AFTER);
  };

  const styleOf = (i: number) => {
    const { from, beside = i } = leap.current ?? {};
    if (from !== undefined && i === beside) return { visibility: 'hidden' };
    return { transform: i === from ? `translateX(${(beside - i) * 100}%)` : undefined };
  };
  return (
    <div
      ref={track}
      class="h-full flex overflow-x-auto overflow-y-hidden snap-x snap-mandatory overscroll-x-contain no-scrollbar"
      onScroll={scrolled}
    >
      {places(count).map((i) => (
        <Tab
          key={i}
          shown={i === index}
          class={`w-full h-full shrink-0 snap-start snap-always ${i === index || moving || isLeaving ? '' : 'invisible'}`}
          style={styleOf(i)}
        >
          {made.has(i) && children(i)}
        </Tab>
      ))}
    </div>
  );
}
