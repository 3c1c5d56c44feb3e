/*
 * Draws the recruiter's tab from the one company index that `myCompanyIndexProvider` holds. The
 * index feeds the card at the top, the counters, the next step and the workspace below, so one
 * load renews them together. That load is repeated on entering the tab and on pulling down. Until
 * an index is there, dashes stand for the numbers and a text for the recruiter.
 */
import { ContactedCandidatesPage } from '../../im/pages.ts';
import { EmployerInterviewManagementPage } from '../../interviews/pages.ts';
import { errorText } from '../../net/index.ts';
import { pushPage, useHolder, useWatch } from '../../pages/index.ts';
import { LicenceFooter } from '../../settings/pages.ts';
import { isWaiting } from '../../state/index.ts';
import { myCompanyIndexProvider } from '../../subjects/company/myCompanyIndex.ts';
import type { MyCompanyIndex } from '../../subjects/company/records.ts';
import { ONLINE } from '../../subjects/jobs/jobStatus.ts';
import { Icon } from '../../ui/Icon.tsx';
import { useTabEntered } from '../../ui/KeepAliveTabs.tsx';
import { Counter, FunctionTile } from '../../ui/mineTiles.tsx';
import { RefreshScrollView } from '../../ui/RefreshScrollView.tsx';
import { ThemedStatusBar } from '../../ui/ThemedStatusBar.tsx';
import { CompanyFavouritesPage, JobManagementPage, ReceivedApplicationsPage } from '../pages.ts';
import { employerFunctions } from './functions.tsx';
import { NextStepCard } from './NextStepCard.tsx';
import { RecruiterCard } from './RecruiterCard.tsx';

/** The recruiter's own corner: who they are, how the company stands, and the way to everything else. */
export function EmployerMineTab() {
  const holder = useHolder(myCompanyIndexProvider);
  const { data: index, status, error } = useWatch(myCompanyIndexProvider);

  // The other tabs and the pages opened from here change the counters.
  useTabEntered(() => {
    // Leaves a load that is under way alone. The status is taken from the holder and not from the
    // drawn value, which may be older than the moment of entering.
    if (!isWaiting(holder.state.status)) void holder.load();
  });

  // A dash means that nothing is known yet, and 0 that the index is there without a number: no
  // index gives –, an index whose `chat` is null gives 0.
  const count = (value: number | null | undefined) => (index ? (value ?? 0) : '–');
  // `NextStepCard` waits for the index, because a null one counts as a missing certification and
  // would send a certified company to certify itself while the page loads.
  return (
    <ThemedStatusBar>
      <div class="h-full pt-safe bg-linear-to-b from-dawn to-subtle to-40%">
        <RefreshScrollView onRefresh={holder.load}>
          <RecruiterCard
            index={index}
            otherwise={isWaiting(status) ? '加载中...' : errorText(error, '加载失败，下拉刷新')}
          />
          <div class="px-15 pb-15 flex">
            <Counter label="沟通过" value={count(index?.chat)} onTap={() => pushPage(<ContactedCandidatesPage />)} />
            <Counter label="投递" value={count(index?.casting)} onTap={() => pushPage(<ReceivedApplicationsPage />)} />
            <Counter
              label="面试"
              value={count(index?.interview)}
              onTap={() => pushPage(<EmployerInterviewManagementPage />)}
            />
            <Counter label="收藏" value={count(index?.collection)} onTap={() => pushPage(<CompanyFavouritesPage />)} />
          </div>
          <div class="px-15 flex flex-col gap-12">
            {index && <NextStepCard index={index} />}
            <Workspace index={index} />
          </div>
          <LicenceFooter />
        </RefreshScrollView>
      </div>
    </ThemedStatusBar>
  );
}

/**
 * The blue button reaches 12 pixels under the panel below it, with padding to match, so that its
 * colour fills the panel's rounded corners. Its number comes from the `ONLINE` entry of the index,
 * and is 0 when there is no such entry. A function without `isOffered` is shown regardless; one
 * that has it is also asked with a null index and must cope with that, whereas `badge` is called
 * only with a real one.
 */
const Workspace = ({ index }: { index: MyCompanyIndex | null }) => (
  <section>
    <button
      type="button"
      class="w-full min-h-62 -mb-12 px-15 pb-12 flex items-center rounded-t-12 bg-brand text-white active:opacity-70"
      onClick={() => void pushPage(<JobManagementPage />)}
    >
      <b class="grow text-left text-16 font-medium">
        {index ? (index.jobs?.find(({ status }) => status === ONLINE)?.count ?? 0) : '–'}个在线职位
      </b>
      <span class="text-13">职位管理</span>
      <Icon name="chevronRight" size={16} />
    </button>
    <div class="relative px-8 py-12 grid grid-cols-4 gap-y-4 rounded-12 bg-surface">
      {employerFunctions.map(
        ({ isOffered, badge, ...tile }) =>
          (!isOffered || isOffered(index)) && (
            <FunctionTile key={tile.label} {...tile} badge={index && badge?.(index)} />
          ),
      )}
    </div>
  </section>
);
