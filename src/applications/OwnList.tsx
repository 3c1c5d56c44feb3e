/*
 * Connects a list holder to the list view. Opening the list, pulling it down, retrying and
 * OwnRecordsChangedEvent all lead to the same refresh, while reaching further down calls loadMore.
 * The items and footer are drawn from the watched state, and its status and error fill the place
 * of an empty list.
 */
import type { VNode } from 'preact';
import { useEvent, useHolder, useSetUp, useWatch } from '../pages/index.ts';
import { haptic } from '../platform/haptics.ts';
import { OwnRecordsChangedEvent } from '../state/events.ts';
import { PageStatus, type Source } from '../state/index.ts';
import { PageStateView } from '../ui/PageStateView.tsx';
import { RefreshListView } from '../ui/RefreshListView.tsx';
import type { OwnListHolder, OwnListState } from './OwnListHolder.ts';

interface Props<T, S extends OwnListState<T>> {
  /**
   * The holder is narrowed to OwnListHolder because refresh and loadMore are taken from it.
   */
  source: Source<S> & { readonly holder: OwnListHolder<T, S> };
  children: (item: T, index: number) => VNode;
}

/** Shows one of the candidate's own lists. What it held when it was last open is there at once, and is loaded anew. */
export function OwnList<T, S extends OwnListState<T>>({ source, children }: Props<T, S>) {
  const { state, refresh, loadMore } = useHolder(source);
  const { items, footer, status, error } = useWatch(source);
  // A holder that is already busy is left alone, so opening the list does not start a second load
  // beside the running one.
  useSetUp(() => {
    if (state.status !== PageStatus.busyState) void refresh();
  });
  useEvent(OwnRecordsChangedEvent, refresh);
  // Only a pull by hand gives the haptic tap; refreshes from the event or the retry stay silent.
  // The promise is returned so that the list view can tell when the pull is over.
  const pull = () => {
    haptic('tap');
    return refresh();
  };
  return (
    <RefreshListView
      items={items}
      footer={footer}
      onRefresh={pull}
      onLoadMore={loadMore}
      empty={
        <PageStateView status={status} error={error} onRetry={refresh}>
          {null}
        </PageStateView>
      }
    >
      {children}
    </RefreshListView>
  );
}
