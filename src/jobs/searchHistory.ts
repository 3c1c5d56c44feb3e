/*
 * Gives the job search its own word history, named searchHistory.
 */
import { searchHistoryOf } from '../ui/searchHistory.ts';

export const {
  read: readSearchHistory,
  add: saveSearchKeyword,
  clear: clearSearchHistory,
} = searchHistoryOf('searchHistory');
