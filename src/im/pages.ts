import { page } from '../pages/index.ts';

// Whoever sees the list opens a chat next.
export const CandidateMessagesTab = page(async () => {
  void ChatPage.preload().catch(() => {});
  return (await import('./conversations/CandidateMessagesTab.tsx')).CandidateMessagesTab;
});
export const EmployerMessagesTab = page(async () => {
  void ChatPage.preload().catch(() => {});
  return (await import('./conversations/EmployerMessagesTab.tsx')).EmployerMessagesTab;
});
/** `fromJobDetail`: the candidate's job page opens the chat about its own job. */
export const ChatPage = page(async () => (await import('./chat/ChatPage.tsx')).ChatPage);
export const GreetingSettingsPage = page(
  async () => (await import('./phrases/GreetingSettingsPage.tsx')).GreetingSettingsPage,
);
export const CommonPhrasesPage = page(async () => (await import('./phrases/CommonPhrasesPage.tsx')).CommonPhrasesPage);

/** For what changes chats outside of this room: counts the unread messages anew a moment later. */
export const scheduleUnreadRecount = async (): Promise<void> =>
  (await import('./ImService.ts')).ImService.scheduleUnreadRecount();

/** Before anybody has tapped on the messages: the first tap finds them there. */
export const prepareChats = async (): Promise<void> => (await import('./prepareChats.ts')).prepareChats();

/** Somebody has seen what the service's notices of one kind lead to: they count as unread no more. */
export const readNotices = async (kind: string): Promise<void> =>
  (await import('./conversations/ConversationListHolder.ts')).conversationListProvider.holder.readNotices(kind);

/** The people whom a recruiter has talked to. */
export const ContactedCandidatesPage = page(
  async () => (await import('./history/ContactedCandidatesPage.tsx')).ContactedCandidatesPage,
);
/** The jobs that a candidate has talked about: a list for their page of records. */
export const ChatHistoryTab = page(async () => (await import('./history/ChatHistoryTab.tsx')).ChatHistoryTab);
