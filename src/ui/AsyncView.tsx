import type { ComponentChildren } from 'preact';
import { toApiError } from '../net/index.ts';
import { useWatch } from '../pages/index.ts';
import { type AsyncValue, PageStatus, type Source } from '../state/index.ts';
import { PageStateView } from './PageStateView.tsx';

interface Props<T> {
  provider: Source<AsyncValue<T>> & { invalidate(): void };
  /** Said when nothing came, or a list without entries. */
  empty?: ComponentChildren;
  children: (data: NonNullable<T>) => ComponentChildren;
}

const isThere = <T,>(data: T): data is NonNullable<T> => Boolean(data) && !(Array.isArray(data) && data.length === 0);

/** What an `asyncValue` holds, as the page draws it. What is loaded anew stays in sight. */
export function AsyncView<T>({ provider, empty, children }: Props<T>) {
  const { loading, data, error } = useWatch(provider);
  const failed = error ? PageStatus.errorState : PageStatus.dataFetchState;
  return (
    <PageStateView
      status={data ? PageStatus.dataFetchState : loading ? PageStatus.busyState : failed}
      error={error ? toApiError(error) : null}
      onRetry={() => provider.invalidate()}
      empty={empty}
    >
      {isThere(data) && children(data)}
    </PageStateView>
  );
}
