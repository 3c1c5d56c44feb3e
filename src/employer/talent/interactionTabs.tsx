import type { ComponentChildren, VNode } from 'preact';
import { useEffect, useRef } from 'preact/hooks';
import type { ApiError } from '../../net/errors.ts';
import type { ListFooter } from '../../net/index.ts';
import { useEvent, useWatch } from '../../pages/index.ts';
import { GoHomeTabEvent, ResumeViewedEvent } from '../../state/events.ts';
import { EventBus, PageStatus, type Source } from '../../state/index.ts';
import { JobViewTrendChart } from '../../subjects/jobs/JobViewTrendChart.tsx';
import { Awaited } from '../../ui/Awaited.tsx';
import { useTabShown } from '../../ui/KeepAliveTabs.tsx';
import { NothingYet } from '../../ui/NothingYet.tsx';
import { RefreshListView } from '../../ui/RefreshListView.tsx';
import { SmallTagBadge } from '../../ui/SmallTagBadge.tsx';
import { InteractionCard } from './InteractionCard.tsx';
import { viewedResumesProvider, whoFavouritedMyJobsProvider, whoViewedMyJobsProvider } from './interactions.ts';

/** Candidates who keep one of the recruiter's jobs. */
export const WhoFavouritedMyJobsTab = () => (
  <People
    source={whoFavouritedMyJobsProvider}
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
  </People>
);

/** Candidates who looked at one of the recruiter's jobs, and how many did each day. */
export function WhoViewedMyJobsTab() {
  const stat = useWatch(whoViewedMyJobsProvider, (state) => state.stat);
  const days = stat.length > 0 ? stat : Array.from({ length: 7 }, () => ({ day: '', count: 0 }));
  return (
    <People
      source={whoViewedMyJobsProvider}
      header={
        <div class="mx-12 mt-10 p-15 rounded-12 bg-surface">
          <JobViewTrendChart
            title="职位被查看"
            labels={days.map(({ day }) => day ?? '')}
            values={days.map(({ count }) => count ?? 0)}
          />
        </div>
      }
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
    </People>
  );
}

/** Whose resumes the recruiter has read. */
export function ViewedResumesTab() {
  const isShown = useTabShown();
  const outdated = useRef(false);
  useEvent(ResumeViewedEvent, () => {
    outdated.current = true;
  });
  // Somebody who reads one resume after the other from this very list comes back to the same place in it.
  useEffect(() => {
    if (!isShown || !outdated.current) return;
    outdated.current = false;
    void viewedResumesProvider.holder.pages.refresh();
  }, [isShown]);
  return (
    <People source={viewedResumesProvider} empty={<NothingYet title="还没有看过的简历" note="看过的简历会留在这里" />}>
      {(person, index) => (
        <InteractionCard key={person.id ?? index} person={person} before="用" after="职位查看" time={person.date} />
      )}
    </People>
  );
}

interface PeopleState<T> {
  readonly people: readonly T[];
  readonly status: PageStatus;
  readonly error: ApiError | null;
  readonly footer: ListFooter;
}

interface Props<T> {
  source: Source<PeopleState<T>> & {
    readonly holder: { readonly pages: { refresh(): Promise<boolean>; loadMore(): Promise<boolean> } };
  };
  header?: ComponentChildren;
  /** In place of a list that has nobody in it. */
  empty?: ComponentChildren;
  children: (person: T, index: number) => VNode;
}

function People<T>({ source, header, empty, children }: Props<T>) {
  const { people, status, error, footer } = useWatch(source);
  const isEmpty = status === PageStatus.emptyDataState;
  const isLoaded = isEmpty || people.length > 0;
  return (
    <RefreshListView
      items={people}
      footer={footer}
      onRefresh={() => source.holder.pages.refresh()}
      onLoadMore={() => source.holder.pages.loadMore()}
      header={isLoaded && header}
      empty={isEmpty ? empty : <Awaited status={status} error={error} onRetry={() => source.holder.pages.refresh()} />}
    >
      {children}
    </RefreshListView>
  );
}

const LatestView = () => (
  <span class="shrink-0 px-6 py-3 rounded-4 bg-[#f8e8ee] dark:bg-[#4a2530] text-12 text-[#d32f2f] dark:text-[#ff8a80]">
    最新查看
  </span>
);
