import { useState } from 'preact/hooks';
import { type LoadedPage, useSetUp } from '../../pages/index.ts';
import { EventBus } from '../../state/index.ts';
import { KeepAliveTabs } from '../../ui/KeepAliveTabs.tsx';
import { launchOver } from '../navigationReady.ts';
import { AnimatedTabBar, type MainTabBarEntry } from './AnimatedTabBar.tsx';

export interface MainTabItem extends MainTabBarEntry {
  page: LoadedPage;
}

/** Which tab a shell shows. Every tap is told, also one on the tab that is already there. */
export function useMainTabs(TabEvent: new (index: number) => object) {
  const [index, setIndex] = useState(0);
  const [replay, setReplay] = useState(0);
  const onTabTapped = (tapped: number) => {
    if (tapped === index) setReplay(replay + 1);
    else setIndex(tapped);
    EventBus.fire(new TabEvent(tapped));
  };
  return { index, replay, onTabTapped };
}

interface Props extends ReturnType<typeof useMainTabs> {
  tabs: readonly MainTabItem[];
  /** In the order of the tabs. */
  badges: readonly (number | null)[];
}

/** The tabs of a role's home above their bar; each keeps its page once it was shown. */
export function MainTabs({ tabs, badges, index, replay, onTabTapped }: Props) {
  // Their code comes while the first one is read.
  useSetUp(() => void launchOver.then(() => Promise.allSettled(tabs.map(({ page }) => page.preload()))));
  return (
    <div class="h-full flex flex-col bg-surface">
      <main class="flex-1 min-h-0">
        <KeepAliveTabs index={index} count={tabs.length} swipe={false}>
          {(i) => {
            const Tab = tabs[i]?.page;
            return Tab && <Tab />;
          }}
        </KeepAliveTabs>
      </main>
      <AnimatedTabBar
        entries={tabs.map((tab, i) => ({ ...tab, badge: badges[i] }))}
        index={index}
        replay={replay}
        onTap={onTabTapped}
      />
    </div>
  );
}
