import { vi } from 'vitest';
import { postCard } from '../../server/chats/cards.ts';
import { interviews } from '../../server/interviews/data.ts';
import { useAppPhone } from '../../server/testing/appPhone.ts';
import { another, shownBy, testChanges } from '../../server/testing/changes.ts';
import { candidateImUid, employerImUid } from '../records/imAccounts.ts';
import { chatSessionProvider } from './chat/ChatSessionHolder.ts';
import { chatRequests } from './chat/chatRequests.ts';
import { conversationListProvider } from './conversations/ConversationListHolder.ts';
import { chatGreetingSettingsProvider } from './phrases/ChatGreetingSettingsHolder.ts';

// What stands still on purpose would only take time here.
vi.mock('../platform/host.ts', async (original) => ({ ...(await original<object>()), pause: async () => {} }));

const phone = useAppPhone();

const myTexts = shownBy(
  'candidate',
  chatGreetingSettingsProvider,
  'GET /v1/candidate/im/settings',
  ({ setting, greetingGroups, phrases }) => [setting?.auto_greet, setting?.greet_id, greetingGroups, phrases],
);

const texts = () => chatGreetingSettingsProvider.holder;
const firstPhrase = () => texts().state.phrases[0]!.id!;
const ownGreeting = () => texts().state.ownGreetings[0]!.id!;
const addGreeting = () => texts().greetingAdder()('您好，我是小林');

const otherGreeting = ({ state }: ReturnType<typeof texts>) =>
  state.greetingGroups.flat().find(({ id }) => id !== state.setting?.greet_id)!.id!;

const [NURSE, RECRUITER] = [candidateImUid(1001), employerImUid(1002)];
const [withRecruiter, withNurse] = [chatSessionProvider(RECRUITER), chatSessionProvider(NURSE)];

const ofChat = ({ jobId, blocked, messages }: ReturnType<typeof withNurse.read>) => [
  jobId,
  blocked,
  messages.map(({ msg_id, status, state }) => [msg_id, status, state?.status]),
];

const myChat = shownBy('candidate', withRecruiter, 'GET /v1/candidate/im/messages', ofChat);
const recruitersChat = shownBy('employer', withNurse, 'GET /v1/employer/im/messages', ofChat);
const nurse = () => chatRequests(withRecruiter.holder);
const recruiter = () => chatRequests(withNurse.holder);
const otherJob = ({ state }: { state: { jobId: number } }) => (state.jobId === 5001 ? 5002 : 5001);

/** The recruiter has asked for something, and nobody has answered yet. */
const asked = (action: string) => async () => {
  const { db } = phone.service;
  const id = interviews(db).length + 9000;
  interviews(db).push({ ...interviews(db)[0]!, id, user_id: 1001, time: '2099-01-01 10:00:00', answer: 'none' });
  postCard(db, RECRUITER, NURSE, action, { job_id: 5002, interview_id: id });
};

const lastCard = () => withRecruiter.read().messages.findLast(({ kind }) => kind === 9)!;
const lastInterview = () => (lastCard().content.payload as { interview_id: number }).interview_id;
const say = () => withRecruiter.holder.outbox.sendText('好的');

const myChats = shownBy('candidate', conversationListProvider, 'GET /v1/candidate/im/conversations', (state) =>
  state.conversations.map((one) => [one.conv_id, state.wished(one).is_mute]),
);

const lastChat = () => conversationListProvider.read().conversations.at(-1)!;

testChanges(phone, [
  [myTexts, 'POST /v1/candidate/im/settings/phrase', () => texts().phraseAdder()('稍后回复您')],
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
    myChat,
    'POST /v1/candidate/im/relations/shield',
    () => withRecruiter.holder.blockPeer(),
    () => withRecruiter.holder.unblockPeer(),
  ],
  [
    myChat,
    'DELETE /v1/candidate/im/relations/shield/:id',
    () => withRecruiter.holder.unblockPeer(),
    () => withRecruiter.holder.blockPeer(),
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
]);
