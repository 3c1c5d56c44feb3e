/*
 * Puts a candidate's messages and interactions into two tabs with a dot for each, and moves to the
 * second when an OpenActivityTabEvent arrives.
 */
import { useState } from 'preact/hooks';
import { CandidateInteractionsPage } from '../../applications/pages.ts';
import { useEvent, useWatch } from '../../pages/index.ts';
import { OpenActivityTabEvent } from '../../state/events.ts';
import { mineCountersProvider } from '../../subjects/account/MineCountersNotifier.ts';
import { MessageTabs } from './MessageTabs.tsx';

export function CandidateMessagesTab() {
  const [index, setIndex] = useState(0);
  // A missing subscribe or view_me counts as 0 for the second dot.
  const { unread, subscribe, view_me } = useWatch(mineCountersProvider);
  useEvent(OpenActivityTabEvent, () => setIndex(1));
  return (
    <MessageTabs
      index={index}
      onIndexChange={setIndex}
      dots={[unread !== 0, (subscribe ?? 0) + (view_me ?? 0) > 0]}
      interactions={<CandidateInteractionsPage />}
    />
  );
}
