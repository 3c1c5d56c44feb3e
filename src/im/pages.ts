import { page } from '../pages/index.ts';
import { plainPage } from '../ui/PlainPage.tsx';

export const CandidateMessagesTab = page(
  async () => (await import('./conversations/CandidateMessagesTab.tsx')).CandidateMessagesTab,
);
export const EmployerMessagesTab = page(
  async () => (await import('./conversations/EmployerMessagesTab.tsx')).EmployerMessagesTab,
);
/** `fromJobDetail`: the candidate's job page opens the chat about its own job. */
export const ChatPage = plainPage<{ peerUid: string; jobId?: number; fromJobDetail?: boolean }>('ChatPage');
