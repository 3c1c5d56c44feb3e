import { useRef } from 'preact/hooks';
import { useWatch } from '../../pages/index.ts';
import { isWaiting, type PageStatus, type Source } from '../../state/index.ts';

export interface Suggestions<T> {
  readonly items: readonly T[] | null;
  readonly status: PageStatus;
}

/** While the next suggestions are on their way the last ones stay: a list that blinks at every letter can't be read. */
export function useSuggestions<T>(source: Source<Suggestions<T>>): readonly T[] | null {
  const { items, status } = useWatch(source);
  const shown = useRef(items);
  if (!isWaiting(status)) shown.current = items;
  return shown.current;
}
