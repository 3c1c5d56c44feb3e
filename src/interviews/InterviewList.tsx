/*
 * Shows the interviews of a source as a list that can be pulled to refresh. The watched state
 * gives the items and the status, the holder gives the refresh, which serves both the pull and the
 * retry of the empty view.
 */
import type { VNode } from 'preact';
import { useHolder, useWatch } from '../pages/index.ts';
import { haptic } from '../platform/haptics.ts';
import type { Source } from '../state/index.ts';
import { Awaited } from '../ui/Awaited.tsx';
import { RefreshListView } from '../ui/RefreshListView.tsx';
import type { InterviewListHolder, ListState } from './lists.ts';

interface Props<T> {
  source: Source<ListState<T>> & { readonly holder: InterviewListHolder<T> };
  children: (item: T) => VNode;
}

export function InterviewList<T>({ source, children }: Props<T>) {
  // Taken off the holder and called on its own, so refresh must not rely on being called as a
  // method.
  const { refresh } = useHolder(source);
  const { items, status } = useWatch(source);
  const pull = () => {
    haptic('tap');
    return refresh();
  };
  return (
    <RefreshListView
      items={items}
      onRefresh={pull}
      class="px-15 pt-10"
      empty={<Awaited status={status} onRetry={refresh} isEmpty />}
    >
      {children}
    </RefreshListView>
  );
}
