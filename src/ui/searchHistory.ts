import { AppStorage } from '../platform/AppStorage.ts';

const LENGTH = 10;

/** What was searched for on this phone, the newest first, as it is stored under a key of its own. */
export const searchHistoryOf = (key: Parameters<typeof AppStorage.getStringList>[0]) => ({
  read: (): readonly string[] => AppStorage.getStringList(key),
  add(typed: string): void {
    const word = typed.trim();
    if (!word) return;
    const others = AppStorage.getStringList(key).filter((one) => one !== word);
    void AppStorage.setStringList(key, [word, ...others].slice(0, LENGTH));
  },
  clear: (): void => void AppStorage.setStringList(key, []),
});
