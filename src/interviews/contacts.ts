/*
 * Hands the contact calls to entryList, which makes of them the one list that pages read and
 * change.
 */
import { entryList } from '../net/index.ts';
import { InterviewContactApi } from './InterviewContactApi.ts';

/** Whom invited candidates can call. */
export const interviewContactsProvider = entryList({
  list: async () => (await InterviewContactApi.list()).data,
  add: InterviewContactApi.create,
  update: InterviewContactApi.update,
  remove: InterviewContactApi.remove,
});
