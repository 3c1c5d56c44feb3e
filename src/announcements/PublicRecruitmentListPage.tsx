/*
 * Puts the recommendations above one tab for each notice type, with the tab bar and the filters in
 * the pinned part. A single index drives both the bar and the contents, and either may change it
 * through choose. The filter bar is given no props: the lists read the filter from shared state
 * and restart when it changes.
 */
import { useState } from 'preact/hooks';
import { useWatch } from '../pages/index.ts';
import { noticeTypeOptions } from '../records/options.ts';
import { mineCountersProvider } from '../subjects/account/MineCountersNotifier.ts';
import { KeepAliveTabs } from '../ui/KeepAliveTabs.tsx';
import { NestedHeaderScrollView } from '../ui/NestedHeaderScrollView.tsx';
import { PillTabBar } from '../ui/PillTabBar.tsx';
import { AnnouncementFilterBar } from './AnnouncementFilterBar.tsx';
import { AnnouncementKindListPage, newsOf } from './AnnouncementKindListPage.tsx';
import type { AnnouncementKind } from './announcementLists.ts';
import { RecommendedAnnouncements } from './RecommendedAnnouncements.tsx';

/** Announcements that look for people, and notices to those who applied. */
export function PublicRecruitmentListPage() {
  // This is a position in noticeTypeOptions, not a kind; the kind is the value of the option found
  // there. Those values have to be 1 or 2, the keys that newsOf and the lists know.
  const [index, choose] = useState(0);
  return (
    <div class="h-full bg-subtle">
      <NestedHeaderScrollView
        header={<RecommendedAnnouncements />}
        pinned={
          <div class="rounded-t-12 bg-surface">
            <div class="px-12">
              <PillTabBar
                labels={noticeTypeOptions.map(({ value, text }) => (
                  <KindLabel key={value} kind={value as AnnouncementKind} text={text} />
                ))}
                index={index}
                onTap={choose}
              />
            </div>
            <AnnouncementFilterBar />
          </div>
        }
      >
        <KeepAliveTabs index={index} onIndexChange={choose} count={noticeTypeOptions.length}>
          {(i) => <AnnouncementKindListPage kind={noticeTypeOptions[i]?.value as AnnouncementKind} />}
        </KeepAliveTabs>
      </NestedHeaderScrollView>
    </div>
  );
}

function KindLabel({ kind, text }: { kind: AnnouncementKind; text: string }) {
  // The selector gives yes or no, so a count that goes from 3 to 5 leaves its result as it was.
  const hasNews = useWatch(mineCountersProvider, (counters) => Boolean(counters[newsOf[kind].count]));
  return (
    <span class="relative">
      {text}
      {hasNews && (
        <span
          role="img"
          aria-label="有新消息"
          class="absolute -top-3 -right-9 size-6 rounded-full bg-urgent ring-2 ring-surface"
        />
      )}
    </span>
  );
}
