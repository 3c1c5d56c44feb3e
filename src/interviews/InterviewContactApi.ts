/*
 * Reads and changes the company's interview contacts over HTTP. The four calls hand the net layer
 * the same reply type, and the id of an existing contact travels in the path, not in the body.
 */
import { api } from '../net/index.ts';
import { InterviewContactsReply } from './records.ts';

type ContactEntry = { name: string; contact: string };

export const InterviewContactApi = {
  list: () => api.get('/v3/company/interview_contacts', null, InterviewContactsReply),
  create: (contact: ContactEntry) => api.post('/v3/company/interview_contacts', contact, InterviewContactsReply),
  update: (id: number, contact: ContactEntry) =>
    api.put(`/v3/company/interview_contacts/${id}`, contact, InterviewContactsReply),
  remove: (id: number) => api.delete(`/v3/company/interview_contacts/${id}`, null, InterviewContactsReply),
};
