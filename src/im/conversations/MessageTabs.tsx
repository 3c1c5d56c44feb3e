import type { ComponentChildren } from 'preact';
import { useRef } from 'preact/hooks';
import { AppTabBar, type FollowTabs } from '../../ui/AppTabBar.tsx';
import { KeepAliveTabs } from '../../ui/KeepAliveTabs.tsx';
import { ThemedStatusBar } from '../../ui/ThemedStatusBar.tsx';
import { ConversationListPage } from './ConversationListPage.tsx';

interface Props {
  index: number;
  onIndexChange: (index: number) => void;
  /** Which tabs have something new. */
  dots: readonly [chats: boolean, interactions: boolean];
  interactions: ComponentChildren;
}

/** The chats, and beside them who is interested in whom. */
export function MessageTabs({ index, onIndexChange, dots, interactions }: Props) {
  const follow = useRef<FollowTabs>(null);
  return (
    <ThemedStatusBar>
      <div class="h-full flex flex-col bg-surface">
        <GradientHeader>
          <AppTabBar
            tabs={['聊天', '互动'].map((label, i) => <TabLabel key={label} label={label} hasNews={dots[i] ?? false} />)}
            index={index}
            onTap={onIndexChange}
            follow={follow}
            selectedClass="text-18 font-semibold text-primary"
            otherClass="text-18 font-medium text-secondary"
            indicatorClass="h-[4.5px] before:absolute before:inset-y-0 before:inset-x-10 before:rounded-4 before:bg-brand"
          />
        </GradientHeader>
        <div class="flex-1 min-h-0">
          <KeepAliveTabs
            index={index}
            onIndexChange={onIndexChange}
            onMove={(place) => follow.current?.(place)}
            count={2}
          >
            {(i) => (i === 0 ? <ConversationListPage /> : interactions)}
          </KeepAliveTabs>
        </div>
      </div>
    </ThemedStatusBar>
  );
}

const GradientHeader = ({ children }: { children: ComponentChildren }) => (
  <div class="shrink-0 pt-safe bg-linear-to-b from-[#c7e1f8] via-[#e3f1ff] to-[#f9f9f9] dark:from-[#1e2023] dark:via-[#17191b] dark:to-[#111214]">
    <div class="mt-8 h-48">{children}</div>
  </div>
);

const TabLabel = ({ label, hasNews }: { label: string; hasNews: boolean }) => (
  <span class="relative">
    {label}
    {hasNews && (
      <span role="img" aria-label="有新消息" class="absolute top-2 -right-8 size-8 rounded-full bg-[#f44336]" />
    )}
  </span>
);
