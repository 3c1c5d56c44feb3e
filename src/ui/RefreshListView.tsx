import { Component, type ComponentChildren, type RefObject, type VNode } from 'preact';
import { useContext, useEffect, useLayoutEffect, useRef, useState } from 'preact/hooks';
import { Virtualizer } from 'virtua';
import type { ListFooter } from '../net/index.ts';
import type { RefreshController } from './RefreshController.ts';
import { BeginningContext, RefreshScrollView, ScrollerContext, useScrolling } from './RefreshScrollView.tsx';
import { ActivitySpinner } from './Spinner.tsx';

export interface ListProps<T> {
  items: readonly T[];
  /** Draws one entry; give it a `key`, so that it stays the same one when others come before it. */
  children: (item: T, index: number) => VNode;
  /** Called by a pull-down. The head waits for the promise; false or a failure says that nothing came. */
  onRefresh?: () => unknown;
  /** Called before the end comes into sight, and by a tap on a failed footer. */
  onLoadMore?: () => unknown;
  /** How far the list is with that. */
  footer?: ListFooter;
  /** What stands at the end of a list that has ended. */
  endText?: string;
  controller?: RefreshController;
  /** Scrolls with the list, above its entries. */
  header?: ComponentChildren;
  /** Stands in the place of the entries when there are none; the list can still be pulled. */
  empty?: ComponentChildren;
  /** How high an entry is at the least: the first drawing makes as many as then fill the screen, and no more. */
  entryHeight?: number;
  class?: string;
}

/** Every list that can grow: only what is in sight is drawn, it can be pulled down, and it goes on at its end. */
export function RefreshListView<T>(props: ListProps<T>) {
  const { items, onLoadMore, header, empty } = props;
  return (
    <RefreshScrollView
      onRefresh={props.onRefresh}
      controller={props.controller}
      // The engine would hold on to what stands here now, and push the entries that come up and away.
      class={`${items.length === 0 ? '[overflow-anchor:none]' : ''} ${props.class ?? ''}`}
    >
      {header}
      {items.length === 0 && empty}
      <Entries items={items} entryHeight={props.entryHeight}>
        {props.children}
      </Entries>
      {onLoadMore && items.length > 0 && (
        <Footer state={props.footer} endText={props.endText} items={items} onLoadMore={onLoadMore} />
      )}
    </RefreshScrollView>
  );
}

function Entries<T>({ items, entryHeight = 70, children }: Pick<ListProps<T>, 'items' | 'entryHeight' | 'children'>) {
  const scroller = useContext(ScrollerContext)!;
  const start = useRef<HTMLDivElement>(null);
  const above = useHeightAbove(start, scroller);
  const begin = useContext(BeginningContext);
  const isEmpty = items.length === 0;
  // The next entries are those of another list.
  useLayoutEffect(() => {
    if (isEmpty) begin();
  }, [isEmpty]);
  return (
    // Virtua lets no touch through to the entries for a moment after each scrolling: a tap would be lost.
    <div ref={start} class="*:[pointer-events:inherit]!">
      <Virtualizer
        data={items}
        scrollRef={scroller}
        startMargin={above}
        itemSize={entryHeight}
        // Drawn at once, before the list has measured itself. Others come with the first scroll only, so these have to
        // fill the screen also when a keyboard closes or the phone is turned.
        ssrCount={Math.ceil(Math.max(screen.width, screen.height) / entryHeight)}
      >
        {(item, index) => {
          const view = children(item, index);
          return <Entry key={view.key ?? index} view={view} />;
        }}
      </Virtualizer>
    </div>
  );
}

const isSame = (one: VNode, other: VNode) => {
  const [before, now] = [one.props as Record<string, unknown>, other.props as Record<string, unknown>];
  const names = Object.keys(now);
  return (
    one.type === other.type &&
    names.length === Object.keys(before).length &&
    names.every((name) => Object.is(before[name], now[name]))
  );
};

/** Scrolling asks for the entries in sight again and again: one that gets what it had is not drawn anew. */
class Entry extends Component<{ view: VNode }> {
  override shouldComponentUpdate(next: { view: VNode }) {
    return !isSame(this.props.view, next.view);
  }
  render() {
    return this.props.view;
  }
}

/** How far below the top of the scrolled content the element begins; follows everything that grows above it. */
function useHeightAbove(element: RefObject<HTMLElement | null>, scroller: RefObject<HTMLElement | null>): number {
  const [height, setHeight] = useState(0);
  useLayoutEffect(() => {
    const frame = scroller.current;
    if (!frame || !element.current) return;
    const measure = () => {
      if (!element.current?.offsetParent) return;
      let top = 0;
      for (let at: HTMLElement | null = element.current; at && at !== frame; at = at.offsetParent as HTMLElement | null)
        top += at.offsetTop;
      setHeight(top);
    };
    let asked = 0;
    // The list grows with each entry that it measures: asked at once, the page would be laid out twice in that frame.
    const observer = new ResizeObserver(() => {
      cancelAnimationFrame(asked);
      asked = requestAnimationFrame(measure);
    });
    for (let at: Element | null = element.current; at && at !== frame; at = at.parentElement) observer.observe(at);
    return () => {
      observer.disconnect();
      cancelAnimationFrame(asked);
    };
  }, []);
  return height;
}

const texts: Record<ListFooter, string> = {
  idle: '上拉加载',
  loading: '加载中...',
  failed: '加载失败！点击重试！',
  noMore: '没有更多数据了!',
};

/** The next page is on its way before the last entry is seen. */
const AHEAD = 600;

interface FooterProps {
  state?: ListFooter;
  endText?: string;
  items: readonly unknown[];
  onLoadMore(): unknown;
}

function Footer({ state = 'idle', endText = texts.noMore, items, onLoadMore }: FooterProps) {
  const element = useRef<HTMLDivElement>(null);
  const scroller = useContext(ScrollerContext)!;
  const loadMoreNearEnd = () => {
    const frame = scroller.current;
    if (state !== 'idle' || !frame || !element.current?.offsetParent) return;
    if (frame.scrollHeight - frame.scrollTop - frame.clientHeight < AHEAD) onLoadMore();
  };
  useScrolling(scroller, element, loadMoreNearEnd);
  // A first page may be shorter than the screen: then there is nothing to scroll.
  useEffect(loadMoreNearEnd, [items]);

  return (
    <div ref={element} role="status" class="h-60 flex items-center justify-center gap-10 text-13 text-secondary">
      {state === 'loading' && <ActivitySpinner size={16} />}
      {state === 'failed' ? (
        <button type="button" class="h-full w-full" onClick={() => void onLoadMore()}>
          {texts.failed}
        </button>
      ) : state === 'noMore' ? (
        endText
      ) : (
        texts[state]
      )}
    </div>
  );
}
