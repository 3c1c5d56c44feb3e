/*
 * Shows three employer lists under one row of pills. The pill bar and the tab panes share a single
 * index, so a tap on a pill and a change within the panes both end in setIndex. In between, the
 * panes report their place through onMove, which goes straight to the function held by the follow
 * ref.
 */
import { useRef, useState } from 'preact/hooks';
import { ViewedResumesTab, WhoFavouritedMyJobsTab, WhoViewedMyJobsTab } from '../employer/pages.ts';
import { employerInteractionTabs } from '../records/options.ts';
import type { FollowTabs } from '../ui/AppTabBar.tsx';
import { KeepAliveTabs } from '../ui/KeepAliveTabs.tsx';
import { PillTabBar } from '../ui/PillTabBar.tsx';

/**
 * Has to match the array of tabs below, where index 1 is WhoViewedMyJobsTab. That array in turn
 * follows the order of employerInteractionTabs.
 */
const VIEWED_ME = 1;

/** Which candidates looked at the recruiter's jobs, and whom the recruiter looked at. */
export function EmployerInteractionsPage() {
  const [index, setIndex] = useState(VIEWED_ME);
  // Null at first, hence the optional call in onMove. Calling through a ref moves the bar without
  // rendering this page.
  const follow = useRef<FollowTabs>(null);
  return (
    <div class="h-full flex flex-col bg-subtle">
      <div class="px-15">
        <PillTabBar
          labels={employerInteractionTabs.map(({ label }) => label)}
          index={index}
          onTap={setIndex}
          follow={follow}
        />
      </div>
      <div class="flex-1 min-h-0">
        <KeepAliveTabs
          index={index}
          onIndexChange={setIndex}
          onMove={(place) => follow.current?.(place)}
          count={employerInteractionTabs.length}
        >
          {(i) =>
            [
              <WhoFavouritedMyJobsTab key="collection" />,
              <WhoViewedMyJobsTab key="viewMe" />,
              <ViewedResumesTab key="viewHistory" />,
            ][i]
          }
        </KeepAliveTabs>
      </div>
    </div>
  );
}
