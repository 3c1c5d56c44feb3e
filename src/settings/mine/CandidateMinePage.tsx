/*
 * Builds the candidate's tab from one watched user index, which is handed down to the header, the
 * counters and the common functions. `isKnown` travels with it and tells them whether a missing
 * index means "signed out" or "not told yet". The index is loaded again when the tab is entered
 * and when the page is pulled down; the tiles of the other functions and the licence footer don't
 * depend on it.
 */
import type { ComponentChildren } from 'preact';
import { MembershipBanner } from '../../billing/pages.ts';
import { loginUserProvider } from '../../net/index.ts';
import { useHolder, useWatch } from '../../pages/index.ts';
import { isWaiting } from '../../state/index.ts';
import type { UserIndex } from '../../subjects/account/records.ts';
import { userIndexProvider } from '../../subjects/account/userIndex.ts';
import { candidateVipStatusProvider } from '../../subjects/membership/candidateVipStatus.ts';
import { Icon } from '../../ui/Icon.tsx';
import { useTabEntered } from '../../ui/KeepAliveTabs.tsx';
import { FunctionTile } from '../../ui/mineTiles.tsx';
import { NestedHeaderScrollView } from '../../ui/NestedHeaderScrollView.tsx';
import { RefreshScrollView } from '../../ui/RefreshScrollView.tsx';
import { ThemedStatusBar } from '../../ui/ThemedStatusBar.tsx';
import { type CommonFunction, commonFunctions, otherFunctions } from './functions.tsx';
import { LicenceFooter } from './LicenceFooter.tsx';
import { CounterTiles, MineHeaderBar } from './MineHeader.tsx';

/** The candidate's own corner: the resume, what was done with it, and everything about the account. */
export function CandidateMinePage() {
  const holder = useHolder(userIndexProvider);
  const index = useWatch(userIndexProvider, ({ data }) => data);
  // Nothing is known of somebody who is signed in until the service has told it.
  const isLoggedIn = useWatch(loginUserProvider, ({ user }) => Boolean(user?.id));
  // With an index this is true. Without one it depends on the login: somebody signed in gives
  // false, so the tiles hold back, and nobody signed in gives true, so they show their texts for a
  // signed-out person. Below this line a null index together with `isKnown` therefore means that
  // nobody is signed in.
  const isKnown = index !== null || !isLoggedIn;

  // The other tabs and the pages opened from here change the resume and the counters.
  useTabEntered(() => {
    // A load that is still under way is left to finish instead of being started a second time.
    if (!isWaiting(holder.state.status)) void holder.load();
  });

  const refresh = () => {
    // The membership status has a provider of its own, which loading the index doesn't touch. Only
    // the promise of the index is handed back to the scroll view, so the pull doesn't wait for the
    // membership.
    candidateVipStatusProvider.invalidate();
    return holder.load();
  };

  return (
    <ThemedStatusBar>
      <div class="h-full bg-linear-to-b from-dawn to-subtle">
        <NestedHeaderScrollView header={null} pinned={<MineHeaderBar index={index} isKnown={isKnown} />}>
          <div>
            <CounterTiles index={index} isKnown={isKnown} />
            <RefreshScrollView onRefresh={refresh}>
              <div class="px-16 pb-safe flex flex-col gap-12">
                <FunctionBox title="常用功能">
                  <div class="grid grid-cols-4">
                    {commonFunctions.map((one) => (
                      <CommonFunctionTile key={one.title} {...one} index={index} isKnown={isKnown} />
                    ))}
                  </div>
                </FunctionBox>
                <div class="min-h-68">
                  <MembershipBanner />
                </div>
                <FunctionBox title="其他功能">
                  <div class="grid grid-cols-4">
                    {otherFunctions.map((one) => (
                      <FunctionTile key={one.label} {...one} />
                    ))}
                  </div>
                </FunctionBox>
                <div class="-mx-16">
                  <LicenceFooter />
                </div>
              </div>
            </RefreshScrollView>
          </div>
        </NestedHeaderScrollView>
      </div>
    </ThemedStatusBar>
  );
}

const FunctionBox = ({ title, children }: { title: string; children: ComponentChildren }) => (
  <section class="px-8 pt-15 pb-8 rounded-12 bg-surface">
    <h2 class="px-8 mb-12 text-16 leading-[1.3] font-semibold">{title}</h2>
    {children}
  </section>
);

/**
 * Asks `hasDot` and `subtitle` only once `isKnown` holds, so those functions may read a null index
 * as "signed out". Until then the line below the title is empty, but its minimum height keeps the
 * tiles from jumping when the text arrives.
 */
const CommonFunctionTile = (props: CommonFunction & { index: UserIndex | null; isKnown: boolean }) => {
  const { title, icon, colours, subtitle, hasDot, open, index, isKnown } = props;
  return (
    <button
      type="button"
      class="relative min-w-0 px-2 pb-8 flex flex-col items-center active:opacity-60"
      onClick={() => void open()}
    >
      <span class={`size-40 grid place-items-center rounded-12 bg-linear-to-br text-white ${colours}`}>
        <Icon name={icon} size={22} />
      </span>
      {isKnown && hasDot?.(index) && (
        <span
          role="img"
          aria-label="待更新"
          class="absolute -top-2 left-[calc(50%+16px)] size-8 rounded-full bg-urgent"
        />
      )}
      <span class="mt-8 text-13 leading-[1.4] text-balance">{title}</span>
      <span class="mt-2 max-w-full min-h-16 truncate text-11 leading-16 text-tertiary">
        {isKnown && subtitle(index)}
      </span>
    </button>
  );
};
