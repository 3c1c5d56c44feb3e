import { api } from '../net/index.ts';
import { asyncValue, family } from '../state/index.ts';
import { ChatJobSelectResponse } from './records.ts';

/** The digits of a messaging account are the person's id. */
export const userIdOf = (account: string): number => Number(account.replaceAll(/[^0-9]+/g, ''));

/** A recruiter's open jobs, by the messaging account, to choose what a chat is about. */
export const chatJobChoicesProvider = family((account: string) =>
  asyncValue(async () => {
    const body = { user_id: userIdOf(account) };
    return (await api.post('/v1/candidate/jobs/im/select', body, ChatJobSelectResponse)).data?.list ?? [];
  }),
);
