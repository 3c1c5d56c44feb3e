import { held, record } from '../records/index.ts';
import { StateHolder } from '../state/index.ts';
import { type Lifetime, type ListPage, listHolder, PagedList, paging } from './PagedList.ts';

/** A list that only shows what the service sends. */
export function plainList<T>(fetch: (page: number) => Promise<ListPage<T>>, lifetime?: Lifetime) {
  class ListState extends record('ListState', { items: held<readonly T[]>([]), ...paging }) {}
  class ListHolder extends StateHolder<ListState> {
    readonly pages = new PagedList<ListState, 'items'>(this, 'items', fetch);
  }
  return listHolder((ref) => new ListHolder(ref, new ListState()), lifetime);
}
