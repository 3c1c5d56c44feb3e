import type { ComponentChildren, RefObject } from 'preact';
import { AppTabBar, type FollowTabs } from './AppTabBar.tsx';

interface Props {
  labels: readonly ComponentChildren[];
  index: number;
  onTap: (index: number) => void;
  follow?: RefObject<FollowTabs | null>;
  /** Across the screen, all of the same width where there is room. */
  spread?: boolean;
}

/** The selected tab stands on a pill that moves along. */
export const PillTabBar = ({ labels, spread = false, ...bar }: Props) => (
  <div class="isolate">
    <AppTabBar
      {...bar}
      tabs={labels}
      selectedClass="text-14 text-on-brand"
      otherClass="text-14 text-primary"
      tabClass={spread ? 'grow basis-0 justify-center px-18' : 'px-12'}
      indicatorClass="-z-1 h-48 before:absolute before:inset-y-9 before:-inset-x-12 before:rounded-16 before:bg-brand"
    />
  </div>
);
