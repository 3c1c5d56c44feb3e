import type { ComponentChildren } from 'preact';
import { HeaderTabs } from '../../ui/HeaderTabs.tsx';
import { ConversationListPage } from './ConversationListPage.tsx';

interface Props {
  index: number;
  onIndexChange: (index: number) => void;
  /** Which tabs have something new. */
  dots: readonly [chats: boolean, interactions: boolean];
  interactions: ComponentChildren;
}

/** The chats, and beside them who is interested in whom. */
export const MessageTabs = ({ dots, interactions, ...tabs }: Props) => (
  <HeaderTabs
    {...tabs}
    tabs={['聊天', '互动'].map((label, i) => <TabLabel key={label} label={label} hasNews={dots[i] ?? false} />)}
  >
    {(i) => (i === 0 ? <ConversationListPage /> : interactions)}
  </HeaderTabs>
);

const TabLabel = ({ label, hasNews }: { label: string; hasNews: boolean }) => (
  <span class="relative">
    {label}
    {hasNews && (
      <span role="img" aria-label="有新消息" class="absolute top-2 -right-8 size-8 rounded-full bg-[#f44336]" />
    )}
  </span>
);
