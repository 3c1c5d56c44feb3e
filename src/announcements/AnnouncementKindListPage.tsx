/*
 * Shows the paged announcements of one kind and, floating over them, a button with the number of
 * new ones. The number comes from the shared counters, while a press refreshes the same provider
 * that feeds the list. When page one has loaded, that provider notes the pull time and refreshes
 * the counters, and the button reads its next number from them.
 */
import { useContext } from 'preact/hooks';
import { useHolder, useWatch } from '../pages/index.ts';
import { mineCountersProvider } from '../subjects/account/MineCountersNotifier.ts';
import { HeaderEndContext } from '../ui/NestedHeaderScrollView.tsx';
import { PagedListView } from '../ui/PagedListView.tsx';
import { ScrollerContext } from '../ui/RefreshScrollView.tsx';
import { showLoading } from '../ui/toast.tsx';
import { type AnnouncementKind, announcementKindProvider } from './announcementLists.ts';
import { announcementCard } from './cardActions.tsx';

/** How many came since this kind was last looked at, and the words for it. */
export const newsOf = {
  1: { count: 'gonggao', noun: '条新公告' },
  2: { count: 'gongshi', noun: '条新公示' },
} as const;

export const AnnouncementKindListPage = ({ kind }: { kind: AnnouncementKind }) => (
  <div class="min-h-full">
    <NewItemsBar kind={kind} />
    <PagedListView provider={announcementKindProvider(kind)}>{announcementCard}</PagedListView>
  </div>
);

function NewItemsBar({ kind }: { kind: AnnouncementKind }) {
  const { refresh } = useHolder(announcementKindProvider(kind)).pages;
  const hasEntries = useWatch(announcementKindProvider(kind), ({ items }) => items.length > 0);
  const { count, noun } = newsOf[kind];
  const news = useWatch(mineCountersProvider, (counters) => counters[count]);
  const scroller = useContext(ScrollerContext);
  const headerEnd = useContext(HeaderEndContext);
  // A count of 0 or a missing one hides the bar, and so does an empty list, which has nothing to
  // jump to.
  if (!news || !hasEntries) return null;
  const showNews = async () => {
    const endWaiting = showLoading();
    await refresh();
    endWaiting();
    const frame = scroller?.current;
    // Math.min keeps this from ever scrolling down: with the header ending at 300, a frame at 900
    // goes up to 300, and one at 120 stays where it is.
    if (frame) frame.scrollTo({ top: Math.min(frame.scrollTop, headerEnd()), behavior: 'smooth' });
  };
  return (
    <div class="sticky top-92 z-1 pt-10 flex justify-center pointer-events-none">
      <button
        type="button"
        class="thumb pointer-events-auto shrink-0 min-w-120 h-32 px-14 rounded-full border-[0.5px] border-brand/30 bg-tint text-13 text-link shadow-sm active:opacity-80"
        onClick={showNews}
      >
        有{news}
        {noun}
      </button>
    </div>
  );
}
