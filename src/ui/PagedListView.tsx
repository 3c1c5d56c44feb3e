import type { ComponentChildren } from 'preact';
import type { PagedSource } from '../net/index.ts';
import { useHolder, useShownAgain, useWatch } from '../pages/index.ts';
import { PageStateView } from './PageStateView.tsx';
import { type ListProps, RefreshListView } from './RefreshListView.tsx';
import { useNewDay } from './useNewDay.ts';

export interface PagedListProps<T>
  extends Pick<ListProps<T>, 'children' | 'header' | 'endText' | 'entryHeight' | 'class'> {
  provider: PagedSource<T>;
  /** Said when there are no entries, or a view that stands there then. */
  empty?: ComponentChildren;
  /** What else a pull-down loads anew. */
  onPull?: () => unknown;
  /** For what the pages above change: the list is loaded anew when one of them is closed. */
  followsPagesAbove?: boolean;
}

/** A list that loads page by page. It can be pulled down whatever it shows, and a new one begins at its beginning. */
export function PagedListView<T>({ provider, empty, onPull, followsPagesAbove, ...list }: PagedListProps<T>) {
  const { refresh, renew, loadMore, items } = useHolder(provider).pages;
  const { status, error, footer } = useWatch(provider);
  useShownAgain(() => void (followsPagesAbove && renew()));
  // Nearly every list tells how near something is: "明天", "即将开始", "今日活跃".
  useNewDay(renew);
  const pull = async () => {
    const [loaded] = await Promise.all([refresh(), onPull?.()]);
    return loaded;
  };
  return (
    <RefreshListView
      {...list}
      items={items}
      footer={footer}
      onRefresh={pull}
      onLoadMore={loadMore}
      empty={<PageStateView status={status} error={error} onRetry={pull} empty={empty} />}
    />
  );
}
