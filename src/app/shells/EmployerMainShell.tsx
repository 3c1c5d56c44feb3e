import { EmployerMineTab, EmployerTalentTab } from '../../employer/pages.ts';
import { EmployerMessagesTab } from '../../im/pages.ts';
import { loadStoredLoginUser } from '../../net/index.ts';
import { useAfterFirstFrame, useBackGuard, useEvent, useHolder, useSetUp, useWatch } from '../../pages/index.ts';
import { AppStorage } from '../../platform/AppStorage.ts';
import { GoHomeTabEvent, LoginSucceededEvent, MainTabSelectedEvent, UnreadTotalEvent } from '../../state/events.ts';
import { unreadBadgeProvider } from '../../subjects/chats/UnreadBadgeNotifier.ts';
import { type MainTabItem, MainTabs, useMainTabs } from './MainTabs.tsx';
import { initEmployerIm } from './startMessaging.ts';

const employerTabItems: readonly MainTabItem[] = [
  { label: '人才', picture: 'talent', page: EmployerTalentTab },
  { label: '消息', picture: 'resume', page: EmployerMessagesTab },
  { label: '我的', picture: 'user', page: EmployerMineTab },
];

/** The home of somebody who hires. */
export function EmployerMainShell() {
  const tabs = useMainTabs(MainTabSelectedEvent);
  const badge = useHolder(unreadBadgeProvider);
  const unread = useWatch(unreadBadgeProvider);

  useBackGuard(() => false);
  useEvent(LoginSucceededEvent, ({ user }) => void initEmployerIm(user));
  useEvent(GoHomeTabEvent, () => tabs.onTabTapped(0));
  useEvent(UnreadTotalEvent, ({ total }) => badge.setCount(total));
  useSetUp(() => void AppStorage.setBool('firstOpen', false));
  useAfterFirstFrame(() => void initEmployerIm(loadStoredLoginUser()));

  return <MainTabs tabs={employerTabItems} badges={[null, unread, null]} {...tabs} />;
}
