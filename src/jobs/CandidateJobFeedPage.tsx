/*
 * Shows the job feed with one tab for each position sought, under a header that scrolls away and a
 * pinned bar of tabs and filters. The chosen index is shared by the tab bar and the kept-alive
 * lists, so tapping and swiping move both. Scrolling is turned into events that tell the
 * surrounding home page to show or hide its title.
 */
import { useRef, useState } from 'preact/hooks';
import { pushLocation, useWatch } from '../pages/index.ts';
import { HomeScrollEvent } from '../state/events.ts';
import { EventBus } from '../state/index.ts';
import { AppTabBar } from '../ui/AppTabBar.tsx';
import { Icon } from '../ui/Icon.tsx';
import { KeepAliveTabs } from '../ui/KeepAliveTabs.tsx';
import { LoadingView } from '../ui/LoadingView.tsx';
import { NestedHeaderScrollView } from '../ui/NestedHeaderScrollView.tsx';
import { HomeBannerCarousel } from './HomeBannerCarousel.tsx';
import { HomeQuickEntries } from './HomeQuickEntries.tsx';
import { JobFeedFilterBar } from './JobFeedFilterBar.tsx';
import { feedTabsProvider } from './JobListController.ts';
import { RecommendedJobsTab } from './RecommendedJobsTab.tsx';

/** A tab for each position that the candidate looks for, below what scrolls away. */
export function CandidateJobFeedPage() {
  const tabs = useWatch(feedTabsProvider);
  // Other positions begin at the first one again.
  const positions = tabs?.map(({ id }) => id).join();
  // The index is stored with the ids it was chosen among. If positions go from '4,7' to '4,9', the
  // stored string no longer matches and the index reads as 0, without an effect to reset it.
  const [chosen, setChosen] = useState({ positions, index: 0 });
  const index = chosen.positions === positions ? chosen.index : 0;
  const choose = (next: number) => setChosen({ positions, index: next });
  const header = useRef<HTMLDivElement>(null);
  // Kept in refs, as scrolling changes these often and nothing drawn here depends on them.
  const titleHidden = useRef(false);
  const scrolledIn = useRef(index);

  const scrolled = (offset: number, towardsEnd: boolean) => {
    // Another position has a place of its own: nobody has scrolled there, and the tabs stay under the thumb.
    const isOther = scrolledIn.current !== index;
    // Noted before returning, so only the first scroll report after a tab change is passed over.
    scrolledIn.current = index;
    if (isOther) return;
    // With a header 300 high, moving on at 120 keeps the title and at 300 hides it. Once hidden it
    // stays so while moving on, even at a smaller offset, and the first move back shows it.
    const hide = towardsEnd && (titleHidden.current || offset >= (header.current?.offsetHeight ?? 0));
    // Scrolling reports far more often than the title changes; only a change is sent on.
    if (hide === titleHidden.current) return;
    titleHidden.current = hide;
    EventBus.fire(new HomeScrollEvent(!hide));
  };

  return (
    <NestedHeaderScrollView
      onScroll={scrolled}
      header={
        <div ref={header} class="flow-root">
          <HomeQuickEntries />
          <HomeBannerCarousel />
        </div>
      }
      pinned={
        <div class="bg-surface">
          <div class="flex items-center gap-4">
            <div class="flex-1 min-w-0">
              <AppTabBar
                tabs={tabs?.map(({ name }) => name) ?? ['最新']}
                index={index}
                onTap={choose}
                indicatorClass={null}
              />
            </div>
            <button
              type="button"
              aria-label="修改求职意向"
              class="size-48 grid place-items-center active:opacity-40"
              onClick={() => pushLocation('/my/resume/hope')}
            >
              <Icon name="edit" size={20} />
            </button>
          </div>
          <JobFeedFilterBar />
        </div>
      }
    >
      <div class="bg-subtle">
        {tabs ? (
          <KeepAliveTabs key={positions} index={index} onIndexChange={choose} count={tabs.length}>
            {(i) => <RecommendedJobsTab intentionId={tabs[i]?.id ?? null} keyword={tabs[i]?.name ?? ''} />}
          </KeepAliveTabs>
        ) : (
          <LoadingView />
        )}
      </div>
    </NestedHeaderScrollView>
  );
}
