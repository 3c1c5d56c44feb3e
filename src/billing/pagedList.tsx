import type { VNode } from 'preact';
import { type ListPage, PagedList, paging } from '../net/index.ts';
import { useHolder, useWatch } from '../pages/index.ts';
import { held, record } from '../records/index.ts';
import { type PageStatus as Status, pageHolder, PageStatus, type Ref, StateHolder } from '../state/index.ts';
import { PageStateView } from '../ui/PageStateView.tsx';
import { RefreshListView } from '../ui/RefreshListView.tsx';
import { PlaceholderKind, StatusPlaceholderView } from '../ui/StatusPlaceholderView.tsx';

class ListState extends record('ListState', { items: held<readonly unknown[]>([]), ...paging }) {}

class ListHolder<T> extends StateHolder<ListState> {
  readonly pages: PagedList<ListState, 'items'>;

  constructor(ref: Ref, fetch: (page: number) => Promise<ListPage<T, ListState>>) {
    super(ref, new ListState());
    this.pages = new PagedList(this, 'items', fetch);
  }
}

/** A list that only shows what the service sends, page by page. */
export const pagedList = <T,>(fetch: (page: number) => Promise<ListPage<T, ListState>>) =>
  pageHolder(
    (ref) => new ListHolder<T>(ref, fetch),
    ({ pages }) => pages.refresh(),
  );

interface Props<T> {
  provider: ReturnType<typeof pagedList<T>>;
  /** Said in place of the entries when there are none. */
  empty: string;
  notice?: string;
  children(item: T, index: number): VNode;
}

export function PagedListView<T>({ provider, empty, notice, children }: Props<T>) {
  const { refresh, loadMore } = useHolder(provider).pages;
  const { items, status, error, footer } = useWatch(provider);
  const isEmpty = status === PageStatus.emptyDataState;
  return (
    <PageStateView status={isEmpty ? (PageStatus.noMoreDataState as Status) : status} error={error} onRetry={refresh}>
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
  <p class="mx-15 mt-12 px-12 py-8 rounded-8 bg-brand/8 dark:bg-brand/20 text-12 leading-[1.5] text-balance text-secondary">
    {text}
  </p>
);
