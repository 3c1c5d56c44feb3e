import { enumeration, held, type OneOf } from '../records/index.ts';

/** The load status of every view state. */
export const PageStatus = enumeration(
  'PageStatus',
  'initializedState',
  'errorState',
  'busyState',
  'noMoreDataState',
  'emptyDataState',
  'dataFetchState',
  'refreshState',
);
export type PageStatus = OneOf<typeof PageStatus>;

/** Nothing has come yet, and nothing has failed. */
export const isWaiting = (status: PageStatus): boolean =>
  status === PageStatus.initializedState || status === PageStatus.busyState;

/** The status field of a view state. */
export const pageStatus = held<PageStatus>(PageStatus.initializedState);
