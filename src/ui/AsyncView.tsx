/*
 * Translates a watched value's loading flag, data and error into the status that PageStateView
 * takes; a retry invalidates the provider.
 */
import { toApiError } from '../net/index.ts';
import { useWatch } from '../pages/index.ts';
import { type AsyncValue, PageStatus, type Source } from '../state/index.ts';
import { type LoadedViewProps, PageStateView } from './PageStateView.tsx';

interface Props<T> extends LoadedViewProps<T> {
  provider: Source<AsyncValue<T>> & { invalidate(): void };
}

/** `PageStateView` of an `asyncValue`. */
export function AsyncView<T>({ provider, ...view }: Props<T>) {
  const { loading, data, error } = useWatch(provider);
  // An error outranks data, but loading outranks both: a reload after a failure shows as busy, not
  // as failed.
  const ended = error ? PageStatus.errorState : PageStatus.dataFetchState;
  return (
    <PageStateView
      {...view}
      status={loading ? PageStatus.busyState : ended}
      error={error ? toApiError(error) : null}
      onRetry={() => provider.invalidate()}
      of={data}
    />
  );
}
