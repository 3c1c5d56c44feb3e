import { PublicRecruitmentTab } from '../../announcements/pages.ts';
import { CandidateMessagesTab } from '../../im/pages.ts';
import { CandidateJobsTab } from '../../jobs/pages.ts';
import { loadStoredLoginUser } from '../../net/index.ts';
import { useAfterFirstFrame, useEvent, useHolder, useSetUp, useTimer, useWatch } from '../../pages/index.ts';
import { AppStorage } from '../../platform/AppStorage.ts';
import { CandidateMinePage } from '../../settings/pages.ts';
import {
  CandidateTabSelectedEvent,
  LoginSucceededEvent,
  SwitchTabEvent,
  UnreadTotalEvent,
} from '../../state/events.ts';
import { mineCountersProvider } from '../../subjects/account/MineCountersNotifier.ts';
import { launchOver } from '../navigationReady.ts';
import { type MainTabItem, MainTabs, useMainTabs } from './MainTabs.tsx';
import { initCandidateIm } from './startMessaging.ts';

const candidateTabItems: readonly MainTabItem[] = [
  { label: '首页', picture: 'jobs', page: CandidateJobsTab },
  { label: '公开招聘', picture: 'public', page: PublicRecruitmentTab },
  { label: '消息', picture: 'chat', page: CandidateMessagesTab },
  { label: '我的', picture: 'user', page: CandidateMinePage },
];

const COUNT_AGAIN = 60_000;

/** The phone may have closed the app while somebody paid, or been another person's since. */
async function tellOfOpenPayments(): Promise<void> {
  await launchOver;
  await (await import('../../billing/pages.ts')).tellOfOpenPayments();
}

/** The home of somebody who looks for work. */
export function CandidateMainShell() {
  const tabs = useMainTabs(CandidateTabSelectedEvent);
  const counters = useHolder(mineCountersProvider);
  const { unread, gonggao, gongshi } = useWatch(mineCountersProvider);

  useEvent(SwitchTabEvent, ({ index }) => tabs.onTabTapped(index));
  useTimer(COUNT_AGAIN, () => {
    console.log('执行新消息查询');
    void counters.refresh();
  });
  useEvent(UnreadTotalEvent, ({ total }) => counters.setUnread(total));
  useEvent(LoginSucceededEvent, ({ user }) => void initCandidateIm(user));
  useSetUp(() => void AppStorage.setBool('firstOpen', false));
  useAfterFirstFrame(() => void initCandidateIm(loadStoredLoginUser()));
  useAfterFirstFrame(() => void tellOfOpenPayments());

  const announcements = (gonggao ?? 0) + (gongshi ?? 0);
  return <MainTabs tabs={candidateTabItems} badges={[null, announcements, unread, null]} {...tabs} />;
}
