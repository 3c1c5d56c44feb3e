import { api } from '../net/index.ts';
import { userIdOf } from '../records/imAccounts.ts';
import { asyncValue, family } from '../state/index.ts';
import { ChatJobSelectResponse } from './records.ts';

/** A recruiter's open jobs, by the messaging account, to choose what a chat is about. */
export const chatJobChoicesProvider = family((account: string) =>
  asyncValue(async () => {
    const body = { user_id: userIdOf(account) };
    return (await api.post('/v1/candidate/jobs/im/select', body, ChatJobSelectResponse)).data?.list ?? [];
  }),
);
