import { isLoggedIn, type ListPage } from '../net/index.ts';

/** A candidate's own lists are empty while nobody is signed in, and ask for nothing. */
export const ifLoggedIn =
  <T, S>(load: (page: number) => Promise<ListPage<T, S>>) =>
  async (page: number): Promise<ListPage<T, S>> =>
    isLoggedIn() ? load(page) : { items: [], next: null };
