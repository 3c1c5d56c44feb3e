import { isLoggedIn } from './LoginUserNotifier.ts';
import type { ListPage } from './PagedList.ts';

/** A person's own lists are empty while nobody is signed in, and ask for nothing. */
export const ifLoggedIn =
  <T, S>(load: (page: number) => Promise<ListPage<T, S>>) =>
  async (page: number): Promise<ListPage<T, S>> =>
    isLoggedIn() ? load(page) : { items: [], next: null };
