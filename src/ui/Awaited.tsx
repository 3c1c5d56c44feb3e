import type { ComponentChildren } from 'preact';
import { type ApiError, isUnexplained } from '../net/errors.ts';
import { PageStatus } from '../state/index.ts';
import { LoadingView } from './LoadingView.tsx';
import { PlaceholderKind, StatusPlaceholderView } from './StatusPlaceholderView.tsx';

interface Props {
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
export function Awaited({ status, onRetry, error, isEmpty, emptyText, children }: Props) {
  if (status === PageStatus.initializedState || status === PageStatus.busyState) return <LoadingView />;
  if (status === PageStatus.errorState) {
    const reason = error && !isUnexplained(error) ? error.message : undefined;
    return <StatusPlaceholderView kind={PlaceholderKind.networkError} text={reason} onButton={onRetry} />;
  }
  if (isEmpty) return <StatusPlaceholderView kind={PlaceholderKind.empty} text={emptyText} />;
  return <>{children}</>;
}
