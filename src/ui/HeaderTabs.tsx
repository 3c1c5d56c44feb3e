import type { ComponentChildren } from 'preact';
import { useRef } from 'preact/hooks';
import { AppTabBar, type FollowTabs } from './AppTabBar.tsx';
import { KeepAliveTabs } from './KeepAliveTabs.tsx';
import { ThemedStatusBar } from './ThemedStatusBar.tsx';

interface Props {
  tabs: readonly ComponentChildren[];
  index: number;
  onIndexChange: (index: number) => void;
  /** At the right end of the header. */
  trailing?: ComponentChildren;
  /** Makes the page at this index, when it is first shown. */
  children: (index: number) => ComponentChildren;
}

/** One of the home's screens with pages of its own: their names stand large in a header with a breath of colour. */
export function HeaderTabs({ tabs, index, onIndexChange, trailing, children }: Props) {
  const follow = useRef<FollowTabs>(null);
  return (
    <ThemedStatusBar>
      <div class="h-full flex flex-col bg-surface">
        <div class="shrink-0 pt-safe bg-linear-to-b from-[#c7e1f8] via-[#e3f1ff] to-[#f9f9f9] dark:from-[#1e2023] dark:via-[#17191b] dark:to-[#111214]">
          <div class="mt-8 h-48 flex items-center">
            <div class="flex-1 min-w-0">
              <AppTabBar
                tabs={tabs}
                index={index}
                onTap={onIndexChange}
                follow={follow}
                selectedClass="text-18 font-semibold text-primary"
                otherClass="text-18 font-medium text-secondary"
                indicatorClass="h-[4.5px] before:absolute before:inset-y-0 before:inset-x-10 before:rounded-4 before:bg-brand"
              />
            </div>
            {trailing}
          </div>
        </div>
        <div class="flex-1 min-h-0">
          <KeepAliveTabs
            index={index}
            onIndexChange={onIndexChange}
            onMove={(place) => follow.current?.(place)}
            count={tabs.length}
          >
            {children}
          </KeepAliveTabs>
        </div>
      </div>
    </ThemedStatusBar>
  );
}
