import type { VNode } from 'preact';
import { ChatPage } from '../../im/pages.ts';
import { isEmployerUser, isLoggedIn } from '../../net/index.ts';
import { navigator, pushPage } from '../../pages/index.ts';
import { candidateImUid, userIdOf } from '../../records/imAccounts.ts';
import { EventBus } from '../../state/index.ts';
import { navigationReady } from '../navigationReady.ts';
import { SwitchRolePage } from '../pages.ts';
import { AppUpgradeService } from '../upgrade/AppUpgradeService.ts';
import { PushClickEvent } from './PushBridge.ts';

/** The app's own messaging accounts carry this in their names. */
const OWN_ACCOUNT = 'tovarune';

let started = false;

/** A tap that starts the app waits for its first page, which would take the chat away again. */
async function openChatFromPush(peerUid: string): Promise<void> {
  await navigationReady;
  if (!isLoggedIn() || AppUpgradeService.isForced) return;
  const top = navigator.top?.view as VNode<{ peerUid?: string }> | undefined;
  if (top?.type === ChatPage && top.props.peerUid === peerUid) return;
  // Recruiters talk with candidates only, and the other way round: this was written to the person's other role.
  const isForPresentRole = isEmployerUser() === (peerUid === candidateImUid(userIdOf(peerUid)));
  await pushPage(isForPresentRole ? <ChatPage peerUid={peerUid} /> : <SwitchRolePage />);
}

function onClick({ convId, fromUid }: PushClickEvent): void {
  if (convId !== '' && isLoggedIn() && fromUid.includes(OWN_ACCOUNT)) void openChatFromPush(fromUid);
}

export const PushClickRouter = {
  start(): void {
    if (started) return;
    started = true;
    EventBus.on(PushClickEvent, onClick);
  },
};
