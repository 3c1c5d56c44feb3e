/*
 * Checks the changes to contacts and interviews against the server in this repository. Each row of
 * the table at the end names what somebody sees, the route, and the call on a holder that makes
 * the change. Some rows add a step that prepares the data, because two of them share interview
 * 8002 and two share 8017, and an answer given in one would otherwise stand in the way of the
 * other.
 */
import { vi } from 'vitest';
import { interviews } from '../../server/interviews/data.ts';
import { useAppPhone } from '../../server/testing/appPhone.ts';
import { another, shownBy, testChanges } from '../../server/testing/changes.ts';
import { interviewContactsProvider } from './contacts.ts';
import { candidateInterviewDetailProvider, interviewDetailProvider } from './details.ts';

// What stands still on purpose would only take time here.
vi.mock('../platform/host.ts', async (original) => ({ ...(await original<object>()), pause: async () => {} }));

/**
 * Its service holds the database that unanswered writes to.
 */
const phone = useAppPhone();

const contacts = shownBy('employer', interviewContactsProvider, 'GET /v3/company/interview_contacts', (s) => s.items);
const invitation = interviewDetailProvider(8002);
const invited = candidateInterviewDetailProvider(8017);
const soon = candidateInterviewDetailProvider(8018);
const past = candidateInterviewDetailProvider(8021);

/**
 * These three values cover both rows that use them: cancelling changes the label, moving the
 * interview changes the address.
 */
const ownInvitation = shownBy('employer', invitation, 'GET /v3/company/interview/:id', ({ data }) => [
  data?.interview?.status_label,
  data?.interview?.address,
  data?.interview?.interview_time,
]);

/**
 * Accepting and declining show in the label, signing in shows in signed, and asking for a result
 * shows in feedback_status.
 */
const interviewOf = (provider: typeof invited) =>
  shownBy('candidate', provider, 'POST /v3/doctor/interview/detail', ({ data }) => [
    data?.interview?.status_label,
    data?.interview?.signed,
    data?.interview?.feedback_status,
  ]);

/** An interview's answers can't be taken back, except here. */
const unanswered =
  (id: number, answer: 'none' | 'accepted' = 'none') =>
  async () => {
    // Writes straight into the server's data, past the routes. An id that isn't there makes
    // Object.assign throw, so a wrong number is noticed at once.
    const found = interviews(phone.service.db).find((one) => one.id === id);
    Object.assign(found!, { answer, signed: '', feedback: 0 });
  };

const addContact = () => interviewContactsProvider.holder.saver(null)({ name: another('沈主任'), contact: '0571' });
/**
 * Fails on an empty list. The row for DELETE calls it inside its own function, so the id is read
 * when the change runs and not when the table is built.
 */
const lastId = (list: { read(): { items: readonly { id: number | null }[] } }) => list.read().items.at(-1)!.id!;

/**
 * Takes the résumé from the interview as it is held, so the interview must be loaded before this
 * runs.
 */
const moveInterview = () =>
  invitation.holder.update({
    job_id: 5002,
    resume_id: invitation.read().data!.interview!.resume_id!,
    content: '',
    address: another('文一路'),
    contact_name: '周明远',
    contact_tel: '0571',
    interview_time: '2099-01-05T10:30:00.000',
  });

// Accepting and declining start from an interview without an answer, while signing in and asking
// for a result need one that was accepted.
testChanges(phone, [
  [contacts, 'POST /v3/company/interview_contacts', addContact],
  [
    contacts,
    'PUT /v3/company/interview_contacts/:id',
    () => interviewContactsProvider.holder.saver(8101)({ name: another('周明远'), contact: '0571' }),
  ],
  [
    contacts,
    'DELETE /v3/company/interview_contacts/:id',
    () => interviewContactsProvider.holder.remove(lastId(interviewContactsProvider)),
    addContact,
  ],
  [ownInvitation, 'PUT /v3/company/interview/:id', moveInterview, unanswered(8002)],
  [ownInvitation, 'POST /v3/company/interview/cancel', () => invitation.holder.cancel(), unanswered(8002)],
  [interviewOf(invited), 'POST /v3/doctor/interview/agree', () => invited.holder.accept(), unanswered(8017)],
  [interviewOf(invited), 'POST /v3/doctor/interview/refuse', () => invited.holder.decline(), unanswered(8017)],
  [interviewOf(soon), 'POST /v3/doctor/interview/sign', () => soon.holder.signIn(), unanswered(8018, 'accepted')],
  [
    interviewOf(past),
    'POST /v3/doctor/interview/feedback_request',
    () => past.holder.requestFeedback(),
    unanswered(8021, 'accepted'),
  ],
]);
