import { candidateImUid, employerImUid } from '../records/imAccounts.ts';
import {
  anything,
  asJsonMap,
  enumeration,
  int,
  lenientRecord,
  lenientText,
  type OneOf,
  record,
  text,
} from '../records/index.ts';
import type { Field } from '../records/record.ts';

/** In which role a person talks; it decides the paths, the socket's audience and the person's messaging id. */
export const ImRole = enumeration('ImRole', 'candidate', 'employer');
export type ImRole = OneOf<typeof ImRole>;

export const imUidForRole = (role: ImRole, userId: number): string =>
  role === ImRole.employer ? employerImUid(userId) : candidateImUid(userId);

/** What a message says: an object, also when it came as JSON text; a bare text counts as `{ text }`. */
const content: Field<Readonly<Record<string, unknown>>> = {
  absent: {},
  read(json) {
    if (typeof json !== 'string') return asJsonMap(json) ?? {};
    try {
      return asJsonMap(JSON.parse(json)) ?? { text: json };
    } catch {
      return { text: json };
    }
  },
};

export class ImPeer extends record('ImPeer', { name: text.or(''), avatar: text.or('') }) {}

export class ImMessageState extends record('ImMessageState', { status: int.or(0), ts: text }) {}

export const MessageKind = { text: 1, picture: 2, card: 9 } as const;

/** The `status` of a message that was taken back. */
export const RECALLED = 2;

export class ImMessage extends record('ImMessage', {
  msg_id: text.or(''),
  conv_id: text.or(''),
  seq: int.or(0),
  from_uid: text.or(''),
  kind: int.or(MessageKind.text),
  content,
  status: int.or(0),
  created_at: text.or(''),
  sender: lenientRecord(ImPeer),
  state: lenientRecord(ImMessageState),
}) {}

class ImLastMessage extends record('ImLastMessage', { digest: lenientText, msg_at: text.or('') }) {}

/** `conv_type` 3: the service itself speaks, about what `sys_kind` says. */
export class ImConversation extends record('ImConversation', {
  conv_id: text.or(''),
  conv_type: int.or(1),
  peer_uid: text.or(''),
  peer: lenientRecord(ImPeer).or(new ImPeer()),
  unread: int.or(0),
  is_mute: int.or(0),
  last_read_seq: int.or(0),
  peer_read_seq: int.or(0),
  max_seq: int.or(0),
  last_msg: lenientRecord(ImLastMessage).or(new ImLastMessage()),
  updated_at: text.or(''),
  sys_kind: text.or(''),
  icon: text.or(''),
  title: text.or(''),
}) {}

export class ShieldedPeer extends record('ShieldedPeer', { id: text.or(''), peer_uid: text.or('') }) {}

export class ImSendAck extends record('ImSendAck', {
  msg_id: text.or(''),
  seq: int.or(0),
  created_at: text.or(''),
}) {}

/** Something happened to messages that are already there; which fields count depends on `type`. */
export class ImNotice extends record('ImNotice', {
  type: anything as Field<'read' | 'recall' | 'state'>,
  conv_id: text.or(''),
  peer_read_seq: int.or(0),
  msg_id: text.or(''),
  state: lenientRecord(ImMessageState),
}) {}
