/*
 * Runs `ImClient` against the real service in the same process, over real sockets and HTTP, while
 * timers and `Date` are faked. A test makes a client with `clientOf` or `connected`, disturbs the
 * link through `lost`, `answerNext` or the service's end of the socket, and moves the clock by
 * hand. Between such steps it must let real time pass with `pause` or `until`, or no frame would
 * travel. What the clients broadcast is gathered in `heard`. Server, clients and faults start
 * afresh for each test.
 */
import { once } from 'node:events';
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { WebSocket } from 'ws';
import { chats, liveSockets } from '../../server/chats/data.ts';
import { messaging } from '../../server/chats/messaging.ts';
import { startServer } from '../../server/http/main.ts';
import { createService } from '../../server/http/service.ts';
import { createDice } from '../../server/kit/dice.ts';
import { seedSession } from '../../server/people/sessions.ts';
import { useRelay } from '../platform/http.ts';
import { candidateImUid, employerImUid } from '../records/imAccounts.ts';
import { ImClient } from './ImClient.ts';
import { type ImMessage, type ImNotice, ImRole, type ImSendAck } from './records.ts';

const NURSE = candidateImUid(1001);
const RECRUITER = employerImUid(1002);

/** Sockets that the app has opened, oldest first. */
let opened: WebSocket[] = [];
class CountedWebSocket extends WebSocket {
  constructor(url: string) {
    super(url);
    opened.push(this);
  }
}
// Stubbed once for all tests, so that the sockets that clients open are counted. Those of `ws` are
// also event emitters, which is why `once` can wait for their messages.
vi.stubGlobal('WebSocket', CountedWebSocket);

/**
 * Taken before the clock is faked; otherwise `pause` would itself wait for somebody to move the
 * clock.
 */
const realTimeout = setTimeout;
const realInterval = setInterval;
/** Lets real sockets and requests go on while the clock that the client sees stands still. */
const pause = (milliseconds = 5) => new Promise((resolve) => realTimeout(resolve, milliseconds));
/**
 * Polls every 5 ms and gives up after about 5 s of real time. The error shows the source text of
 * the condition, so a condition that speaks for itself helps.
 */
async function until(holds: () => unknown): Promise<void> {
  for (let tries = 0; !holds(); tries++) {
    if (tries > 1000) throw new Error(`never came true: ${holds}`);
    await pause();
  }
}

let server: Awaited<ReturnType<typeof startServer>>;
let clients: ImClient[] = [];
/** Frames of the service that never reach the app. */
let lost: (type: string) => boolean = () => false;

const logs: string[] = [];

beforeEach(async () => {
  logs.length = 0;
  vi.spyOn(console, 'log').mockImplementation((line) => void logs.push(`${line}`));
  lost = () => false;
  opened = [];
  clients = [];
  const service = createService({
    extra: {
      'SOCKET /im/ws': (socket, call) => {
        // Bound before `send` is replaced, since the replacement still needs the socket's own one.
        // The service's handler gets the socket only afterwards, so that even its first frame
        // passes the filter.
        const send = socket.send.bind(socket) as (text: string) => void;
        socket.send = (text: string) => {
          // `lost` is looked up at each frame, so a test can change it while a link is open. The
          // service believes a dropped frame sent.
          if (!lost(JSON.parse(text).type)) send(text);
        };
        messaging['SOCKET /im/ws']!(socket, call);
      },
    },
  });
  server = await startServer({ service });
  useRelay(server.url);
  // Comes last, so that the server still starts on the real clock.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'Date'] });
});
afterEach(async () => {
  // Clients go while the server still runs, so that its end isn't one more lost link to them.
  for (const client of clients) client.dispose();
  vi.useRealTimers();
  await server.close();
});

/**
 * Gives a client that isn't connected yet. The listeners must be there before `connect`, because a
 * `Broadcast` doesn't repeat earlier events to those who come late.
 */
function clientOf(role: 'candidate' | 'employer') {
  const { jwtToken } = seedSession(server.service, role);
  const client = new ImClient(ImRole[role], async () => jwtToken);
  const heard = { messages: [] as ImMessage[], notices: [] as ImNotice[], kicks: 0, syncs: 0 };
  client.messages.listen((message) => heard.messages.push(message));
  client.notices.listen((notice) => heard.notices.push(notice));
  client.kicks.listen(() => heard.kicks++);
  client.syncs.listen(() => heard.syncs++);
  clients.push(client);
  return { client, heard };
}
async function connected(role: 'candidate' | 'employer') {
  const one = clientOf(role);
  await one.client.connect();
  // An open link isn't enough: the first sync runs after it, and a test that began earlier would
  // mix that sync with its own requests.
  await until(() => one.heard.syncs);
  return one;
}
const serverSocket = (uid: string) => liveSockets(server.service.db).get(uid);
const stored = (text: string) =>
  chats(server.service.db).flatMap(({ messages }) => messages.filter(({ content }) => content.text === text));
const texts = (messages: readonly ImMessage[]) => messages.map(({ content }) => content.text);

test('what one writes, reads and recalls reaches the other', async () => {
  const nurse = await connected('candidate');
  const recruiter = await connected('employer');
  expect([nurse.client.sessionUid, recruiter.client.sessionUid]).toEqual([NURSE, RECRUITER]);
  expect(nurse.heard.messages).toEqual([]);

  const sent = await nurse.client.sendMessage({ text: '周老师早' }, 1, RECRUITER);
  await until(() => recruiter.heard.messages.length);
  const message = recruiter.heard.messages[0]!;
  expect(message).toMatchObject({ msg_id: sent.msg_id, seq: sent.seq, from_uid: NURSE, content: { text: '周老师早' } });
  expect(message.sender?.name).toBe('林晓雨');

  recruiter.client.reportRead(message.conv_id, message.seq);
  await until(() => nurse.heard.notices.length);
  expect(nurse.heard.notices[0]).toMatchObject({ type: 'read', peer_read_seq: sent.seq });

  expect(await nurse.client.recall(sent.msg_id)).toMatchObject({ type: 'recall', msg_id: sent.msg_id });
  await until(() => recruiter.heard.notices.length);
  expect(recruiter.heard.notices[0]).toMatchObject({ type: 'recall', msg_id: sent.msg_id });
  // Still only the read notice: the answer to one's own recall completes the waiting request and
  // isn't broadcast.
  expect(nurse.heard.notices).toHaveLength(1);

  await expect(recruiter.client.recall(sent.msg_id)).rejects.toMatchObject({ code: 4092 });
  await expect(nurse.client.sendMessage({ text: '?' }, 1, 'nobody')).rejects.toThrow('对方账号不存在');
  // Refused by `need` before anything is sent.
  await expect(nurse.client.sendMessage({ text: '?' }, 1, '')).rejects.toThrow('toUid required');
});

test('a message without an answer is sent again, then over REST, and stays one message', async () => {
  const nurse = await connected('candidate');
  const recruiter = await connected('employer');
  // Loses the first `acks` answers and moves the clock 3 s after each loss. With 2, `left` falls
  // to 1, then to 0, and the clock has moved 6 s in all. The type is compared first, so that other
  // frames don't use up `left`.
  const sendLosing = async (text: string, acks: number) => {
    let left = acks;
    lost = (type) => type === 'msg.ack' && left-- > 0;
    const sending = nurse.client.sendMessage({ text }, 1, RECRUITER);
    for (let wait = 0; wait < acks; wait++) {
      await until(() => left === acks - wait - 1);
      vi.advanceTimersByTime(3000);
    }
    return sending;
  };
  const posts = () => server.service.requests.filter(({ method }) => method === 'POST').length;
  expect(await sendLosing('一', 1)).toMatchObject({ msg_id: stored('一')[0]?.msg_id });
  // One lost answer is made good over the socket; only the second loss below leads to a post.
  expect(posts()).toBe(0);
  expect(await sendLosing('二', 2)).toMatchObject({ msg_id: stored('二')[0]?.msg_id });
  expect(posts()).toBe(1);
  await until(() => recruiter.heard.messages.length >= 2);
  // The service got each text more than once, yet the other side hears it once.
  expect(texts(recruiter.heard.messages)).toEqual(['一', '二']);

  // Nothing has come on that link all the while: the answer must not wait until somebody notices.
  expect(nurse.client.isConnected).toBe(false);
  vi.advanceTimersByTime(1000);
  await until(() => nurse.client.isConnected);
});

test('a link that only answers late stays', async () => {
  const { client } = await connected('candidate');
  // The service stores the message, but its answers never arrive, so the client has to turn to
  // REST.
  lost = (type) => type === 'msg.ack';
  server.service.answerNext('POST /v1/candidate/im/messages', { delay: 50 });
  const sending = client.sendMessage({ text: '一' }, 1, RECRUITER);
  await until(() => stored('一').length);
  vi.advanceTimersByTime(6000);
  await until(() => server.service.requests.some(({ method }) => method === 'POST'));
  // Listening starts before the service sends, or the frame could slip by. It comes while the post
  // is on its way and shows that the link lives, so `renewIfSilentSince` must leave the socket
  // alone.
  const answered = once(opened[0]!, 'message');
  serverSocket(NURSE)?.send('{"type":"pong"}');
  await answered;
  vi.advanceTimersByTime(50);
  await sending;
  await pause();
  expect([client.isConnected, opened.length]).toEqual([true, 1]);
});

test('what a silent link has held back goes on over REST in its order, and only what that loses fails', async () => {
  const { client } = await connected('candidate');
  // The service stops reading while the socket stays open, so the client's frames vanish without
  // any sign.
  serverSocket(NURSE)?.removeAllListeners('message');
  const send = (text: string) => client.sendMessage({ text }, 1, RECRUITER);
  const first = send('一');
  await pause();
  vi.advanceTimersByTime(2000);
  const others = ['二', '三', '四'].map(send);
  await pause();
  // At 3.5 s the first message has been asked for twice, the others, sent at 2 s, only once. They
  // must still leave in the order in which they were written.
  vi.advanceTimersByTime(1500);
  server.service.answerNext('POST /v1/candidate/im/messages', { delay: 20 });
  server.service.answerNext('POST /v1/candidate/im/messages', { drop: true });
  // The lost link hands all four back at once. The first post is slow, the second is dropped, and
  // the others still follow.
  serverSocket(NURSE)?.terminate();
  const [second, third, fourth] = await Promise.allSettled(others);
  expect(second).toMatchObject({ status: 'rejected', reason: { code: 5000 } });
  const { seq } = await first;
  // The dropped message takes no number: 三 comes right after 一.
  expect([third, fourth]).toMatchObject([{ value: { seq: seq + 1 } }, { value: { seq: seq + 2 } }]);
});

test('a link that is back lets nobody overtake what still goes over REST', async () => {
  const { client } = await connected('candidate');
  serverSocket(NURSE)?.removeAllListeners('message');
  const sent: Promise<ImSendAck>[] = [];
  const send = (text: string) => sent.push(client.sendMessage({ text }, 1, RECRUITER));
  send('一');
  await pause();
  vi.advanceTimersByTime(1000);
  send('二');
  for (const delay of [100, 50]) server.service.answerNext('POST /v1/candidate/im/messages', { delay });
  await pause();
  // Now at 6 s: 一 has used up its two waits of 3 s and goes over REST, while 二, sent at 1 s, still
  // waits for the socket. 三 therefore finds a post under way.
  vi.advanceTimersByTime(5000);
  await pause();
  send('三');
  serverSocket(NURSE)?.terminate();
  await until(() => !client.isConnected);
  // Written without a link, which is back 1 s later. If it went out over the new socket at once,
  // it could pass the posts before it.
  send('四');
  vi.advanceTimersByTime(1000);
  await until(() => client.isConnected);
  const seqs = (await Promise.all(sent)).map(({ seq }) => seq);
  expect(seqs).toEqual([0, 1, 2, 3].map((place) => seqs[0]! + place));
});

test('without a link everything goes over REST, in the order in which it was sent', async () => {
  const { client } = clientOf('candidate');
  // The first post is the slow one: sent side by side, the others would arrive before it.
  server.service.answerNext('POST /v1/candidate/im/messages', { delay: 50 });
  const sent = await Promise.all(['一', '二', '三'].map((text) => client.sendMessage({ text }, 1, RECRUITER)));
  expect(sent.map(({ seq }) => seq - sent[0]!.seq)).toEqual([0, 1, 2]);
  expect(await client.recall(sent[0]!.msg_id)).toMatchObject({ type: 'recall', msg_id: sent[0]!.msg_id });

  server.service.answerNext('POST /v1/candidate/im/messages', { drop: true });
  await expect(client.sendMessage({ text: '四' }, 1, RECRUITER)).rejects.toThrow('网络不太顺畅，请稍后再试');
  // An HTTP success whose envelope has another code than 200 still counts as refused.
  server.service.answerNext('POST /v1/candidate/im/messages', { body: { success: true, code: 0 } });
  await expect(client.sendMessage({ text: '五' }, 1, RECRUITER)).rejects.toMatchObject({
    code: 0,
    message: '请求失败',
  });
});

test('a link that stays silent for more than 90 s is opened anew', async () => {
  const { client } = await connected('candidate');
  const sent = () => opened.length;
  lost = () => true;
  vi.advanceTimersByTime(90_000);
  // Exactly 90 s isn't yet too long. The silence is looked at on a beat, here every 30 s, so the
  // link ends at 120 s.
  expect([client.isConnected, sent()]).toEqual([true, 1]);
  vi.advanceTimersByTime(30_000);
  expect(client.isConnected).toBe(false);
  lost = () => false;
  vi.advanceTimersByTime(1000);
  await until(() => client.isConnected);

  // Five minutes with an answer to each beat: the second socket stays the last.
  for (let beats = 0; beats < 10; beats++) {
    const answered = once(opened[1]!, 'message');
    vi.advanceTimersByTime(30_000);
    await answered;
  }
  expect([client.isConnected, sent()]).toEqual([true, 2]);

  // The phone's clock is put back.
  lost = () => true;
  // Moves `Date` without running timers. By that clock the 120 s of silence would come out as 120
  // - 3600 = -3480 s, and yet the link must be given up.
  vi.setSystemTime(Date.now() - 3_600_000);
  vi.advanceTimersByTime(120_000);
  expect(client.isConnected).toBe(false);
});

test('lost links are tried again after 1, 2, 4, 8, 16 and then every 30 s; a greeting starts over', async () => {
  server.service.answerAlways('SOCKET /im/ws', { drop: true });
  const { client } = clientOf('candidate');
  // Three failed calls by hand don't lengthen the waits: the series below still begins with 1 s.
  for (let asks = 0; asks < 3; asks++) await expect(client.connect()).rejects.toThrow('连接已断开，等待自动重连');
  opened = [];
  for (const [i, seconds] of [1, 2, 4, 8, 16, 30, 30].entries()) {
    // Stops 1 ms short of the wait to show that nothing opens early; the last millisecond then
    // opens the socket.
    vi.advanceTimersByTime(seconds * 1000 - 1);
    await pause();
    expect(opened).toHaveLength(i);
    // Lifts the drop before the seventh try, so that this one is greeted.
    if (i === 6) server.service.clear();
    vi.advanceTimersByTime(1);
    // The next wait counts from the end of this socket, so the clock may not move before it is
    // closed.
    await until(() => opened.length === i + 1 && (i === 6 || opened[i]?.readyState === WebSocket.CLOSED));
  }
  await until(() => client.isConnected);
  serverSocket(NURSE)?.terminate();
  await until(() => !client.isConnected);
  // After the greeting 1 s is enough again, not 30. Seven tries and this one make eight.
  vi.advanceTimersByTime(1000);
  await until(() => client.isConnected);
  expect(opened).toHaveLength(8);
});

test('at most one socket is open, whenever connect is called', async () => {
  const { client } = await connected('candidate');
  // Counts those still connecting (0) or open (1); closing and closed ones have higher states.
  const openNow = () => opened.filter(({ readyState }) => readyState <= WebSocket.OPEN).length;

  serverSocket(NURSE)?.terminate();
  await until(() => !client.isConnected);
  // Two calls by hand and the retry due after 1 s must share one attempt. The pause afterwards
  // gives a surplus socket time to show itself.
  const byHand = client.connect();
  expect(client.connect()).toBeInstanceOf(Promise);
  vi.advanceTimersByTime(1000);
  await byHand;
  await pause(20);
  expect([openNow(), opened.length]).toEqual([1, 2]);

  serverSocket(NURSE)?.terminate();
  await until(() => !client.isConnected);
  // The other way round: the retry starts first, and the call by hand joins it.
  vi.advanceTimersByTime(1000);
  await client.connect();
  expect([openNow(), opened.length]).toEqual([1, 3]);
});

test('a socket that never greets back ends after 8 s', async () => {
  lost = () => true;
  const { client } = clientOf('candidate');
  // The rejection is caught at once and turned into text, so that it isn't unhandled while the
  // clock is moved.
  const outcome = client.connect().catch(String);
  await until(() => opened[0]?.readyState === WebSocket.OPEN);
  vi.advanceTimersByTime(8000);
  expect(await outcome).toBe('ImFailure(5000): 连接已断开，等待自动重连');
  lost = () => false;
  vi.advanceTimersByTime(1000);
  await until(() => client.isConnected);
});

test('a refused session and a session that was taken over stay closed until the next connect', async () => {
  const stranger = new ImClient(ImRole.candidate, async () => 'no such session');
  // Made without `clientOf`, so it has to be listed here to be disposed of.
  clients.push(stranger);
  await expect(stranger.connect()).rejects.toMatchObject({ code: 4001, message: '登录已失效，请重新登录' });

  const phone = await connected('candidate');
  // The same person's second link, which makes the service kick the first.
  const tablet = await connected('candidate');
  await until(() => phone.heard.kicks === 1 && !phone.client.isConnected);
  vi.advanceTimersByTime(60_000);
  await pause(20);
  // One socket each for the stranger, the phone and the tablet: a minute has brought no retry.
  expect([opened.length, tablet.client.isConnected]).toEqual([3, true]);
  await phone.client.connect();
  await until(() => tablet.heard.kicks);
});

test('what was missed comes first, complete and once, also when something new arrives meanwhile', async () => {
  const nurse = await connected('candidate');
  const recruiter = await connected('employer');
  serverSocket(RECRUITER)?.terminate();
  await until(() => !recruiter.client.isConnected);
  const numbers = Array.from({ length: 60 }, (_, i) => `${i}`);
  for (const text of numbers) await nurse.client.sendMessage({ text }, 1, RECRUITER);

  const refusal = { success: false, code: 5001, msg: '维护中' };
  // Makes the first sync after the reconnect fail, so that nothing is announced yet.
  server.service.answerNext('GET /v1/employer/im/conversations', { body: refusal });
  vi.advanceTimersByTime(1000);
  await until(() => logs.includes('IM sync failed: ImFailure(5001): 维护中'));
  expect([recruiter.heard.syncs, recruiter.heard.messages.length]).toEqual([1, 0]);

  server.service.answerNext('GET /v1/employer/im/conversations', { body: refusal });
  // The one quick retry, 2 s later, is refused too. After that only a heartbeat tries again, 28 s
  // on, when the link is 30 s old.
  vi.advanceTimersByTime(2_000);
  await until(() => logs.filter((line) => line.endsWith('维护中')).length === 2);
  server.service.answerNext('GET /v1/employer/im/conversations', { delay: 1 });
  vi.advanceTimersByTime(28_000);
  await nurse.client.sendMessage({ text: 'new' }, 1, RECRUITER);
  // The answer's number lies beyond the messages not yet fetched. Noting it must not make the
  // client skip them.
  await recruiter.client.sendMessage({ text: 'answer' }, 1, NURSE);
  await until(() => {
    vi.advanceTimersByTime(1);
    return recruiter.heard.syncs === 2;
  });
  await until(() => recruiter.heard.messages.length > 60);
  const theirs = recruiter.heard.messages.filter(({ from_uid }) => from_uid === NURSE);
  expect(texts(theirs)).toEqual([...numbers, 'new']);
});

// The seed fixes the row of rolls, but three loops draw from it, so who gets which roll still
// depends on real timing.
test.each([1, 2, 3])(
  'links drop at random moments while two people write to each other (%i)',
  async (seed) => {
    const { roll: random } = createDice(seed);
    const nurse = await connected('candidate');
    const recruiter = await connected('employer');
    // A second of the clients passes in 20 ms.
    const clock = realInterval(() => vi.advanceTimersByTime(250), 5);
    onTestFinished(() => clearInterval(clock));
    let writing = true;

    const write = async ({ client }: typeof nurse, to: string) => {
      const sent: string[] = [];
      for (let i = 0; i < 80; i++) {
        const text = `${i}`;
        // Only what was acknowledged counts as sent. Both outcomes are handled here, as a message
        // that nobody awaits could otherwise end in an unhandled rejection.
        const sending = client.sendMessage({ text }, 1, to).then(
          () => sent.push(text),
          () => {},
        );
        // Now and then the next message is written before the last one has arrived.
        if (random() < 0.7) await sending;
        if (random() < 0.5) await pause(random() * 15);
      }
      // Gives the last messages time to be answered. The array itself is returned, so an answer
      // that comes even later still joins it.
      await pause(50);
      return sent;
    };
    const dropLinks = async () => {
      while (writing) {
        await pause(random() * 60);
        const socket = serverSocket(random() < 0.5 ? NURSE : RECRUITER);
        if (random() < 0.8) socket?.terminate();
        // The link is dead, and neither side knows.
        else if (socket) Object.assign(socket.removeAllListeners('message'), { send: () => {} });
      }
    };
    const dropping = dropLinks();
    const [byNurse, byRecruiter] = await Promise.all([write(nurse, RECRUITER), write(recruiter, NURSE)]);
    // Ends the loop only after its current round, hence the wait for it before anything is
    // checked.
    writing = false;
    await dropping;

    const check = async ({ heard }: typeof nurse, from: string, sent: string[]) => {
      const received = () => texts(heard.messages.filter(({ from_uid }) => from_uid === from));
      await until(() => sent.every((text) => received().includes(text)));
      const all = received();
      expect(new Set(all).size).toBe(all.length);
      // Acknowledgements may come in another order than the writing, so `sent` is sorted, by
      // number because '10' would come before '2' as text.
      expect(all.filter((text) => sent.includes(`${text}`))).toEqual(sent.sort((a, b) => Number(a) - Number(b)));
      // However often links dropped, not one message was given up, since REST stayed reachable.
      expect(sent).toHaveLength(80);
    };
    await check(recruiter, NURSE, byNurse);
    await check(nurse, RECRUITER, byRecruiter);
  },
  60_000,
);
