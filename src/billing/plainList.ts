import { type ListPage, PagedList, paging } from '../net/index.ts';
import { held, record } from '../records/index.ts';
import { pageHolder, type Ref, StateHolder } from '../state/index.ts';

class ListState extends record('ListState', { items: held<readonly unknown[]>([]), ...paging }) {}

class ListHolder<T> extends StateHolder<ListState> {
  readonly pages: PagedList<ListState, 'items'>;

  constructor(ref: Ref, fetch: (page: number) => Promise<ListPage<T, ListState>>) {
    super(ref, new ListState());
    this.pages = new PagedList(this, 'items', fetch);
  }
}

/** A list that only shows what the service sends, page by page. */
export const plainList = <T>(fetch: (page: number) => Promise<ListPage<T, ListState>>) =>
  pageHolder(
    (ref) => new ListHolder<T>(ref, fetch),
    ({ pages }) => pages.refresh(),
  );
