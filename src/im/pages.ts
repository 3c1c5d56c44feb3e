import { plainPage } from '../ui/PlainPage.tsx';

/** `fromJobDetail`: the candidate's job page opens the chat about its own job. */
export const ChatPage = plainPage<{ peerUid: string; jobId?: number; fromJobDetail?: boolean }>('ChatPage');
