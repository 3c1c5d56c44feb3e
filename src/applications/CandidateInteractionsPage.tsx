/*
 * Shows three lists side by side: employers that keep the candidate's resume, those that viewed
 * it, and new jobs. A pending kind, left by whoever opens the page, chooses the first tab; later
 * an event does the same for a page that is already there. The counters put a dot on a tab with
 * news, and showing such a tab loads its list anew. Tabs, news and lists are matched by index
 * alone.
 */
import { useEffect, useRef, useState } from 'preact/hooks';
import { useEvent, useWatch } from '../pages/index.ts';
import { candidateInteractionTabs } from '../records/options.ts';
import { OpenActivityTabEvent } from '../state/events.ts';
import { isWaiting } from '../state/index.ts';
import { mineCountersProvider } from '../subjects/account/MineCountersNotifier.ts';
import { pendingActivityKind } from '../subjects/applications/pendingActivityKind.ts';
import { AppTabBar, type FollowTabs } from '../ui/AppTabBar.tsx';
import { KeepAliveTabs, useTabShown } from '../ui/KeepAliveTabs.tsx';
import { interestedCompaniesProvider, viewedMeProvider } from './interactions.ts';
import { InterestedCompaniesTab, ViewedMeTab } from './interestTabs.tsx';
import { NewJobsTab } from './NewJobsTab.tsx';
import { newJobsProvider } from './newJobs.ts';

/**
 * The order is that of the tabs, and the two constants below point into it; a change here has to
 * be made in all of these.
 */
const lists = [interestedCompaniesProvider, viewedMeProvider, newJobsProvider];
const VIEWED_ME = 1;
const NEW_JOBS = 2;

/**
 * Every kind but 'new_jobs' leads to the viewed-me tab; the first tab is never chosen by a kind.
 */
const indexOf = (kind: string) => (kind === 'new_jobs' ? NEW_JOBS : VIEWED_ME);

/** Loads a list anew, unless it is just being loaded. */
function reload(index: number): void {
  const { state, pages } = lists[index]!.holder;
  if (!isWaiting(state.status)) void pages.renew();
}

/** Who is interested in the candidate, and which jobs came for them. */
export function CandidateInteractionsPage() {
  // Read once, during the first render, before the effect below clears it.
  const [index, setIndex] = useState(() => indexOf(pendingActivityKind.read()));
  const { collect_me, view_me } = useWatch(mineCountersProvider);
  const isShown = useTabShown();
  const follow = useRef<FollowTabs>(null);
  // New jobs have no counter here, so that tab gets no dot and the effect below never reloads it.
  const news = [Boolean(collect_me), Boolean(view_me), false];

  // Used up once the page is there, so that a later opening doesn't jump to the same tab again.
  useEffect(() => pendingActivityKind.holder.setState(''), []);
  // Runs when the page comes into view or the tab changes. The counters are not among the
  // dependencies: one that rises while its tab stays open loads nothing until then.
  useEffect(() => {
    if (isShown && news[index]) reload(index);
  }, [isShown, index]);
  // New jobs are reloaded here explicitly, even if their tab is already selected and setIndex
  // changes nothing. For the other kinds the effect above decides by the counters.
  useEvent(OpenActivityTabEvent, ({ kind }) => {
    pendingActivityKind.holder.setState('');
    setIndex(indexOf(kind));
    if (kind === 'new_jobs') reload(NEW_JOBS);
  });

  return (
    <div class="h-full flex flex-col bg-subtle">
      <AppTabBar
        tabs={candidateInteractionTabs.map(({ label }, i) => <TabLabel key={label} label={label} hasNews={news[i]!} />)}
        index={index}
        onTap={setIndex}
        follow={follow}
        tabClass="px-12 first:ml-3"
        selectedClass="text-14 font-semibold text-primary"
        otherClass="text-14 text-secondary"
      />
      <div class="flex-1 min-h-0">
        <KeepAliveTabs
          index={index}
          onIndexChange={setIndex}
          onMove={(place) => follow.current?.(place)}
          count={candidateInteractionTabs.length}
        >
          {(i) =>
            [<InterestedCompaniesTab key="collection" />, <ViewedMeTab key="view" />, <NewJobsTab key="new" />][i]
          }
        </KeepAliveTabs>
      </div>
    </div>
  );
}

/**
 * The outer span is the anchor for the dot, which lies over the corner and so doesn't shift the
 * label.
 */
const TabLabel = ({ label, hasNews }: { label: string; hasNews: boolean }) => (
  <span class="relative">
    {label}
    {hasNews && (
      <span role="img" aria-label="有新消息" class="absolute -top-3 -right-6 size-6 rounded-full bg-urgent" />
    )}
  </span>
);
