import { AppStorage } from '../platform/AppStorage.ts';

const KEY = 'searchHistory';
const LENGTH = 10;

/** What was searched for on this phone, the newest first. */
export const readSearchHistory = (): readonly string[] => AppStorage.getStringList(KEY);

export function saveSearchKeyword(keyword: string): void {
  if (keyword === '') return;
  const others = readSearchHistory().filter((word) => word !== keyword);
  void AppStorage.setStringList(KEY, [keyword, ...others].slice(0, LENGTH));
}

export const clearSearchHistory = (): void => void AppStorage.setStringList(KEY, []);
