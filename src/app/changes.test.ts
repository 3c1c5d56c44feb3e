/*
 * Checks that a page ends up showing what the service holds, however changes and loads overlap. A
 * table pairs each change with the page that shows it. The first suite runs every row with each
 * fate of the answer, against a load sent before the change; the second lets four steps drawn from
 * a seeded generator overlap on one page. Both compare the state left on the page with a load made
 * afterwards, as JSON text of the same picked part. Providers and the counter live at module
 * level, so each test begins with phone.start.
 */
import { describe, expect, test, vi } from 'vitest';
import { postCard } from '../../server/chats/cards.ts';
import type { Answer } from '../../server/http/service.ts';
import { interviews } from '../../server/interviews/data.ts';
import type { SeededRole } from '../../server/people/sessions.ts';
import { useAppPhone } from '../../server/testing/appPhone.ts';
import { announcementDetailProvider } from '../announcements/AnnouncementDetailController.ts';
import { subscriptionsProvider } from '../announcements/subscriptions.ts';
import { companyProfileProvider } from '../employer/company/companyProfile.ts';
import { chatSessionProvider } from '../im/chat/ChatSessionHolder.ts';
import { chatRequests } from '../im/chat/chatRequests.ts';
import { shieldsProvider } from '../im/chat/shields.ts';
import { conversationListProvider } from '../im/conversations/ConversationListHolder.ts';
import { chatGreetingSettingsProvider } from '../im/phrases/ChatGreetingSettingsHolder.ts';
import { candidateImUid, employerImUid } from '../im/records.ts';
import { companyDetailProvider } from '../jobs/CompanyDetailNotifier.ts';
import { jobDetailControllerProvider } from '../jobs/JobDetailController.ts';
import { awardEditorProvider } from '../resume/editor/achievements.ts';
import { basicInfoEditorProvider } from '../resume/editor/background.ts';
import { practisingCertificateEditorProvider } from '../resume/editor/certificates.ts';
import { identityEditorProvider } from '../resume/editor/IdentityEditorController.ts';
import type { RecordEditor } from '../resume/editor/RecordEditor.ts';
import type { Provider } from '../state/index.ts';
import { jobIntentionProvider } from '../subjects/resume/JobIntentionController.ts';
import * as resume from '../subjects/resume/resumeChanges.ts';
import { resumeDetailProvider } from '../subjects/resume/resumeDetail.ts';
import type { Editable } from '../subjects/resume/SectionEditor.ts';

// What stands still on purpose would only take time here.
vi.mock('../platform/host.ts', async (original) => ({ ...(await original<object>()), pause: async () => {} }));

const phone = useAppPhone();

/** What a page shows, and the call that loads it. */
interface Shown {
  who: SeededRole;
  provider: {
    readonly holder: { readonly state: object; fresh(): Promise<object> };
    watch(run: () => void): () => void;
  };
  /**
   * Method and route, written as answerNext takes them, so that a test can delay exactly this
   * load.
   */
  loads: string;
  /** The part of the state that tells what the service has. */
  part: (state: never) => unknown;
}

/**
 * Ties the type of part to the state of its provider. Shown itself takes never there, so that
 * pages with different states fit into one table; that is why the tests cast with "as never".
 */
const shownBy = <S extends object>(
  who: SeededRole,
  provider: { readonly holder: { readonly state: S; fresh(): Promise<S> }; watch(run: () => void): () => void },
  loads: string,
  part: (state: S) => unknown,
): Shown => ({ who, provider, loads, part });

/**
 * Shared by the whole file and not set back between tests, so a value also differs from those of
 * earlier tests.
 */
let count = 0;
/** Another one each time: who saves the same twice changes nothing. */
const another = (text: string) => `${text}${++count}`;
/**
 * Stays within 2000 to 2025: a count that becomes 27 gives 27 % 26 = 1 and so 2001-05. A month
 * comes back only after the counter has moved on by 26.
 */
const month = () => `${2000 + (++count % 26)}-05`;

/** As the editor of a section does it: what is entered, and the button below. */
async function edit<R extends Editable>(provider: Provider<R, RecordEditor<R>>, entered?: Partial<R>) {
  const close = provider.watch(() => {});
  const { holder } = provider;
  if (entered) holder.change(entered);
  // With something entered this saves, without it deletes. The watch ends in finally, also when
  // the request fails, and the failure still reaches the caller.
  await (entered ? holder.save() : holder.delete?.())?.finally(close);
}

async function wishFor(salary: number) {
  jobIntentionProvider.holder.setSalary(salary);
  await jobIntentionProvider.holder.save();
}

/**
 * These are functions because the ids come from what is loaded: they have to be read when a change
 * runs, not while the table is built.
 */
const stored = () => resumeDetailProvider.read().data!;
const firstAward = () => awardEditorProvider(stored().award_list![0]!.id!);
const firstSubscription = () => subscriptionsProvider.read().items![0]!;
const announcement = announcementDetailProvider(80010);
const job = jobDetailControllerProvider(5002);
const company = companyDetailProvider(4001);

const myResume = shownBy('candidate', resumeDetailProvider, 'POST /v3/app/resume/detail', ({ data }) => {
  // These two are kept out of the comparison, so a difference in them fails no test. Spreading a
  // missing data gives {}, which can still be taken apart.
  const { completion, diagnosis, ...sections } = { ...data };
  return sections;
});
const myStar = shownBy('candidate', announcement, 'POST /v3/gonggao/detail', ({ data }) => data?.is_collect);
const myJob = shownBy('candidate', job, 'GET /v3/jobs/:id', ({ data }) => data?.collection);
const myCompany = shownBy('candidate', company, 'POST /v3/doctor/company/info', ({ data }) => data?.collection);
const subscribed = shownBy('candidate', subscriptionsProvider, 'GET /v3/gongzhao/subscription/list', (s) => s.items);
const profile = shownBy('employer', companyProfileProvider, 'GET /v3/company/companies/', ({ data }) => data);
const myTexts = shownBy(
  'candidate',
  chatGreetingSettingsProvider,
  'GET /v1/candidate/im/settings',
  ({ setting, greetingGroups, phrases }) => [setting?.auto_greet, setting?.greet_id, greetingGroups, phrases],
);
const texts = () => chatGreetingSettingsProvider.holder;
const firstPhrase = () => texts().state.phrases[0]!.id!;
const ownGreeting = () => texts().state.ownGreetings[0]!.id!;
const addGreeting = () => texts().addGreeting('您好，我是小林');
/**
 * Takes the first greeting that isn't the chosen one, from all groups together, so choosing it is
 * sure to change something.
 */
const otherGreeting = ({ state }: ReturnType<typeof texts>) =>
  state.greetingGroups.flat().find(({ id }) => id !== state.setting?.greet_id)!.id!;

const [NURSE, RECRUITER] = [candidateImUid(1001), employerImUid(1002)];
const [withRecruiter, withNurse] = [chatSessionProvider(RECRUITER), chatSessionProvider(NURSE)];
/**
 * Compares the job, the order of the messages and their states. Two lists that differ only in the
 * content of a message count as equal.
 */
const ofChat = ({ jobId, messages }: ReturnType<typeof withNurse.read>) => [
  jobId,
  messages.map(({ msg_id, status, state }) => [msg_id, status, state?.status]),
];
const myChat = shownBy('candidate', withRecruiter, 'GET /v1/candidate/im/messages', ofChat);
const recruitersChat = shownBy('employer', withNurse, 'GET /v1/employer/im/messages', ofChat);
/**
 * Each side acts on the chat with the other: the nurse's requests go through withRecruiter, the
 * recruiter's through withNurse.
 */
const nurse = () => chatRequests(withRecruiter.holder);
const recruiter = () => chatRequests(withNurse.holder);
/**
 * 5001 gives 5002, and whatever else gives 5001, so the answer is never the job the chat is on.
 */
const otherJob = ({ state }: { state: { jobId: number } }) => (state.jobId === 5001 ? 5002 : 5001);

/** The recruiter has asked for something, and nobody has answered yet. */
const asked = (action: string) => async () => {
  // Writes straight into the service's data, past the app. The card is therefore unknown to the
  // page until the next load, which the test makes right after undo.
  const { db } = phone.service;
  // With 3 interviews there the id is 9003, and since the push makes the list longer, the next
  // call gets 9004.
  const id = interviews(db).length + 9000;
  // A copy of the first interview, so there must be one already. Its time lies far ahead and its
  // answer is open, so that it can still be agreed to or refused.
  interviews(db).push({ ...interviews(db)[0]!, id, user_id: 1001, time: '2099-01-01 10:00:00', answer: 'none' });
  postCard(db, RECRUITER, NURSE, action, { job_id: 5002, interview_id: id });
};
/**
 * Looked up when the change runs, from the messages then loaded. Without such a card it gives
 * undefined, and reading msg_id from that throws.
 */
const lastCard = () => withRecruiter.read().messages.findLast(({ kind }) => kind === 9)!;
const lastInterview = () => (lastCard().content.payload as { interview_id: number }).interview_id;
const say = () => withRecruiter.holder.outbox.sendText('好的');

const myShields = shownBy('candidate', shieldsProvider, 'GET /v1/candidate/im/relations/shields', ({ shields }) =>
  shields.map(({ peer_uid }) => peer_uid),
);
const myChats = shownBy('candidate', conversationListProvider, 'GET /v1/candidate/im/conversations', (state) =>
  state.conversations.map((one) => [one.conv_id, state.wished(one).is_mute]),
);
const lastChat = () => conversationListProvider.read().conversations.at(-1)!;

/**
 * Runs only when a test calls it, so counters move on and ids are looked up at that moment.
 */
type Make = () => Promise<unknown>;

/** Whatever a person can change: the page that shows it, the call that makes it, what they do, and what undoes it. */
const changes: [on: Shown, call: string, make: Make, undo?: Make][] = [
  [myResume, 'POST /v3/app/resume/save_description', () => resume.saveDescription(another('会带教'))],
  [myResume, 'POST /v3/app/resume/save_base', () => resume.saveRealName(another('林晓雨'))],
  [myResume, 'POST /v3/app/resume/save_meeting', () => resume.saveMeeting(another('年会'))],
  [myResume, 'POST /v3/app/resume/save_professional', () => resume.saveSkills(another('静脉穿刺'))],
  [myResume, 'POST /v3/app/resume/save_privacy', () => resume.saveVisibility(++count)],
  [myResume, 'POST /v3/app/resume/save_training_cert', () => resume.saveTrainingStatus(1 + (++count % 4))],
  [myResume, 'POST /v3/app/resume/company_black/save', () => resume.blockCompany(another('医院'))],
  [
    myResume,
    'POST /v3/app/resume/company_black/delete',
    () => resume.unblockCompany(stored().company_black_list![0]!.id!),
  ],
  [
    myResume,
    'POST /v3/app/resume/award/save',
    () => edit(awardEditorProvider(undefined), { name: '同样的奖', gain_time: '2025-11' }),
  ],
  [myResume, 'POST /v3/app/resume/award/save', () => edit(firstAward(), { name: another('奖') })],
  [myResume, 'POST /v3/app/resume/award/delete', () => edit(firstAward())],
  [
    myResume,
    'POST /v3/app/resume/save_job_cert',
    () => edit(practisingCertificateEditorProvider, { gain_time: month() }),
  ],
  [myResume, 'POST /v3/app/resume/save_base', () => edit(basicInfoEditorProvider, { height: 150 + ++count })],
  [myResume, 'POST /v3/app/resume/save_identity', () => identityEditorProvider.holder.switchIdentity()],
  [myResume, 'POST /v3/app/resume/save_hope', () => wishFor(1 + (++count % 8))],
  [myStar, 'POST /v3/collection/gonggao/toggle_collect', () => announcement.holder.toggleCollect()],
  [myJob, 'POST /v3/collection/doctor/job', () => job.holder.addFavourite(), () => job.holder.removeFavourite()],
  [myJob, 'DELETE /v3/collection/doctor/job/:id', () => job.holder.removeFavourite(), () => job.holder.addFavourite()],
  [
    myCompany,
    'POST /v3/collection/doctor/company',
    () => company.holder.favourite(),
    () => company.holder.unfavourite(),
  ],
  [
    myCompany,
    'DELETE /v3/collection/doctor/company/:id',
    () => company.holder.unfavourite(),
    () => company.holder.favourite(),
  ],
  [subscribed, 'POST /v3/gongzhao/subscription/create', () => subscriptionsProvider.holder.subscribe(another('医院'))],
  [
    subscribed,
    'POST /v3/gongzhao/subscription/cancel',
    () => subscriptionsProvider.holder.cancel(firstSubscription().resource!),
  ],
  [
    subscribed,
    'POST /v3/gongzhao/subscription/push',
    () => subscriptionsProvider.holder.setPush(firstSubscription().resource!, firstSubscription().push ? 0 : 1),
  ],
  [
    profile,
    'PUT /v3/company/companies/:id',
    () => companyProfileProvider.holder.update({ short_name: another('医院') }),
  ],
  [profile, 'POST /v3/company/albums', () => companyProfileProvider.holder.addAlbumPhotos([another('album/')])],
  [
    profile,
    'DELETE /v3/company/albums/:ids',
    () => companyProfileProvider.holder.deleteAlbumPhotos([companyProfileProvider.read().data!.album_list![0]!.id!]),
  ],
  [myTexts, 'POST /v1/candidate/im/settings/phrase', () => texts().addPhrase('稍后回复您')],
  [myTexts, 'PUT /v1/candidate/im/settings/phrase/:id', () => texts().editPhrase(firstPhrase(), another('好的'))],
  [myTexts, 'DELETE /v1/candidate/im/settings/phrase/:id', () => texts().deletePhrase(firstPhrase())],
  [myTexts, 'POST /v1/candidate/im/settings/phrase/sort', () => texts().reorderPhrases(0, 1)],
  [myTexts, 'POST /v1/candidate/im/settings/greet', addGreeting],
  [
    myTexts,
    'PUT /v1/candidate/im/settings/greet/:id',
    () => texts().editGreeting(ownGreeting(), another('您好')),
    addGreeting,
  ],
  [myTexts, 'DELETE /v1/candidate/im/settings/greet/:id', () => texts().deleteGreeting(ownGreeting()), addGreeting],
  [myTexts, 'PUT /v1/candidate/im/settings/greet', () => texts().chooseGreeting(otherGreeting(texts()))],
  [myTexts, 'POST /v1/candidate/im/settings/greet/:turn', () => texts().toggleAutoGreeting()],
  [myChat, 'POST /v1/candidate/im/messages', say],
  [
    myChat,
    'POST /v1/candidate/im/recall',
    () => nurse().recallMessage(withRecruiter.read().messages.at(-1)!.msg_id),
    say,
  ],
  [myChat, 'POST /v1/candidate/im/greet/start', () => nurse().startGreeting(otherJob(withRecruiter.holder))],
  [myChat, 'POST /v1/candidate/resume/im/send', () => nurse().sendAttachmentResume(3401)],
  [
    myChat,
    'POST /v1/candidate/resume/im/respond',
    () => nurse().respondResumeRequest(lastCard().msg_id),
    asked('resume.request'),
  ],
  [
    myChat,
    'POST /v1/candidate/resume/im/respond',
    () => nurse().agreeResumeRequest(lastCard().msg_id, 3401),
    asked('resume.request'),
  ],
  [
    myChat,
    'POST /v1/candidate/im/casting/respond',
    () => nurse().respondCastingInvite(lastCard().msg_id, true),
    asked('casting.invite'),
  ],
  [
    myChat,
    'POST /v3/doctor/interview/agree',
    () => nurse().respondInterview(lastCard().msg_id, lastInterview(), true),
    asked('interview.invite'),
  ],
  [
    myChat,
    'POST /v3/doctor/interview/refuse',
    () => nurse().respondInterview(lastCard().msg_id, lastInterview(), false),
    asked('interview.invite'),
  ],
  [recruitersChat, 'POST /v1/employer/im/greet/start', () => recruiter().startGreeting(otherJob(withNurse.holder))],
  [
    recruitersChat,
    'POST /v1/employer/im/chat/job',
    () => recruiter().switchChatJob({ id: otherJob(withNurse.holder) }),
  ],
  [recruitersChat, 'POST /v1/employer/im/casting/invite', () => recruiter().sendCastingInvite(5001)],
  [recruitersChat, 'POST /v1/employer/resume/im/request', () => recruiter().requestResume()],
  [
    myShields,
    'POST /v1/candidate/im/relations/shield',
    () => shieldsProvider.holder.add(RECRUITER),
    () => shieldsProvider.holder.remove(RECRUITER),
  ],
  [
    myShields,
    'DELETE /v1/candidate/im/relations/shield/:id',
    () => shieldsProvider.holder.remove(RECRUITER),
    () => shieldsProvider.holder.add(RECRUITER),
  ],
  [
    myChats,
    'PATCH /v1/candidate/im/conversations/:id',
    () => conversationListProvider.holder.toggleMute(conversationListProvider.read().wished(lastChat())),
  ],
  [
    myChats,
    'DELETE /v1/candidate/im/conversations/:id',
    () => conversationListProvider.holder.deleteConversation(lastChat()),
  ],
];

/**
 * What becomes of the answer to the change. The 40 of the last row is more than the 30 by which
 * the first suite delays its load, so there the load comes in while the change is still waiting.
 */
const fates: [how: string, answer: Answer][] = [
  ['answered', {}],
  ['never arrived', { drop: true }],
  ['lost', { lost: true }],
  ['told late', { late: 40 }],
];

/**
 * Turns a rejection into false, so that a failed change is a result to compare and doesn't end the
 * test. What the promise resolves to plays no part.
 */
const wasDone = (work: Promise<unknown>) =>
  work.then(
    () => true,
    () => false,
  );

// The row's index stands in the title because some calls have several rows, such as save_base with
// the name and with the height.
describe.each(changes)('$1 $#', ({ who, provider, loads, part }, call, make, undo) => {
  test.each(fates)('%s', async (_, answer) => {
    await phone.start({ role: who });
    const close = provider.watch(() => {});
    const fresh = async () => JSON.stringify(part((await provider.holder.fresh()) as never));
    // Loads the page before undo, which may read ids from it.
    await fresh();
    // Makes room for the change, such as taking a favourite away so that it can be added. It may
    // fail when there is nothing to undo, which wasDone swallows.
    if (undo) await wasDone(undo());
    // Loaded after undo, so this is the state that the change itself starts from.
    const before = await fresh();
    // This load is answered before the change, and arrives after it.
    phone.service.answerNext(loads, { late: 30 });
    // Counted before the load is sent. The wait below goes on until the service has that request,
    // so that the load is asked before the change; sent in the other order, it could already
    // contain the change and would prove nothing.
    const asked = phone.service.requests.length;
    const older = provider.holder.fresh();
    await vi.waitFor(() => expect(phone.service.requests.length).toBeGreaterThan(asked), { interval: 1 });
    phone.service.answerNext(call, answer);
    const isToldDone = await wasDone(make());
    // The older load has to be in before the page is read, as it is the one that could overwrite
    // the change.
    await older;
    // Read without loading. If blocking a peer turns [] into [uid] and the older load then wins,
    // this is still [] while the load below brings [uid], and the first expectation fails.
    const shown = JSON.stringify(part(provider.holder.state as never));
    const now = await fresh();
    close();
    expect(shown).toBe(now);
    // Holds both ways: a change that the service has made must resolve, and one that left it as it
    // was must reject. This is why a change has to enter something new; saving the same value
    // would resolve with nothing changed.
    expect(isToldDone).toBe(now !== before);
  });
});

/** The same numbers for the same seed. */
function dice(seed: number) {
  // Must not start at 0, which would stay 0 for ever. The product stays near 1.04e14 at most, well
  // below 2^53, so the arithmetic is exact. From 7919 the first state is 382258049, and a roll of
  // 60 sides gives 29.
  let state = seed;
  return (sides: number) => {
    state = (state * 48_271) % 2_147_483_647;
    return state % sides;
  };
}

// Several at once, each with an answer of its own, while the page loads anew.
test.each(Array.from({ length: 60 }, (_, i) => i + 1))('changes in any order, %i', async (seed) => {
  // Seeds run from 7919 to 475140, none of them 0, and a failing run can be repeated by its
  // number.
  const roll = dice(seed * 7919);
  const [{ who, provider, part }] = changes[roll(changes.length)]!;
  // Rows belong together when they share the provider object, so all steps act on the page that is
  // watched. A page with a single row repeats that one change.
  const own = changes.filter(([on]) => on.provider === provider);
  await phone.start({ role: who });
  const close = provider.watch(() => {});
  await provider.holder.fresh();
  // Each step makes all its rolls before its first await, so the draws come in the same order for
  // a seed. A roll after the await would depend on which timer ends first.
  const steps = Array.from({ length: 4 }, async () => {
    const [, call, make] = own[roll(own.length)]!;
    const [, answer] = fates[roll(fates.length)]!;
    // Rolled after the change and its fate even if those go unused, so every step takes the same
    // number of draws.
    const isLoad = roll(3) === 0;
    await new Promise((done) => setTimeout(done, roll(60)));
    if (isLoad) return provider.holder.fresh();
    phone.service.answerNext(call, answer);
    return make();
  });
  // Steps may reject, by their fate or because undo isn't run here and there may be no card to
  // answer. Only where the page ends up matters.
  await Promise.allSettled(steps);
  // Gives answers still on their way time to arrive before the page is read.
  await new Promise((done) => setTimeout(done, 100));
  const shown = JSON.stringify(part(provider.holder.state as never));
  phone.service.clear();
  const now = JSON.stringify(part((await provider.holder.fresh()) as never));
  close();
  // Whether each change was told rightly isn't checked here: with four steps overlapping, no state
  // before and after belongs to one of them alone.
  expect(shown).toBe(now);
});
