import { plainPage } from '../ui/PlainPage.tsx';

export const CandidateMessagesTab = plainPage('CandidateMessagesTab');
export const EmployerMessagesTab = plainPage('EmployerMessagesTab');
/** `fromJobDetail`: the candidate's job page opens the chat about its own job. */
export const ChatPage = plainPage<{ peerUid: string; jobId?: number; fromJobDetail?: boolean }>('ChatPage');
