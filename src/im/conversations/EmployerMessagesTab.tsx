import { useState } from 'preact/hooks';
import { EmployerInteractionsPage } from '../../applications/pages.ts';
import { useWatch } from '../../pages/index.ts';
import { unreadBadgeProvider } from '../../subjects/chats/UnreadBadgeNotifier.ts';
import { MessageTabs } from './MessageTabs.tsx';

export function EmployerMessagesTab() {
  const [index, setIndex] = useState(0);
  const unread = useWatch(unreadBadgeProvider);
  return (
    <MessageTabs
      index={index}
      onIndexChange={setIndex}
      dots={[unread !== 0, true]}
      interactions={<EmployerInteractionsPage />}
    />
  );
}
