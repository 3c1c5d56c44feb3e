import { CandidateMessagesTab, EmployerMessagesTab, prepareChats } from '../../im/pages.ts';
import { AppStorage } from '../../platform/AppStorage.ts';
import type { LoginResult } from '../../records/account.ts';
import { UnreadTotalEvent } from '../../state/events.ts';
import { EventBus } from '../../state/index.ts';
import { launchOver } from '../navigationReady.ts';

const startMessaging = (role: 1 | 2, announcement: string) => async (user: LoginResult | null) => {
  console.log(announcement);
  if (user?.type !== role) return;
  try {
    await launchOver;
    void AppStorage.setInt('userType', role);
    const { ImService } = await import('../../im/ImService.ts');
    await ImService.connectAs(role);
    // Messaging tells of changes only, and may have run on while no shell was there to hear them.
    EventBus.fire(new UnreadTotalEvent(ImService.unreadTotalUnmuted));
    await (role === 2 ? EmployerMessagesTab : CandidateMessagesTab).preload();
    await prepareChats();
  } catch (error) {
    console.log(`|---- IM连接失败[error: ${error}] ----|`);
  }
};

/** Only for somebody of the shell's own role; without messaging the shell works all the same. */
export const initCandidateIm = startMessaging(1, '初始化医生IM:');
export const initEmployerIm = startMessaging(2, '初始化单位IM:');
