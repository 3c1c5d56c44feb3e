/*
 * Shows the recommended announcements as one ranked page under a drawn header. The rank is not
 * part of an item: it is the position in the list plus one, so the order of the reply decides it.
 * Colours and two-digit numbers are shared with the short block of recommendations, which keeps
 * both looking alike.
 */
import { useHolder, useWatch } from '../pages/index.ts';
import type { AnnouncementItem } from '../records/announcements.ts';
import { AnnouncementCard } from '../subjects/announcements/AnnouncementListItem.tsx';
import { PageStateView } from '../ui/PageStateView.tsx';
import { PictureHeaderPage } from '../ui/PictureHeaderPage.tsx';
import { useNewDay } from '../ui/useNewDay.ts';
import { hotAnnouncementsProvider } from './announcementLists.ts';
import { showAnnouncementActions } from './cardActions.tsx';
import { rankColours, rankText } from './RecommendedAnnouncements.tsx';

/**
 * The drawing is hidden from screen readers. With xMaxYMax slice it fills the whole header and is
 * cropped at the left and top, so the shapes at the right stay in view.
 */
const HotPicture = () => (
  <div class="relative h-full pt-safe text-white">
    <svg
      viewBox="0 0 390 160"
      preserveAspectRatio="xMaxYMax slice"
      class="absolute inset-0 size-full"
      aria-hidden="true"
    >
      <circle cx="330" cy="40" r="110" fill="#fff" opacity="0.1" />
      <circle cx="372" cy="132" r="70" fill="#ffd08a" opacity="0.35" />
      <path
        d="M318 128c-18-2-30-16-28-34 1-13 11-20 15-33 2-6 1-11 1-11 12 4 18 14 19 24 4-3 6-8 6-8 13 10 19 24 16 38-3 15-15 25-29 24z"
        fill="#fff"
        opacity="0.9"
      />
      <path d="M319 128c-9-1-15-8-14-17 1-8 8-12 10-20 10 6 18 14 17 25-1 8-6 12-13 12z" fill="#ff8a3c" />
    </svg>
    <div class="relative pl-20 pt-66">
      <h1 class="text-28 font-bold leading-[1.2]">热门公告</h1>
      <p class="mt-6 text-13 opacity-90">近期受关注的公开招聘</p>
    </div>
  </div>
);

/** The recommended announcements as a ranked list. */
export function HotAnnouncementListPage() {
  // The provider asks for page 1 whatever page is wanted, so this page takes only refresh and
  // offers no loading of more.
  const { refresh } = useHolder(hotAnnouncementsProvider).pages;
  const { items, status, error } = useWatch(hotAnnouncementsProvider);
  useNewDay(refresh);
  // Items come before status: rows already there stay while a refresh runs or fails, and the state
  // view appears only when there are none.
  return (
    <PictureHeaderPage color="#FF5418" picture={<HotPicture />}>
      <div class="pt-5 pb-20 min-h-[calc(100%-160px)] flex flex-col">
        {items.length > 0 ? (
          items.map((item, index) => <HotRankItem key={item.id ?? index} rank={index + 1} item={item} />)
        ) : (
          <div class="flex-1 grid">
            <PageStateView status={status} error={error} onRetry={refresh} />
          </div>
        )}
      </div>
    </PictureHeaderPage>
  );
}

/**
 * rankColours has three entries. Rank 4 looks up index 3, gets undefined and keeps the faint
 * colour of the class, while ranks 1 to 3 override it with the inline style.
 */
const HotRankItem = ({ rank, item }: { rank: number; item: AnnouncementItem }) => (
  <AnnouncementCard
    item={item}
    lead={
      <span class="mr-4 text-faint tabular-nums" style={{ color: rankColours[rank - 1] }}>
        {rankText(rank)}
      </span>
    }
    staffing={item.organization === '编内' ? item.organization : null}
    action={{ icon: 'more', label: '更多操作', onClick: () => showAnnouncementActions(item) }}
    class="mx-12 mt-10 rounded-12"
  />
);
