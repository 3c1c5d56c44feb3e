/*
 * Gives a list holder its paging. A subclass supplies only fetch, and the PagedList built here
 * calls it for a page and writes the outcome into the holder's state. OwnList drives it through
 * refresh and loadMore.
 */
import { type ApiError, ifLoggedIn, type ListFooter, listPage, PagedList } from '../net/index.ts';
import { type PageStatus, StateHolder } from '../state/index.ts';

/** `{ items: list(…).or([]), ...paging }` */
export interface OwnListState<T> {
  readonly items: readonly T[];
  readonly status: PageStatus;
  readonly error: ApiError | null;
  readonly footer: ListFooter;
  with(changes: object): this;
}

/**
 * The data, the list in it and the page size may each be null, which is why they are read with
 * optional chaining below.
 */
interface Reply<T> {
  readonly data: { readonly list: readonly T[] | null; readonly page_size: number | null } | null;
}

/** One of the candidate's own lists: empty while nobody is signed in, and loaded page by page. */
export abstract class OwnListHolder<T, S extends OwnListState<T>> extends StateHolder<S> {
  protected abstract fetch(page: number): Promise<Reply<T>>;

  /**
   * Calls fetch inside an arrow function, so the subclass's method is looked up when a page is
   * loaded and not while the object is being built.
   */
  private readonly list = new PagedList<OwnListState<T>, 'items'>(
    this as unknown as StateHolder<OwnListState<T>>,
    'items',
    ifLoggedIn(async (page) => {
      const { data } = await this.fetch(page);
      return listPage(data?.list, page, data?.page_size) as never;
    }),
  );
  /**
   * These two fields must stand below `list`, since field initialisers run from top to bottom.
   */
  refresh = this.list.refresh;
  loadMore = this.list.loadMore;
}
