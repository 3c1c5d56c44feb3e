import { AppStorage } from '../platform/AppStorage.ts';
import type { AnnouncementItem } from '../records/announcements.ts';
import { keptHolder, StateHolder } from '../state/index.ts';

const KEY = 'closePubData';

function storedIds(): readonly string[] {
  try {
    const stored: unknown = JSON.parse(AppStorage.getString(KEY) || '[]');
    return Array.isArray(stored) ? stored.map(String) : [];
  } catch {
    return [];
  }
}

/** The ids of the announcements that the candidate no longer wants to see among the subscriptions. */
export const hiddenAnnouncementsProvider = keptHolder<readonly string[], StateHolder<readonly string[]>>(
  (ref) => new StateHolder(ref, storedIds()),
);

export function hideAnnouncement(id: number): void {
  const ids = [...hiddenAnnouncementsProvider.read(), `${id}`];
  hiddenAnnouncementsProvider.holder.setState(ids);
  void AppStorage.setString(KEY, JSON.stringify(ids));
}

const MOST = 3;

/** What the feed shows of one institution: of the first three those that are not hidden, and the next when none is left. */
export function shownInFeed(
  items: readonly AnnouncementItem[] | null,
  hidden: readonly string[],
): readonly AnnouncementItem[] {
  const visible = (items ?? [])
    .map((item, place) => ({ item, place }))
    .filter(({ item }) => !hidden.includes(`${item.id}`));
  const last = visible.findIndex(({ place }) => place >= MOST - 1);
  return visible.slice(0, last < 0 ? undefined : last + 1).map(({ item }) => item);
}
