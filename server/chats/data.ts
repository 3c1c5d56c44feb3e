import { randomUUID } from 'node:crypto';
import type { WebSocket } from 'ws';
import { candidateImUid, employerImUid, userIdOf } from '../../src/records/imAccounts.ts';
import { type Db, table } from '../http/db.ts';
import { type Fields, refuse } from '../http/endpoints.ts';
import { jobs, recruiterBrief } from '../jobs/data.ts';
import { timeText } from '../kit/time.ts';
import { contacts } from '../people/contacts.ts';
import { people } from '../people/data.ts';
import { seededCandidates } from '../resumes/candidateSeeds.ts';
import { seededChats } from './seeds.ts';

export interface ChatMessage {
  msg_id: string;
  seq: number;
  from_uid: string;
  /** 1 text, 2 picture, 9 card. */
  kind: number;
  content: Fields;
  /** 2: recalled. */
  status: number;
  /** What became of a card's request. */
  state?: { status: number; actor: string; ts: string };
  client_msg_id: string;
  at: number;
}

export interface Chat {
  conv_id: string;
  /** Messaging ids of both sides; a notice of the service itself has one. */
  members: string[];
  notice?: { kind: string; title: string };
  /** What the two talk about. */
  job_id?: number;
  messages: ChatMessage[];
  /** By messaging id: up to which seq it was read, and deleted. */
  read: Record<string, number>;
  deleted: Record<string, number>;
  muted: string[];
}

interface Peer {
  identifier: string;
  name: string;
  avatar: string;
  title: string;
}

export const chats = table(seededChats);
export const shields = table((): { id: string; owner: string; target: string; at: number }[] => []);

/** The one live socket of each person and role. */
export const liveSockets = table(() => new Map<string, WebSocket>());

export function tell(db: Db, uid: string, type: string, d: Fields): void {
  liveSockets(db).get(uid)?.send(JSON.stringify({ type, d }));
}

/** Whoever can be written to: people with an account, and those who stand in seeded chats or hire for seeded employers. */
export function peerOf(db: Db, uid: string): Peer | null {
  const id = userIdOf(uid);
  if (uid !== candidateImUid(id) && uid !== employerImUid(id)) return null;
  const person = people(db).find((one) => one.id === id);
  if (person) {
    const name = person.display_name || person.real_name || person.username;
    return { identifier: uid, name, avatar: person.avatar, title: person.post };
  }
  const job = uid === employerImUid(id) && jobs(db).find(({ user_id }) => user_id === id);
  if (!job) return contacts.find(({ identifier }) => identifier === uid) ?? candidatePeer(uid, id);
  const { real_name: name, avatar, post } = recruiterBrief(db, job);
  return { identifier: uid, name, avatar, title: post };
}

function candidatePeer(uid: string, id: number): Peer | null {
  const resume = uid === candidateImUid(id) && seededCandidates().find((one) => one.resume.user_id === id)?.resume;
  return resume ? { identifier: uid, name: resume.real_name, avatar: resume.avatar, title: '求职者' } : null;
}

export const otherSide = ({ members }: Chat, uid: string): string => members.find((member) => member !== uid) ?? '';

export const visibleMessages = ({ messages, deleted }: Chat, uid: string): ChatMessage[] =>
  messages.filter(({ seq }) => seq > (deleted[uid] ?? 0));

export const unreadCount = (chat: Chat, uid: string): number =>
  visibleMessages(chat, uid).filter(
    ({ seq, from_uid, status }) => seq > (chat.read[uid] ?? 0) && from_uid !== uid && status !== 2,
  ).length;

export function chatOf(db: Db, uid: string, convId: unknown): Chat {
  const chat = chats(db).find(({ conv_id, members }) => conv_id === convId && members.includes(uid));
  if (!chat) throw refuse(4004, '会话不存在');
  return chat;
}

export const findChat = (db: Db, one: string, other: string) =>
  chats(db).find(({ members }) => members.includes(one) && members.includes(other));

/** The chat of two people, begun when there is none yet. */
export function chatBetween(db: Db, one: string, other: string): Chat {
  const known = findChat(db, one, other);
  if (known) return known;
  const chat = { conv_id: randomUUID(), members: [one, other], messages: [], read: {}, deleted: {}, muted: [] };
  chats(db).push(chat);
  return chat;
}

export const shownMessage = (db: Db, { conv_id }: Chat, { at, client_msg_id: _, ...message }: ChatMessage) => ({
  ...message,
  conv_id,
  created_at: timeText(at),
  sender: peerOf(db, message.from_uid),
});

interface Posting {
  from: string;
  to: string;
  kind: number;
  content: Fields;
  /** Makes a message that is sent twice one message. */
  client_msg_id?: string;
}

/** Adds a message to the chat of two people and tells the other side; also for the cards that other rooms send. */
export function postMessage(db: Db, { from, to, kind, content, client_msg_id = randomUUID() }: Posting) {
  if (!peerOf(db, to) || to === from) throw refuse(4004, '对方账号不存在');
  const chat = chatBetween(db, from, to);
  const known = chat.messages.find((message) => message.from_uid === from && message.client_msg_id === client_msg_id);
  if (known) return { chat, message: known };
  if (shields(db).some(({ owner, target }) => owner === to && target === from)) {
    throw refuse(4031, '对方暂不接收你的消息');
  }
  const message: ChatMessage = {
    msg_id: randomUUID(),
    seq: chat.messages.length + 1,
    from_uid: from,
    kind,
    content,
    status: 0,
    client_msg_id,
    at: Date.now(),
  };
  chat.messages.push(message);
  tell(db, to, 'msg.notify', shownMessage(db, chat, message));
  return { chat, message };
}

const RECALL_WITHIN = 120_000;

export function recallMessage(db: Db, uid: string, msgId: unknown) {
  const chat = chats(db).find(({ messages }) => messages.some(({ msg_id }) => msg_id === msgId));
  const message = chat?.messages.find(({ msg_id, from_uid }) => msg_id === msgId && from_uid === uid);
  if (!chat || !message) throw refuse(4092, '消息不存在或无权限撤回');
  if (Date.now() - message.at > RECALL_WITHIN) throw refuse(4091, '消息已超过撤回时限');
  Object.assign(message, { status: 2, content: {} });
  const recalled = { conv_id: chat.conv_id, msg_id: message.msg_id, seq: message.seq };
  tell(db, otherSide(chat, uid), 'recall.notify', recalled);
  return recalled;
}

export function markRead(db: Db, uid: string, convId: unknown, seq: number): void {
  const chat = chatOf(db, uid, convId);
  const upTo = Math.min(seq, chat.messages.length);
  if (!(upTo > (chat.read[uid] ?? 0))) return;
  chat.read[uid] = upTo;
  tell(db, otherSide(chat, uid), 'read.notify', { conv_id: chat.conv_id, peer_read_seq: upTo });
}
