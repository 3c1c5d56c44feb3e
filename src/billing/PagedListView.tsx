/*
 * Shows a list made by plainList, with refreshing, loading more and a text for the empty case. The
 * provider's holder supplies the two actions, its watched state the entries and status.
 * PageStateView deals with the page as a whole, RefreshListView inside it with the entries.
 */
import type { VNode } from 'preact';
import { useHolder, useWatch } from '../pages/index.ts';
import { PageStatus } from '../state/index.ts';
import { PageStateView } from '../ui/PageStateView.tsx';
import { RefreshListView } from '../ui/RefreshListView.tsx';
import { PlaceholderKind, StatusPlaceholderView } from '../ui/StatusPlaceholderView.tsx';
import type { plainList } from './plainList.ts';

interface Props<T> {
  /**
   * Tied to plainList through T, so children receives the very item type the provider holds.
   */
  provider: ReturnType<typeof plainList<T>>;
  /** Said in place of the entries when there are none. */
  empty: string;
  notice?: string;
  children(item: T, index: number): VNode;
}

export function PagedListView<T>({ provider, empty, notice, children }: Props<T>) {
  const { refresh, loadMore } = useHolder(provider).pages;
  const { items, status, error, footer } = useWatch(provider);
  // Emptiness is passed on as noMoreDataState, which leaves the empty case to RefreshListView:
  // that has the caller's wording, the notice and onRefresh. Other statuses go through unchanged.
  const isEmpty = status === PageStatus.emptyDataState;
  return (
    <PageStateView status={isEmpty ? PageStatus.noMoreDataState : status} error={error} onRetry={refresh}>
      <RefreshListView
        items={items as readonly T[]}
        footer={footer}
        onRefresh={refresh}
        onLoadMore={loadMore}
        header={notice && <NoticeBox text={notice} />}
        empty={<StatusPlaceholderView kind={PlaceholderKind.empty} text={empty} />}
      >
        {children}
      </RefreshListView>
    </PageStateView>
  );
}

export const NoticeBox = ({ text }: { text: string }) => (
  <p class="mx-15 mt-12 px-12 py-8 rounded-8 bg-brand/8 dark:bg-brand/20 text-12 leading-[1.5] text-pretty text-secondary">
    {text}
  </p>
);
