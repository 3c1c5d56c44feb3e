import { chatSessionProvider } from './chat/ChatSessionHolder.ts';
import { conversationListProvider } from './conversations/ConversationListHolder.ts';
import { isSystemConversation } from './conversations/conversationList.ts';

/** The chats that are tapped first stand at the top. */
const NEWEST = 6;

/** Fetches the list of chats and what was last said in them, one after the other: nobody has asked for it yet. */
export async function prepareChats(): Promise<void> {
  const list = conversationListProvider.holder;
  await list.open();
  for (const { peer_uid } of list.state.conversations.filter((one) => !isSystemConversation(one)).slice(0, NEWEST)) {
    // Somebody else may have signed in meanwhile.
    if (list.alive)
      await chatSessionProvider(peer_uid)
        .holder.fetchMessages()
        .catch(() => {});
  }
}
