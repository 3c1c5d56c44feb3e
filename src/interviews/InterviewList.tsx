import type { ComponentChildren, VNode } from 'preact';
import { type ApiError, isUnexplained } from '../net/index.ts';
import { useHolder, useWatch } from '../pages/index.ts';
import { haptic } from '../platform/haptics.ts';
import { PageStatus, type Source } from '../state/index.ts';
import { LoadingView } from '../ui/LoadingView.tsx';
import { RefreshListView } from '../ui/RefreshListView.tsx';
import { PlaceholderKind, StatusPlaceholderView } from '../ui/StatusPlaceholderView.tsx';
import type { InterviewListHolder, ListState } from './lists.ts';

interface AwaitedProps {
  status: PageStatus;
  onRetry: () => void;
  /** Why it failed; what the service says is shown. */
  error?: ApiError | null;
  /** What is said when nothing came. */
  emptyText?: string;
  isEmpty?: boolean;
  children?: ComponentChildren;
}

/** Something that is loaded into a part of a page. */
export function Awaited({ status, onRetry, error, isEmpty, emptyText, children }: AwaitedProps) {
  if (status === PageStatus.initializedState || status === PageStatus.busyState) return <LoadingView />;
  if (status === PageStatus.errorState) {
    const reason = error && !isUnexplained(error) ? error.message : undefined;
    return <StatusPlaceholderView kind={PlaceholderKind.networkError} text={reason} onButton={onRetry} />;
  }
  if (isEmpty) return <StatusPlaceholderView kind={PlaceholderKind.empty} text={emptyText} />;
  return <>{children}</>;
}

interface Props<T> {
  source: Source<ListState<T>> & { readonly holder: InterviewListHolder<T> };
  children: (item: T) => VNode;
}

export function InterviewList<T>({ source, children }: Props<T>) {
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
