import { ChatPage } from '../../im/pages.ts';
import { isLoggedIn } from '../../net/index.ts';
import { pushPage } from '../../pages/index.ts';
import { EventBus } from '../../state/index.ts';
import { navigationReady } from '../navigationReady.ts';
import { PushClickEvent } from './PushBridge.ts';

/** The app's own messaging accounts carry this in their names. */
const OWN_ACCOUNT = 'tovarune';

let started = false;

/** A tap that starts the app waits for its first page, which would take the chat away again. */
async function openChatFromPush(peerUid: string): Promise<void> {
  await navigationReady;
  if (isLoggedIn()) await pushPage(<ChatPage peerUid={peerUid} />);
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
