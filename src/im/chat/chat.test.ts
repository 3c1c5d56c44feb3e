import { afterAll, afterEach, beforeEach, expect, test, vi } from 'vitest';
import { WebSocket } from 'ws';
import { chatBetween, liveSockets, postMessage } from '../../../server/chats/data.ts';
import { useAppPhone } from '../../../server/testing/appPhone.ts';
import { GreetStartedEvent } from '../../state/events.ts';
import { EventBus, PageStatus } from '../../state/index.ts';
import { conversationListProvider } from '../conversations/ConversationListHolder.ts';
import { ImService } from '../ImService.ts';
import { candidateImUid, employerImUid, ImMessage } from '../records.ts';
import { timeLabel } from './ChatMessageList.tsx';
import { type ChatSessionHolder, chatSessionProvider } from './ChatSessionHolder.ts';
import { menuItems } from './MessageMenu.tsx';

const NURSE = candidateImUid(1001);
const RECRUITER = employerImUid(1002);

vi.stubGlobal('WebSocket', WebSocket);
const phone = useAppPhone();
const greeted: GreetStartedEvent[] = [];
afterAll(EventBus.on(GreetStartedEvent, (event) => greeted.push(event)));
beforeEach(() => phone.start({ role: 'candidate' }));
afterEach(() => ImService.logout());

const chat = () => chatBetween(phone.service.db, NURSE, RECRUITER);
const say = (text: string, from = RECRUITER) =>
  postMessage(phone.service.db, { from, to: from === NURSE ? RECRUITER : NURSE, kind: 1, content: { text } });
const textsOf = ({ state }: ChatSessionHolder) => state.messages.map(({ content }) => content.text);

/** As a person sees it who stays on the page. */
async function openChat(peer = RECRUITER): Promise<ChatSessionHolder> {
  const session = chatSessionProvider(peer).holder;
  session.showOn(() => true);
  await session.open();
  await vi.waitFor(() => expect(session.state.jobKnown).toBe(true));
  return session;
}

test('a chat opens at its newest messages, counts as read, and goes back to its beginning', async () => {
  for (let i = 1; i <= 20; i++) say(`第${i}条`);
  const session = await openChat();
  expect(textsOf(session)).toEqual(Array.from({ length: 15 }, (_, i) => `第${i + 6}条`));
  expect(session.state).toMatchObject({ peerName: '周先生', myUid: NURSE, jobCard: { job_title: '急诊科护士' } });
  await vi.waitFor(() => expect(chat().read[NURSE]).toBe(chat().messages.length));

  phone.service.answerNext('GET /v1/candidate/im/messages', { drop: true });
  expect(await session.loadOlderMessages()).toBe(false);
  while ((session.state.oldestSeq ?? 0) > 1) expect(await session.loadOlderMessages()).toBe(true);
  expect(session.state.messages.map(({ seq }) => seq)).toEqual(chat().messages.map(({ seq }) => seq));
});

test('it follows what happens while it is open or closed, and forgets what was deleted', async () => {
  const session = await openChat();
  await vi.waitFor(() => expect(liveSockets(phone.service.db).has(NURSE)).toBe(true));
  const leave = session.showOn(() => true);
  const { message } = say('看得到吗');
  await vi.waitFor(() => expect(chat().read[NURSE]).toBe(message.seq));
  leave();
  say('离开以后');
  await vi.waitFor(() => expect(textsOf(session).slice(-2)).toEqual(['看得到吗', '离开以后']));
  expect(chat().read[NURSE]).toBe(message.seq);

  // Away for so long that a page is not enough: no gap may stay in the middle.
  ImService.disconnect();
  for (let i = 0; i < 30; i++) say(`${i}`);
  await session.open();
  const seqs = session.state.messages.map(({ seq }) => seq);
  expect(seqs).toEqual(Array.from({ length: seqs.length }, (_, i) => seqs[0]! + i));
  expect(seqs.at(-1)).toBe(chat().messages.length);

  expect(await session.clearHistory()).toBe(true);
  expect(session.state).toMatchObject({ convId: '', messages: [] });
  say('重新开始');
  await session.open();
  expect(textsOf(session)).toEqual(['重新开始']);
});

test('a chat beyond the first page of the list is found; one that could not be loaded is no empty one', async () => {
  await phone.start({ role: 'employer' });
  const last = candidateImUid(3056);
  expect(conversationListProvider.read().conversations).toEqual([]);
  const session = await openChat(last);
  expect(session.state.messages.length).toBeGreaterThan(1);

  phone.service.answerAlways('GET /v1/employer/im/messages', { drop: true });
  const other = await openChat(candidateImUid(3040));
  expect(other.state.pageStatus).toBe(PageStatus.errorState);
  phone.service.clear();
  await other.open();
  expect(other.state.pageStatus).toBe(PageStatus.dataFetchState);
});

test('a message shows at once, stays when it fails, and arrives once however often it is sent', async () => {
  const session = await openChat();
  await vi.waitFor(() => expect(ImService.client?.isConnected).toBe(true));
  const sending = session.sendText('收到');
  expect(session.state.outgoing).toMatchObject([{ content: { text: '收到' }, failed: false }]);
  expect(await sending).toBeNull();
  expect([session.state.outgoing, textsOf(session).at(-1)]).toEqual([[], '收到']);

  // The service has it, but the answer is lost with the link; REST then settles it.
  ImService.client?.dispose();
  const arrives = 'POST /v1/candidate/im/messages';
  phone.service.answerNext(arrives, { drop: true });
  expect(await session.sendText('周二见')).toMatch('网络请求失败');
  const failed = session.state.outgoing[0]!;
  expect(failed).toMatchObject({ failed: true, content: { text: '周二见' } });
  expect(await session.resend(failed)).toBeNull();
  expect(await session.resend(failed)).toBeNull();
  expect(chat().messages.filter(({ content }) => content.text === '周二见')).toHaveLength(1);
  expect(textsOf(session).filter((text) => text === '周二见')).toHaveLength(1);

  phone.service.answerNext(arrives, { drop: true });
  await session.sendText('到了');
  say('到了', NURSE);
  await session.loadLatestMessages();
  expect(session.state.outgoing).toEqual([]);
});

test('a greeting begins a chat about a job, once', async () => {
  const stranger = employerImUid(9999);
  const session = chatSessionProvider(RECRUITER).holder;
  const [first, second] = await Promise.all([session.startGreeting(5001), session.startGreeting(5001)]);
  expect([first, second]).toEqual([null, '正在发起沟通，请稍候']);
  expect(greeted).toEqual([new GreetStartedEvent(RECRUITER, 5001)]);
  await vi.waitFor(() => expect(session.state.jobId).toBe(5001));
  expect(session.state.messages.at(-1)?.content.action).toBe('job.change');
  expect(await chatSessionProvider(stranger).holder.startGreeting(5001)).toBe('发起沟通失败，请重试');
  expect(chatSessionProvider(stranger).read().busy).toBe(false);
});

test('answers to cards stay, also when they are given twice', async () => {
  const content = { action: 'resume.request', payload: { job_id: 5002 } };
  const { message: request } = postMessage(phone.service.db, { from: RECRUITER, to: NURSE, kind: 9, content });
  const session = await openChat();
  const stateOf = () => session.state.messages.find(({ msg_id }) => msg_id === request.msg_id)?.state?.status;
  phone.service.answerNext('POST /v1/candidate/resume/im/respond', { status: 500, msg: '服务器错误' });
  expect(await session.respondResumeRequest(request.msg_id)).toBe('操作失败，请重试');
  expect(stateOf()).toBeUndefined();
  expect(await session.respondResumeRequest(request.msg_id)).toBeNull();
  expect(stateOf()).toBe(2);
  expect(await session.agreeResumeRequest(request.msg_id, 3401)).toBe('发送失败，请重试');
  expect(stateOf()).toBe(2);
  expect(await session.respondInterview('m', 0, true)).toBe('面试信息缺失，请刷新后重试');
});

test('a blocked peer stays blocked until that is taken back', async () => {
  const session = await openChat();
  expect([await session.blockPeer(), session.state.blocked]).toEqual([true, true]);
  await session.loadShields();
  expect(session.state.blocked).toBe(true);
  phone.service.answerNext('DELETE /v1/candidate/im/relations/shield/:id', { drop: true });
  expect([await session.unblockPeer(), session.state.blocked]).toEqual([false, true]);
  expect([await session.unblockPeer(), session.state.blocked]).toEqual([true, false]);
});

const at = (ago: number) =>
  ImMessage.fromJson({ msg_id: 'm', content: { text: '好' }, created_at: new Date(Date.now() - ago).toISOString() });

test('a time stands where the talk had paused', () => {
  const isLabelled = (ago: number, before?: number) =>
    timeLabel(at(ago), before === undefined ? undefined : at(before)) !== '';
  expect([isLabelled(0), isLabelled(0, 300_000), isLabelled(0, 302_000)]).toEqual([true, false, true]);
  expect([timeLabel(new ImMessage(), at(0)), timeLabel(at(0), new ImMessage()) === '']).toEqual(['', false]);
});

test('only what is new and mine can be taken back', () => {
  const none = () => {};
  const labels = (message: ImMessage, isMine: boolean) =>
    menuItems({ message, isMine }, { copy: none, addPhrase: none, recall: none }).map(({ label }) => label);
  expect(labels(at(112_000), true)).toEqual(['复制', '添加常用语', '撤回']);
  expect(labels(at(117_000), true)).toEqual(['复制', '添加常用语']);
  expect(labels(at(0), false)).toEqual(['复制', '添加常用语']);
  expect([labels(at(0).with({ kind: 2 }), true), labels(at(0).with({ kind: 2 }), false)]).toEqual([['撤回'], []]);
});
