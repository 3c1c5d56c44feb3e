/*
 * Shows up to three recommended announcements as a card that leads to the full ranked list. The
 * status is looked at first and the items after it: no data leaves a thin gap, a list without
 * items shows a retry button or a spinner, and otherwise the rows are drawn. The rank colours and
 * numbers are also used by the ranked page.
 */
import { pushLocation, useEvent, useHolder, useWatch } from '../pages/index.ts';
import { NoticeCountersUpdatedEvent } from '../state/events.ts';
import { PageStatus } from '../state/index.ts';
import { Icon } from '../ui/Icon.tsx';
import { Spinner } from '../ui/Spinner.tsx';
import { recommendedAnnouncementsProvider } from './announcementLists.ts';

/**
 * The provider asks for a page_size of 3 too, so showing more rows takes a change in both places.
 */
const MOST = 3;

/**
 * Looked up by rank minus one; from the fourth on the result is undefined.
 */
export const rankColours = ['#FF4D4D', '#F58323', '#FFB11F'];
/**
 * Rank 3 becomes 03, while 12 stays as it is.
 */
export const rankText = (rank: number): string => `${rank}`.padStart(2, '0');

/** The first of the recommended announcements, above all lists; it is gone when there are none. */
export function RecommendedAnnouncements() {
  const { refresh } = useHolder(recommendedAnnouncementsProvider).pages;
  const { items, status } = useWatch(recommendedAnnouncementsProvider);
  // The service answers again: what failed without it comes back by itself.
  useEvent(NoticeCountersUpdatedEvent, () => {
    // The event also comes when the list is fine, so only a failed one is loaded again.
    if (status === PageStatus.errorState) void refresh();
  });
  // This has to stand before the check for items: an empty reply has no items either and would
  // otherwise show the spinner without end.
  if (status === PageStatus.emptyDataState) return <div class="h-10" />;
  if (items.length === 0) {
    return (
      <div class="mx-12 my-10 h-158 grid place-items-center rounded-12 bg-surface">
        {status === PageStatus.errorState ? (
          <button type="button" class="size-full text-13 text-secondary" onClick={() => void refresh()}>
            加载失败！点击重试！
          </button>
        ) : (
          <Spinner size={24} />
        )}
      </div>
    );
  }
  return (
    <section class="mx-12 my-10 pb-6 rounded-12 bg-surface">
      <button
        type="button"
        class="w-full min-h-44 px-15 pt-4 flex items-center text-left active:opacity-60"
        onClick={() => void pushLocation('/gongzhao/hot_list')}
      >
        <h2 class="flex-1 text-16 font-semibold">热门推荐</h2>
        <span class="flex items-center text-12 text-tertiary">
          更多
          <Icon name="chevronRight" size={14} />
        </span>
      </button>
      {items.slice(0, MOST).map((item, index) => (
        <button
          key={item.id}
          type="button"
          class="w-full min-h-44 px-15 flex items-center gap-10 text-left active:bg-second"
          onClick={() => item.id && void pushLocation('/gongzhao/detail', item.id)}
        >
          <span class="text-15 font-semibold tabular-nums" style={{ color: rankColours[index] }}>
            {rankText(index + 1)}
          </span>
          <span class="min-w-0 truncate text-14">{item.title}</span>
        </button>
      ))}
    </section>
  );
}
