import { randomUUID } from 'node:crypto';
import type { WebSocket } from 'ws';
import { ImRole, imUidForRole } from '../../src/im/records.ts';
import type { Db } from '../http/db.ts';
import { type Call, type Endpoints, type Fields, Refusal, refuse, reply, withoutSignature } from '../http/endpoints.ts';
import { timeText } from '../kit/time.ts';
import { personOf } from '../people/sessions.ts';
import {
  type Chat,
  chatOf,
  chats,
  liveSockets,
  markRead,
  otherSide,
  peerOf,
  postMessage,
  recallMessage,
  shields,
  shownMessage,
  unreadCount,
  visibleMessages,
} from './data.ts';

const uidFor = (userId: number, isEmployer: boolean) =>
  imUidForRole(isEmployer ? ImRole.employer : ImRole.candidate, userId);

interface MessagingCall extends Omit<Call<undefined>, 'user'> {
  /** The messaging id of who asks. */
  uid: string;
}

/** These endpoints know people by their token alone, and answer in an envelope of their own. */
const forMessaging = (handler: (call: MessagingCall) => unknown) =>
  withoutSignature((call) => {
    const user = personOf(call.db, call.headers['jwt-token']);
    try {
      if (!user) throw refuse(4001, '登录已失效，请重新登录');
      const data = handler({ ...call, uid: uidFor(user.id, call.params.role === 'employer') });
      return reply({ success: true, code: 200, data: data ?? null, msg: '操作成功' });
    } catch (failure) {
      if (!(failure instanceof Refusal)) throw failure;
      const httpStatus = failure.status === 4001 ? 401 : 200;
      return reply({ success: false, code: failure.status, data: null, msg: failure.message }, { httpStatus });
    }
  });

/** A message as the app sends it, with its content as JSON text. */
function post(db: Db, from: string, { to_uid, kind, content, client_msg_id }: Fields) {
  if (kind !== 1 && kind !== 2) throw refuse(4000, '不支持的消息类型');
  const { chat, message } = postMessage(db, {
    from,
    to: `${to_uid}`,
    kind,
    content: JSON.parse(content),
    client_msg_id: client_msg_id || undefined,
  });
  return { msg_id: message.msg_id, conv_id: chat.conv_id, seq: message.seq, created_at: timeText(message.at) };
}

const CARD_DIGESTS: Record<string, string> = {
  'greet.default': '[打招呼]',
  'resume.request': '[请求附件简历]',
  'resume.send': '[附件简历]',
  'interview.invite': '[面试邀请]',
  'casting.invite': '[邀请投递]',
  'job.share': '[职位]',
  'job.change': '[更换沟通职位]',
  'resume.request.result': '[附件简历请求回复]',
  'casting.invite.result': '[邀请投递回复]',
  'interview.invite.result': '[面试邀请回复]',
};

function digestOf({ kind, content, status }: Chat['messages'][number]): string {
  if (status === 2) return '[消息已撤回]';
  if (kind === 2) return '[图片]';
  const said = content.text ?? content.payload?.text;
  return typeof said === 'string' ? said : (CARD_DIGESTS[content.action] ?? '[消息]');
}

function shownConversation(db: Db, chat: Chat, uid: string) {
  const peerUid = otherSide(chat, uid);
  const last = visibleMessages(chat, uid).at(-1);
  return {
    conv_id: chat.conv_id,
    conv_type: chat.notice ? 3 : 1,
    peer_uid: peerUid,
    peer: peerOf(db, peerUid),
    unread: unreadCount(chat, uid),
    is_mute: chat.muted.includes(uid) ? 1 : 0,
    last_read_seq: chat.read[uid] ?? 0,
    peer_read_seq: chat.read[peerUid] ?? 0,
    max_seq: chat.messages.length,
    last_msg: last && { digest: digestOf(last), msg_at: timeText(last.at), kind: last.kind, from_uid: last.from_uid },
    updated_at: timeText(last?.at ?? 0),
    sys_kind: chat.notice?.kind ?? '',
    icon: '',
    title: chat.notice?.title ?? '',
  };
}

/** Newest first. The service's own notices come with the first page and don't count towards its length. */
function listConversations({ db, uid, query }: MessagingCall) {
  const { updated_after, before, before_conv_id = '', limit = '50' } = query;
  const since = updated_after ? Date.parse(`${updated_after.replace(' ', 'T')}Z`) : 0;
  const shown = chats(db)
    .filter((chat) => chat.members.includes(uid) && (visibleMessages(chat, uid).at(-1)?.at ?? -1) >= since)
    .map((chat) => shownConversation(db, chat, uid))
    .sort((a, b) => compare(b.updated_at, a.updated_at) || compare(b.conv_id, a.conv_id));
  const isOlder = ({ updated_at, conv_id }: (typeof shown)[number]) =>
    !before || updated_at < before || (updated_at === before && conv_id < before_conv_id);
  const talks = shown.filter((one) => one.conv_type !== 3 && isOlder(one)).slice(0, Number(limit));
  return before ? talks : shown.filter((one) => one.conv_type === 3 || talks.includes(one));
}

const compare = (a: string, b: string) => (a < b ? -1 : a > b ? 1 : 0);

function listMessages({ db, uid, query }: MessagingCall) {
  const { conv_id, after_seq, before_seq, limit = '15' } = query;
  const chat = chatOf(db, uid, conv_id);
  const all = visibleMessages(chat, uid);
  const found = after_seq
    ? all.filter(({ seq }) => seq > Number(after_seq)).slice(0, Number(limit))
    : all.filter(({ seq }) => !before_seq || seq < Number(before_seq)).slice(-Number(limit));
  return { list: found.map((message) => shownMessage(db, chat, message)) };
}

function openMessagingSocket(socket: WebSocket, db: Db, uid: string | null): void {
  const say = (type: string, d: Fields, s?: number) => socket.send(JSON.stringify({ type, ...(s && { s }), d }));
  const live = liveSockets(db);

  const handlers: Record<string, (d: Fields, uid: string, s?: number) => void> = {
    ping: () => say('pong', {}),
    'msg.send': (d, uid, s) => say('msg.ack', post(db, uid, d), s),
    'recall.send': (d, uid, s) => say('recall.notify', recallMessage(db, uid, d.msg_id), s),
    'read.report': (d, uid) => markRead(db, uid, d.conv_id, d.seq),
    hello(_, uid) {
      const older = live.get(uid);
      live.set(uid, socket);
      if (older && older !== socket) {
        older.send(JSON.stringify({ type: 'kick', d: { reason: 'session_replaced' } }));
        older.close();
      }
      say('hello.ack', { uid });
    },
  };

  socket.on('message', (data) => {
    let s: number | undefined;
    try {
      const frame = JSON.parse(`${data}`);
      const { type, d = {} } = frame;
      s = frame.s;
      if (!uid) throw refuse(4001, '登录已失效，请重新登录');
      if (type === 'hello' || live.get(uid) === socket) handlers[type]?.(d, uid, s);
    } catch (failure) {
      if (failure instanceof Refusal) say('err', { code: failure.status, msg: failure.message }, s);
      else say('err', { code: 5000, msg: '服务器开小差了' }, s);
      if (!uid) socket.close();
    }
  });
  socket.on('close', () => {
    if (uid && live.get(uid) === socket) live.delete(uid);
  });
}

export const messaging: Endpoints = {
  'SOCKET /im/ws': (socket, { db, user, query }) =>
    openMessagingSocket(socket, db, user ? uidFor(user.id, query.audience === 'employer') : null),

  'GET /v1/:role/im/conversations': forMessaging(listConversations),
  'GET /v1/:role/im/messages': forMessaging(listMessages),
  'GET /v1/:role/im/users': forMessaging(({ db, query }) =>
    (query.ids ?? '').split(',').flatMap((uid) => peerOf(db, uid) ?? []),
  ),
  'POST /v1/:role/im/messages': forMessaging(({ db, uid, body }) => post(db, uid, body)),
  'POST /v1/:role/im/recall': forMessaging(({ db, uid, body }) => recallMessage(db, uid, body.msg_id)),
  'POST /v1/:role/im/read': forMessaging(({ db, uid, body }) => markRead(db, uid, body.conv_id, body.seq)),
  'POST /v1/:role/im/report': forMessaging(({ db, uid, body }) => {
    const known = chats(db).some(
      ({ members, messages }) => members.includes(uid) && messages.some(({ msg_id }) => msg_id === body.msg_id),
    );
    if (!known) throw refuse(4004, '消息不存在');
  }),

  'PATCH /v1/:role/im/conversations/:id': forMessaging(({ db, uid, params, body }) => {
    const chat = chatOf(db, uid, params.id);
    chat.muted = chat.muted.filter((member) => member !== uid).concat(body.is_mute ? uid : []);
  }),
  'DELETE /v1/:role/im/conversations/:id': forMessaging(({ db, uid, params }) => {
    const chat = chatOf(db, uid, params.id);
    chat.deleted[uid] = chat.messages.length;
  }),

  'GET /v1/:role/im/relations/shields': forMessaging(({ db, uid }) =>
    shields(db)
      .filter(({ owner }) => owner === uid)
      .map(({ id, target, at }) => ({ id, peer_uid: target, peer: peerOf(db, target), since: timeText(at) })),
  ),
  'POST /v1/:role/im/relations/shield': forMessaging(({ db, uid, body }) => {
    const target = `${body.target_uid}`;
    if (!peerOf(db, target)) throw refuse(4004, '对方账号不存在');
    const known = shields(db).some((shield) => shield.owner === uid && shield.target === target);
    if (!known) shields(db).push({ id: randomUUID(), owner: uid, target, at: Date.now() });
  }),
  'DELETE /v1/:role/im/relations/shield/:id': forMessaging(({ db, uid, params }) => {
    const index = shields(db).findIndex(({ id, owner }) => id === params.id && owner === uid);
    if (index < 0) throw refuse(4004, '屏蔽记录不存在');
    shields(db).splice(index, 1);
  }),
};
