/*
 * Fills three tabs with people linked to the recruiter's jobs, each a paged list of the same card
 * with different wording. Every list reads from its own provider. The tab of viewed resumes also
 * keeps track of whether its list has fallen behind, and renews it only when the tab comes into
 * view.
 */
import { useEffect, useRef } from 'preact/hooks';
import { hasLoaded } from '../../net/index.ts';
import { useEvent, useWatch } from '../../pages/index.ts';
import { GoHomeTabEvent, ResumeViewedEvent } from '../../state/events.ts';
import { EventBus } from '../../state/index.ts';
import { LooksByDay } from '../../subjects/jobs/JobViewTrendChart.tsx';
import { useTabShown } from '../../ui/KeepAliveTabs.tsx';
import { NothingYet } from '../../ui/NothingYet.tsx';
import { PagedListView } from '../../ui/PagedListView.tsx';
import { SmallTagBadge } from '../../ui/SmallTagBadge.tsx';
import { InteractionCard } from './InteractionCard.tsx';
import { viewedResumesProvider, whoFavouritedMyJobsProvider, whoViewedMyJobsProvider } from './interactions.ts';

/** Candidates who keep one of the recruiter's jobs. */
export const WhoFavouritedMyJobsTab = () => (
  <PagedListView
    provider={whoFavouritedMyJobsProvider}
    empty={
      <NothingYet
        title="还没有人才对你感兴趣哦~"
        note="快去主动联系人才吧"
        action={{ label: '找人才', run: () => EventBus.fire(new GoHomeTabEvent(0)) }}
      />
    }
  >
    {(person, index) => (
      <InteractionCard
        key={person.id ?? index}
        person={person}
        before="收藏了您的职位"
        badge={person.flashed === 0 && <SmallTagBadge text="New" />}
      />
    )}
  </PagedListView>
);

/** Candidates who looked at one of the recruiter's jobs, and how many did each day. */
export function WhoViewedMyJobsTab() {
  const stat = useWatch(whoViewedMyJobsProvider, (state) => state.stat);
  // Holds the chart back until the list has loaded, since `stat` is an empty list before that and
  // would look like days without views.
  const isLoaded = useWatch(whoViewedMyJobsProvider, hasLoaded);
  // The badge needs exactly 0; a null mark shows none.
  return (
    <PagedListView
      provider={whoViewedMyJobsProvider}
      header={isLoaded && <LooksByDay title="职位被查看" stat={stat} />}
      empty={null}
    >
      {(person, index) => (
        <InteractionCard
          key={person.id ?? index}
          person={person}
          before="查看了您的职位"
          badge={person.flashed_company === 0 && <LatestView />}
          time={person.date}
        />
      )}
    </PagedListView>
  );
}

/** Whose resumes the recruiter has read. */
export function ViewedResumesTab() {
  const isShown = useTabShown();
  // A ref, because marking the list as outdated has no need to render anything.
  const outdated = useRef(false);
  useEvent(ResumeViewedEvent, () => {
    outdated.current = true;
  });
  // Somebody who reads one resume after the other from this very list comes back to the same place in it.
  useEffect(() => {
    // The effect depends on the tab being shown, not on the mark. A resume read while this tab is
    // open therefore only sets the mark, and the list is renewed the next time the tab is entered.
    if (!isShown || !outdated.current) return;
    // Reset before renewing, so that a resume read while the request runs marks the list again.
    outdated.current = false;
    void viewedResumesProvider.holder.pages.renew();
  }, [isShown]);
  return (
    <PagedListView
      provider={viewedResumesProvider}
      empty={<NothingYet title="还没有看过的简历" note="看过的简历会留在这里" />}
    >
      {(person, index) => (
        <InteractionCard key={person.id ?? index} person={person} before="用" after="职位查看" time={person.date} />
      )}
    </PagedListView>
  );
}

const LatestView = () => (
  <span class="shrink-0 px-6 py-3 rounded-4 bg-[#f8e8ee] dark:bg-[#4a2530] text-12 text-red">最新查看</span>
);
