import type { ComponentChildren, VNode } from 'preact';
import { useEffect, useLayoutEffect, useRef, useState } from 'preact/hooks';
import { Virtualizer } from 'virtua';
import type { ListFooter } from '../net/PagedList.ts';
import { LoadingPulse } from './LoadingView.tsx';
import { type ListHeader, RefreshController } from './RefreshController.ts';
import { usePullDown } from './usePullDown.ts';

interface Props<T> {
  items: readonly T[];
  /** Draws one entry; give it a `key`, so that it stays the same one when others come before it. */
  children: (item: T, index: number) => VNode;
  /** Called by a pull-down. The head waits for the promise; false or a failure says that nothing came. */
  onRefresh?: () => unknown;
  /** Called before the end comes into sight, and by a tap on a failed footer. */
  onLoadMore?: () => unknown;
  /** The footer of the list's state; without one the controller's own holds. */
  footer?: ListFooter;
  controller?: RefreshController;
  /** Scrolls with the list, above its entries. */
  header?: ComponentChildren;
  /** Stands in the place of the entries when there are none; the list can still be pulled. */
  empty?: ComponentChildren;
  onScroll?: (offset: number, towardsEnd: boolean) => void;
  class?: string;
}

/** The next page is on its way before the last entry is seen. */
const AHEAD = 600;

const headerTexts: Record<ListHeader, string> = {
  idle: '下拉刷新',
  ready: '松开刷新',
  refreshing: '加载中...',
  completed: '加载成功',
  failed: '加载失败',
};

/** Every list that can grow: only what is in sight is drawn, it can be pulled down, and it goes on at its end. */
export function RefreshListView<T>(props: Props<T>) {
  const { items, children, onRefresh, onLoadMore, header, empty, onScroll } = props;
  const [own] = useState(() => new RefreshController());
  const controller = props.controller ?? own;
  const scroller = useRef<HTMLDivElement>(null);
  const content = useRef<HTMLDivElement>(null);
  const head = useRef<HTMLDivElement>(null);
  const [headHeight, setHeadHeight] = useState(0);
  const [, redraw] = useState({});
  const lastOffset = useRef(0);
  const footer = props.footer ?? controller.footer;
  usePullDown(scroller, content, controller, onRefresh);

  useLayoutEffect(() => {
    controller.scroller = scroller.current;
    return controller.watch(() => redraw({}));
  }, [controller]);

  useLayoutEffect(() => {
    if (!head.current) return;
    const measure = new ResizeObserver(([entry]) => setHeadHeight(entry.contentRect.height));
    measure.observe(head.current);
    return () => measure.disconnect();
  }, []);

  const loadMore = async () => {
    if (!onLoadMore) return;
    controller.footer = 'loading';
    try {
      await onLoadMore();
      if (controller.footer === 'loading') controller.footer = 'idle';
    } catch {
      controller.footer = 'failed';
    }
  };
  const loadMoreNearEnd = () => {
    const frame = scroller.current;
    if (!frame || items.length === 0 || footer !== 'idle' || controller.footer === 'loading') return;
    if (frame.scrollHeight - frame.scrollTop - frame.clientHeight < AHEAD) void loadMore();
  };
  useEffect(loadMoreNearEnd, [items]);

  const scrolled = () => {
    const offset = scroller.current?.scrollTop ?? 0;
    if (offset !== lastOffset.current) onScroll?.(offset, offset > lastOffset.current);
    lastOffset.current = offset;
    loadMoreNearEnd();
  };

  return (
    <div
      ref={scroller}
      class={`relative h-full overflow-y-auto overscroll-contain ${props.class ?? ''}`}
      onScroll={scrolled}
    >
      <div ref={content} class="relative min-h-full">
        {onRefresh && (
          <div class="absolute inset-x-0 -top-60 h-60 pt-6 pr-30 flex items-center justify-center text-13 text-secondary">
            <LoadingPulse width={65} />
            <span role="status">{headerTexts[controller.header]}</span>
          </div>
        )}
        <div ref={head}>{header}</div>
        {items.length === 0 && empty}
        <Virtualizer data={items} scrollRef={scroller} startMargin={headHeight}>
          {children}
        </Virtualizer>
        {onLoadMore && items.length > 0 && <Footer state={footer} onTap={loadMore} />}
      </div>
    </div>
  );
}

const footerTexts: Record<ListFooter, string> = {
  idle: '上拉加载',
  loading: '加载中...',
  failed: '加载失败！点击重试！',
  noMore: '没有更多数据了!',
};

function Footer({ state, onTap }: { state: ListFooter; onTap(): void }) {
  const look = 'w-full h-60 flex items-center justify-center gap-10 text-13 text-secondary';
  if (state === 'failed') {
    return (
      <button type="button" class={look} onClick={onTap}>
        {footerTexts.failed}
      </button>
    );
  }
  return (
    <div role="status" class={look}>
      {state === 'loading' && (
        <span class="size-16 rounded-full border-[1.6px] border-tertiary border-t-transparent animate-spin" />
      )}
      {footerTexts[state]}
    </div>
  );
}
