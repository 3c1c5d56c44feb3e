/*
 * Ties the contact calls to entrySaver for one contact.
 */
import { entrySaver } from '../net/index.ts';
import { type ContactEntry, InterviewContactApi } from './InterviewContactApi.ts';
import type { InterviewContact } from './records.ts';

/** Changes this contact, or adds one. */
export const contactSaver = (before: InterviewContact | null) =>
  entrySaver({
    id: before && (before.id ?? 0),
    // Null means that the contact is new; any other id, 0 included, leads to an update.
    save: (entry: ContactEntry, id) =>
      id === null ? InterviewContactApi.create(entry) : InterviewContactApi.update(id, entry),
    // Both texts must match exactly. The result is undefined when nothing matches or the reply has
    // no data.
    find: async ({ name, contact }) =>
      (await InterviewContactApi.list()).data?.find((one) => one.name === name && one.contact === contact),
  });
