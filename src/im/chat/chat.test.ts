/*
 * These tests run a chat session against a test service whose answers can be delayed, dropped or
 * lost by request line. Messages from the peer are written straight into the service's data, and
 * the session's state is then compared with what is stored there. The clock is real, so tests
 * start a call without awaiting it when they need to look at the state in between. What
 * answerAlways sets up stays until clear(), which lifts the refusal of the socket as well, so the
 * order of breakLink, clear and isLive matters in the tests that use them.
 */
import { afterAll, afterEach, beforeEach, expect, test, vi } from 'vitest';
import { WebSocket } from 'ws';
import { chatBetween, liveSockets, postMessage, recallMessage, visibleMessages } from '../../../server/chats/data.ts';
import { recruiterOf } from '../../../server/employer/seeds.ts';
import { useAppPhone } from '../../../server/testing/appPhone.ts';
import { AskerGoneError, loginUserProvider } from '../../net/index.ts';
import { AppStorage } from '../../platform/AppStorage.ts';
import { candidateImUid, employerImUid } from '../../records/imAccounts.ts';
import { GreetStartedEvent, ImSyncedEvent } from '../../state/events.ts';
import { EventBus, PageStatus } from '../../state/index.ts';
import { conversationListProvider } from '../conversations/ConversationListHolder.ts';
import { ImService } from '../ImService.ts';
import { ImMessage } from '../records.ts';
import { type ChatSessionHolder, chatSessionProvider } from './ChatSessionHolder.ts';
import { chatRequests } from './chatRequests.ts';
import { timeLabel } from './MessageBlocks.tsx';
import { menuItems } from './MessageMenu.tsx';

/**
 * The candidate's phone is the one under test, except in the test that starts it again as an
 * employer; the recruiter is the usual peer.
 */
const NURSE = candidateImUid(1001);
const RECRUITER = employerImUid(1002);

// Code that reads the global WebSocket gets the class of the ws package, so the client holds a
// real connection that a test can cut.
vi.stubGlobal('WebSocket', WebSocket);
const phone = useAppPhone();
/**
 * It is never emptied between tests. The exact comparison in the greeting test therefore holds
 * only while no test before it in the file begins a greeting.
 */
const greeted: GreetStartedEvent[] = [];
// EventBus.on gives back the function that ends the listening, and afterAll takes just that
// function.
afterAll(EventBus.on(GreetStartedEvent, (event) => greeted.push(event)));
beforeEach(() => phone.start({ role: 'candidate' }));
// The next test starts a phone of its own, so the client of this one has to be gone by then.
afterEach(() => ImService.logout());

/**
 * Looked up at each use, so that an assertion inside waitFor sees the service's data as it is at
 * that moment.
 */
const chat = () => chatBetween(phone.service.db, NURSE, RECRUITER);
/**
 * Goes past the phone altogether. With NURSE as the sender it stands for the same account writing
 * on another device. The stored message comes back, with the seq and msg_id that later checks
 * need.
 */
const say = (text: string, from = RECRUITER) =>
  postMessage(phone.service.db, { from, to: from === NURSE ? RECRUITER : NURSE, kind: 1, content: { text } });
/**
 * A card without text gives undefined and keeps its place, so the positions in this list are those
 * of the messages.
 */
const textsOf = ({ state }: ChatSessionHolder) => state.messages.map(({ content }) => content.text);

/** Scrolls back to the beginning: every message is there, once and in order. */
async function expectAll(session: ChatSessionHolder) {
  // Stops at seq 1 even if hasMore still says yes, and stops at once while nothing is loaded,
  // since a null oldestSeq counts as 0. A page that fails rejects and ends the test instead of
  // looping.
  while (session.state.hasMore && (session.state.oldestSeq ?? 0) > 1) await session.history.loadOlderMessages();
  const seqs = (messages: readonly { seq: number }[]) => messages.map(({ seq }) => seq);
  // Comparing the whole list of numbers finds a gap, a duplicate and a wrong order alike.
  expect(seqs(session.state.messages)).toEqual(seqs(visibleMessages(chat(), NURSE)));
}

const isLive = () =>
  vi.waitFor(async () => {
    // Inside waitFor, so an attempt that fails is followed by another until the client is
    // connected or the waiting runs out.
    await ImService.reconnectIfNeeded();
    expect(ImService.client?.isConnected).toBe(true);
  });
/** Until the service's answers are cleared. */
const breakLink = () => {
  // The refusal comes before the cut: the other way round, the client could be connected again
  // before anybody looked. The last step waits until the client itself has noticed, since
  // terminate ends the socket without a closing handshake.
  phone.service.answerAlways('SOCKET /im/ws', { drop: true });
  liveSockets(phone.service.db).get(NURSE)?.terminate();
  return vi.waitFor(() => expect(ImService.client?.isConnected).toBe(false));
};

/**
 * Each openChat puts its own function here, so leave() takes back the showing of the chat that was
 * opened last.
 */
let leave = () => {};
/** As a person sees it who stays on the page. */
async function openChat(peer = RECRUITER): Promise<ChatSessionHolder> {
  // The provider gives the holder for this peer, so opening the same chat again without
  // invalidate() in between goes on with the state it had.
  const session = chatSessionProvider(peer).holder;
  leave = session.showOn(() => true);
  // It does not reject when the messages can't be loaded; a test that wants to know looks at
  // pageStatus.
  await session.refreshIfActive();
  return session;
}

test('a chat opens at its newest messages, counts as read, and goes back to its beginning', async () => {
  for (let i = 1; i <= 20; i++) say(`第${i}条`);
  // The job's details take 300 ms longer, which leaves time to see that the chat is told as read
  // without waiting for them.
  phone.service.answerAlways('GET /v1/candidate/im/chat/detail', { delay: 300 });
  const opening = openChat();
  await vi.waitFor(() => expect(chat().read[NURSE]).toBe(chat().messages.length));
  // Read while the details are still on their way: until they come, the chat must not claim to
  // know whether there is a job.
  expect(chatSessionProvider(RECRUITER).read().jobKnown).toBe(false);
  const session = await opening;
  // A page holds 15 messages: of 20, i = 0 gives number 6 and i = 14 gives number 20.
  expect(textsOf(session)).toEqual(Array.from({ length: 15 }, (_, i) => `第${i + 6}条`));
  expect(session.state).toMatchObject({ peerName: '周先生', myUid: NURSE, jobCard: { job_title: '急诊科护士' } });

  phone.service.answerAlways('GET /v1/candidate/im/messages', { drop: true });
  // The failed page must leave the session able to go on: after clear() the same scrolling back
  // has to reach the beginning.
  await expect(session.history.loadOlderMessages()).rejects.toMatchObject({ code: 5000 });
  phone.service.clear();
  await expectAll(session);
});

test('it follows what happens while it is open or closed, and forgets what was deleted', async () => {
  const session = await openChat();
  // What is said before the service has the socket would not be pushed, and the next lines are
  // about pushed messages.
  await vi.waitFor(() => expect(liveSockets(phone.service.db).has(NURSE)).toBe(true));
  const { message } = say('看得到吗');
  await vi.waitFor(() => expect(chat().read[NURSE]).toBe(message.seq));
  // From here the page counts as left. New messages still come into the state, but the read mark
  // has to stay where it was.
  leave();
  say('离开以后');
  await vi.waitFor(() => expect(textsOf(session).slice(-2)).toEqual(['看得到吗', '离开以后']));
  expect(chat().read[NURSE]).toBe(message.seq);

  // Away for so long that a page is not enough: no gap may stay in the middle.
  ImService.disconnect();
  // Twice the 15 of a page, so the newest page alone does not reach what the session already
  // holds.
  for (let i = 0; i < 30; i++) say(`${i}`);
  await session.refreshIfActive();
  const seqs = session.state.messages.map(({ seq }) => seq);
  // Counts up from the first number held: if that is 20, the list must be 20, 21, 22 and so on.
  // One page put behind the old messages would break the row.
  expect(seqs).toEqual(Array.from({ length: seqs.length }, (_, i) => seqs[0]! + i));
  expect(seqs.at(-1)).toBe(chat().messages.length);

  await session.clearHistory();
  // An empty convId is also what makes the outbox load the chat after its next message, as for a
  // chat that never began.
  expect(session.state).toMatchObject({ convId: '', messages: [] });
  say('重新开始');
  await session.refreshIfActive();
  expect(textsOf(session)).toEqual(['重新开始']);

  // Somebody has read back to where the cleared chat begins, and is away once more.
  await expectAll(session);
  // This time the session holds everything back to the beginning. The 30 messages open a gap
  // again, and having once reached the beginning must not keep the session from closing it.
  ImService.disconnect();
  for (let i = 0; i < 30; i++) say(`${i}`);
  await session.refreshIfActive();
  await expectAll(session);
});

test('what arrived before a long gap is there again when somebody scrolls back', async () => {
  const session = await openChat();
  await isLive();
  await breakLink();
  // These three are never pushed, as the link is cut; they can come only by catching up.
  for (const text of ['一', '二', '三']) say(text);
  // The first catching up fails, and what comes next is shown all the same.
  phone.service.clear();
  // Set after clear(), which would have removed it again.
  phone.service.answerNext('GET /v1/candidate/im/conversations', { drop: true });
  await isLive();
  // Pushed over the new link while the three before it are still not there: the state now has a
  // newer message above a hole.
  say('X');
  await vi.waitFor(() => expect(textsOf(session)).toContain('X'));
  // Listening begins before the link is cut again, so the event of the next successful catching up
  // can't slip by. It stops itself after the first one.
  const caughtUp = new Promise<void>((done) => {
    const cancel = EventBus.on(ImSyncedEvent, () => {
      cancel();
      done();
    });
  });
  await breakLink();
  // More than one page again, which makes a second hole above the first.
  for (let i = 0; i < 18; i++) say(`${i}`);
  // Somebody scrolls back meanwhile, and that page comes last.
  phone.service.answerNext('GET /v1/candidate/im/messages', { delay: 200 });
  // Started first and answered last: its 200 ms let the refresh finish before this older page
  // arrives, and the late page must not undo what the refresh found.
  const older = session.history.loadOlderMessages();
  await session.refreshIfActive();
  await older;
  phone.service.clear();
  await isLive();
  await caughtUp;
  await expectAll(session);
});

test('an open chat misses nothing: what was said or taken back without a link, or said on another phone', async () => {
  // The chat opens without ever having had a link, so the first message has to be found when the
  // link comes up.
  phone.service.answerAlways('SOCKET /im/ws', { drop: true });
  const session = await openChat();
  const { message } = say('一');
  phone.service.clear();
  await isLive();
  await vi.waitFor(() => expect(textsOf(session).at(-1)).toBe('一'));

  // The person's own message from another device has no entry in this outbox and has to come in
  // like one from the peer.
  say('从平板上', NURSE);
  say('二');
  await vi.waitFor(() => expect(textsOf(session).slice(-3)).toEqual(['一', '从平板上', '二']));

  // Also when much was said since.
  for (let i = 0; i < 20; i++) say(`${i}`);
  await vi.waitFor(() => expect(textsOf(session).at(-1)).toBe('19'));
  await breakLink();
  // Taken back while the link is cut, so no push tells of it.
  recallMessage(phone.service.db, RECRUITER, message.msg_id);
  phone.service.clear();
  await isLive();
  // Since that message, two more and then 20 were said: 1 + 2 + 20 = 23, so it stands at -23. That
  // is beyond a page of 15, and loading the newest page alone would leave its old status.
  await vi.waitFor(() => expect(session.state.messages.at(-23)?.status).toBe(2));
});

test('a message that could not be loaded is not told as read', async () => {
  phone.service.answerAlways('SOCKET /im/ws', { drop: true });
  const session = await openChat();
  const seen = chat().messages.length;
  await vi.waitFor(() => expect(chat().read[NURSE]).toBe(seen));
  // With the socket refused, the session can learn of this message only by asking.
  say('明天能来面试吗？');
  phone.service.answerAlways('GET /v1/candidate/im/messages', { drop: true });
  await conversationListProvider.holder.load();
  await session.refreshIfActive();
  // The session knows that a newer message exists but holds none beyond the old one. Taking
  // highestSeq for the read mark would tell the peer that an unseen question was read.
  expect([session.state.highestSeq, session.state.messages.at(-1)?.seq]).toEqual([seen + 1, seen]);
  const { conversations } = conversationListProvider.read();
  expect(conversations.find(({ peer_uid }) => peer_uid === RECRUITER)?.unread).toBe(1);
  // A second load of the list gives a wrong read mark one more chance to be sent before the last
  // check.
  await conversationListProvider.holder.load();
  expect(chat().read[NURSE]).toBe(seen);
});

test('a chat beyond the first page of the list is found; one that could not be loaded is no empty one', async () => {
  // Starts the phone once more, in place of the candidate's from beforeEach.
  await phone.start({ role: 'employer' });
  const last = candidateImUid(3056);
  // Nothing of the list is loaded yet, so the chat has to find its conversation without it.
  expect(conversationListProvider.read().conversations).toEqual([]);
  const session = await openChat(last);
  expect(session.state.messages.length).toBeGreaterThan(1);

  phone.service.answerAlways('GET /v1/employer/im/messages', { drop: true });
  const other = await openChat(candidateImUid(3040));
  // The error has to be told apart from a chat without messages, and a later refresh has to get
  // out of it.
  expect(other.state.pageStatus).toBe(PageStatus.errorState);
  phone.service.clear();
  await other.refreshIfActive();
  expect(other.state.pageStatus).toBe(PageStatus.dataFetchState);
});

test('a message shows at once, stays when it fails, and arrives once however often it is sent', async () => {
  const session = await openChat();
  await vi.waitFor(() => expect(ImService.client?.isConnected).toBe(true));
  // Not awaited: sendText puts the message into the state before its first await, so the next line
  // finds it already.
  const sending = session.outbox.sendText('收到');
  expect(session.state.outgoing).toMatchObject([{ content: { text: '收到' }, failed: false }]);
  await sending;
  expect([session.state.outgoing, textsOf(session).at(-1)]).toEqual([[], '收到']);

  // The service has it, but the answer is lost, and so is the look whether it has.
  await breakLink();
  // Lost means that the service does its work and only the answer does not come back; dropped
  // means that the request does not get there.
  phone.service.answerNext('POST /v1/candidate/im/messages', { lost: true });
  phone.service.answerAlways('GET /v1/candidate/im/messages', { drop: true });
  // The outbox marks the message as failed and loads the chat to look for it. That look is dropped
  // too, so the message is still failed and the error goes on to the caller.
  await expect(session.outbox.sendText('周二见')).rejects.toMatchObject({ message: '网络不太顺畅，请稍后再试' });
  phone.service.clear();
  // clear() has also let the socket through again. Cutting it once more keeps the failed message
  // from being settled before the test has looked at it.
  await breakLink();
  const failed = session.state.outgoing[0]!;
  expect(failed).toMatchObject({ failed: true, content: { text: '周二见' } });
  // The app was closed meanwhile, and more was said than opens with the chat.
  chatSessionProvider(RECRUITER).invalidate();
  // More than a page, so the message that did arrive is not among those the chat opens with and
  // can't be recognised there.
  for (let i = 0; i < 20; i++) say(`${i}`);
  const again = await openChat();
  // The failed message outlives the session that sent it, with the same id, which is what lets the
  // service know it again.
  expect(again.state.outgoing).toEqual([failed]);
  await again.outbox.send(failed);
  // The second time it has long arrived, and sending it must neither fail nor leave it in the
  // outbox.
  await again.outbox.send(failed);
  expect(again.state.outgoing).toEqual([]);
  await expectAll(again);
  expect(chat().messages.filter(({ content }) => content.text === '周二见')).toHaveLength(1);
  expect(textsOf(again).filter((text) => text === '周二见')).toHaveLength(1);

  // Tapped again while the app still looks whether it has arrived.
  await breakLink();
  // The first attempt never arrives, and the second takes 200 ms, so it is still under way when
  // the first one has finished looking.
  phone.service.answerNext('POST /v1/candidate/im/messages', { drop: true });
  phone.service.answerNext('POST /v1/candidate/im/messages', { delay: 200 });
  const resent = new Promise<void>((done) => {
    // The moment failed is published, the first send is still waiting for its load. Sending again
    // sets failed back to false, so the first send finds nothing failed and does not throw.
    const stop = again.listen(({ outgoing: [message] }) => {
      if (!message?.failed) return;
      stop();
      // Resolving with a promise ties this one to the second sending, so a failure there also
      // fails the test.
      done(again.outbox.send(message));
    });
  });
  await Promise.all([again.outbox.sendText('到了'), resent]);

  // The session has ended while the chat was open.
  ImService.disconnect();
  await AppStorage.remove('jwtToken');
  // These are the outbox's own words for a client that can't be had, and not those for a bad
  // network.
  await expect(again.outbox.sendText('在吗')).rejects.toMatchObject({ message: '消息服务未就绪，请稍后重试' });
});

test('a message that the history brings before its answer stands there once; an equal one is still on its way', async () => {
  const session = await openChat();
  await vi.waitFor(() => expect(ImService.client?.isConnected).toBe(true));
  const socket = liveSockets(phone.service.db).get(NURSE)!;
  const stored = () => chat().messages.filter(({ content }) => content.text === '好的');
  // Two counts: how often the text stands in the history, and how many messages still wait in the
  // outbox.
  const shown = () => [textsOf(session).filter((text) => text === '好的').length, session.state.outgoing.length];

  // First only the answers get lost, then the messages too.
  Object.assign(socket, { send: () => {} });
  // The service's end of the socket sends nothing now, so this message is stored while the phone
  // goes on waiting for its answer.
  const sending = [session.outbox.sendText('好的')];
  await vi.waitFor(() => expect(stored()).toHaveLength(1));
  // From here the service does not hear the socket either, so the second message is not stored.
  socket.removeAllListeners('message');
  sending.push(session.outbox.sendText('好的'));
  await session.history.loadLatestMessages();
  // The history settles exactly one of the two equal messages. Matching by text alone would clear
  // both and lose the second.
  expect(shown()).toEqual([1, 1]);
  // Ends the waiting for answers that will not come; both sendings still have to succeed, the
  // second by getting there after all.
  socket.terminate();
  await Promise.all(sending);
  expect([shown(), stored().length]).toEqual([[2, 0], 2]);
});

test('what was written without a network is not taken for an old message that says the same', async () => {
  // The old message, with the very words that are written later.
  say('好的', NURSE);
  const lines = ['SOCKET /im/ws', ...['conversations', 'messages'].map((path) => `GET /v1/candidate/im/${path}`)];
  for (const line of [...lines, 'POST /v1/candidate/im/messages']) phone.service.answerAlways(line, { drop: true });
  // Nothing can be loaded, so the outbox doesn't know how far the chat goes and gives the new
  // message the highest possible after_seq.
  const session = await openChat();
  await expect(session.outbox.sendText('好的')).rejects.toThrow();
  phone.service.clear();
  await session.refreshIfActive();
  // The old message has come in with the history, and the new one still waits: the same text is no
  // proof that it arrived.
  expect([textsOf(session).at(-1), session.state.outgoing.length]).toEqual(['好的', 1]);
  await session.outbox.send(session.state.outgoing[0]!);
  expect([textsOf(session).slice(-2), session.state.outgoing]).toEqual([['好的', '好的'], []]);
});

test('a greeting begins a chat about a job', async () => {
  // Without openChat, so the greeting itself has to bring the session its job and its first
  // messages.
  const session = chatSessionProvider(RECRUITER).holder;
  await chatRequests(session).startGreeting(5001);
  expect(greeted).toEqual([new GreetStartedEvent(RECRUITER, 5001)]);
  await vi.waitFor(() => expect(session.state.jobId).toBe(5001));
  expect(session.state.messages.at(-1)?.content.action).toBe('job.change');
  const stranger = chatSessionProvider(employerImUid(9999)).holder;
  await expect(chatRequests(stranger).startGreeting(5001)).rejects.toMatchObject({ message: '对方账号不存在' });
  // A greeting that fails has to give busy back, since the page refuses another one for as long as
  // it is set.
  expect(stranger.state.busy).toBe(false);
});

test('when only the answer is lost, the chat shows what was done', async () => {
  const session = await openChat(employerImUid(recruiterOf(9002).id));
  expect(session.state.convId).toBe('');
  // The service has begun the chat, so the call has to succeed although its answer is lost.
  phone.service.answerNext('POST /v1/candidate/im/greet/start', { lost: true });
  await chatRequests(session).startGreeting(5001);
  await vi.waitFor(() => expect(session.state).toMatchObject({ jobId: 5001, messages: [{ kind: 9 }] }));
  phone.service.answerNext('POST /v1/candidate/resume/im/send', { lost: true });
  await chatRequests(session).sendAttachmentResume(3401);
  phone.service.answerNext('POST /v1/candidate/resume/im/send', { drop: true });
  // The card of the sending before is for the same file 3401 and must not pass for this one.
  await expect(chatRequests(session).sendAttachmentResume(3401)).rejects.toThrow();
  // The card about the job and one resume: the dropped sending has left nothing behind.
  expect(session.state.messages).toHaveLength(2);

  // A chat that was cleared was about this job, but it has to begin again.
  await session.clearHistory();
  phone.service.answerNext('POST /v1/candidate/im/greet/start', { drop: true });
  // The dropped greeting must fail even though the chat was about job 5001 before it was cleared.
  await expect(chatRequests(session).startGreeting(5001)).rejects.toThrow();
});

test('a resume that was sent before is never taken for the one that was lost on the way', async () => {
  // Leaves a card for file 3401 in the chat, which the next sending could be mistaken for.
  await chatRequests(await openChat()).sendAttachmentResume(3401);
  // The app was closed, and a notification opens the chat: it is used before anybody knows what was said in it.
  chatSessionProvider(RECRUITER).invalidate();
  phone.service.answerAlways('GET /v1/candidate/im/messages', { delay: 30 });
  phone.service.answerNext('POST /v1/candidate/resume/im/send', { drop: true });
  const session = chatSessionProvider(RECRUITER).holder;
  const requests = chatRequests(session);
  // Not awaited: the sending below has to run while the history is still loading, so that the old
  // card comes in as if it were news.
  const opening = session.refreshIfActive();
  await expect(requests.sendAttachmentResume(3401)).rejects.toThrow();
  await opening;
  phone.service.clear();

  // Whether it arrived stays open until there is a network again; another file is another card.
  const cards = () => chat().messages.filter(({ content }) => content.action === 'resume.send').length;
  const before = cards();
  phone.service.answerAlways('GET /v1/candidate/im/messages', { drop: true });
  // The card is made, but neither the answer nor a look at the messages can tell, so the person is
  // told that it failed.
  phone.service.answerNext('POST /v1/candidate/resume/im/send', { lost: true });
  await expect(requests.sendAttachmentResume(3401)).rejects.toThrow();
  phone.service.clear();
  phone.service.answerNext('POST /v1/candidate/resume/im/send', { drop: true });
  // The lost card has meanwhile become visible, but it is for 3401, so it can't vouch for 3402.
  await expect(requests.sendAttachmentResume(3402)).rejects.toThrow();
  await requests.sendAttachmentResume(3401);
  // The lost sending made one card, the dropped one none, and the repeat for 3401 must not add a
  // second: before + 1.
  expect(cards()).toBe(before + 1);
});

test('when the peer goes over to another job, whatever is done next is for that one', async () => {
  const session = await openChat();
  await vi.waitFor(() => expect(ImService.client?.isConnected).toBe(true));
  // The details of the job don't come: its name and number are in the card.
  phone.service.answerAlways('GET /v1/candidate/im/chat/detail', { drop: true });
  // The same shape as a card from the service, with the job's number and title in its payload.
  const content = { action: 'job.change', payload: { job_id: 5003, job_title: '门诊护士' } };
  postMessage(phone.service.db, { from: RECRUITER, to: NURSE, kind: 9, content });
  await vi.waitFor(() => expect(session.state.jobCard).toMatchObject({ job_id: 5003, job_title: '门诊护士' }));
  await chatRequests(session).sendAttachmentResume(3401);
  // Looks at what the phone really sent: the number comes from the new card, not from the job the
  // chat opened with.
  expect(phone.service.requests.findLast(({ path }) => path.endsWith('/im/send'))?.body.job_id).toBe(5003);
});

test('who has applied already accepts an invitation all the same', async () => {
  const requests = chatRequests(await openChat());
  await requests.apply(5001);
  // The second application must succeed too, while a refusal for another reason still reaches the
  // caller with the service's words.
  await requests.apply(5001);
  phone.service.answerNext('POST /v3/castings', { status: 400, msg: '职位已下线' });
  await expect(requests.apply(5004)).rejects.toMatchObject({ message: '职位已下线' });

  // Counted beforehand, to show that no further question goes out once the person has logged out.
  const asked = phone.sent('/castings/process').length;
  phone.service.answerNext('POST /v3/castings', { delay: 30 });
  const applying = requests.apply(5001);
  // Logs out while the application is still waiting for its delayed answer.
  void loginUserProvider.holder.logout();
  // Whether the next person has applied is not the question.
  await expect(applying).rejects.toThrow(AskerGoneError);
  expect(phone.sent('/castings/process')).toHaveLength(asked);
});

test('answers to cards stay, also when they are given twice', async () => {
  const content = { action: 'resume.request', payload: { job_id: 5002 } };
  const { message: request } = postMessage(phone.service.db, { from: RECRUITER, to: NURSE, kind: 9, content });
  const session = await openChat();
  const requests = chatRequests(session);
  // Undefined for as long as the card has no answer.
  const stateOf = () => session.state.messages.find(({ msg_id }) => msg_id === request.msg_id)?.state?.status;
  phone.service.answerNext('POST /v1/candidate/resume/im/respond', { status: 500, msg: '服务器错误' });
  await expect(requests.respondResumeRequest(request.msg_id)).rejects.toMatchObject({ status: 500 });
  // An answer that the service refused must not be shown on the card.
  expect(stateOf()).toBeUndefined();
  phone.service.answerNext('POST /v1/candidate/resume/im/respond', { lost: true });
  // Called with the card alone, this declines the request. The answer is lost, but the card has to
  // show it.
  await requests.respondResumeRequest(request.msg_id);
  expect(stateOf()).toBe(2);
  // The card is already declined, so the service turns the agreement down, and the state of the
  // first answer stays.
  await expect(requests.agreeResumeRequest(request.msg_id, 3401)).rejects.toMatchObject({ status: 400 });
  expect(stateOf()).toBe(2);
});

test('a blocked peer stays blocked until that is taken back', async () => {
  const session = await openChat();
  await session.blockPeer();
  await session.load();
  phone.service.answerNext('GET /v1/candidate/im/relations/shields', { drop: true });
  // The load succeeds although the list of shields does not come. Not knowing must not be taken
  // for not blocked.
  expect([await session.load(), session.state.blocked]).toEqual([true, true]);
  phone.service.answerNext('DELETE /v1/candidate/im/relations/shield/:id', { drop: true });
  await expect(session.unblockPeer()).rejects.toMatchObject({ code: 5000 });
  expect(session.state.blocked).toBe(true);
  await session.unblockPeer();
  expect(session.state.blocked).toBe(false);
});

/**
 * Written the given number of milliseconds ago. It has an id because menuItems offers no recall
 * without one.
 */
const at = (ago: number) =>
  ImMessage.fromJson({ msg_id: 'm', content: { text: '好' }, created_at: new Date(Date.now() - ago).toISOString() });

test('a time stands where the talk had paused', () => {
  const isLabelled = (ago: number, before?: number) =>
    timeLabel(at(ago), before === undefined ? undefined : at(before)) !== '';
  // Five minutes get no label and 302 seconds do. The second message is made a little later, which
  // can only shorten the gap, so the first limit is exact and the other has two seconds to spare.
  expect([isLabelled(0), isLabelled(0, 300_000), isLabelled(0, 302_000)]).toEqual([true, false, true]);
  // A message without a time gets no label; one that follows a message without a time does.
  expect([timeLabel(new ImMessage(), at(0)), timeLabel(at(0), new ImMessage()) === '']).toEqual(['', false]);
});

test('only what is new and mine can be taken back', () => {
  const none = () => {};
  const labels = (message: ImMessage, isMine: boolean) =>
    menuItems({ message, isMine }, { copy: none, addCommonPhrase: none, recall: none }).map(({ label }) => label);
  // The menu's limit is 115 seconds, so 112 and 117 lie on either side of it, with room for a slow
  // machine.
  expect(labels(at(112_000), true)).toEqual(['复制', '添加常用语', '撤回']);
  expect(labels(at(117_000), true)).toEqual(['复制', '添加常用语']);
  expect(labels(at(0), false)).toEqual(['复制', '添加常用语']);
  // The text is still in these messages. It is their kind that takes away copying, and for the
  // peer's message nothing remains, so no menu opens.
  expect([labels(at(0).with({ kind: 2 }), true), labels(at(0).with({ kind: 2 }), false)]).toEqual([['撤回'], []]);
});
