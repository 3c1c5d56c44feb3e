import { apiError } from '../../net/index.ts';
import { anything, bool, deepEqual, int, list, record, text } from '../../records/index.ts';
import type { Field } from '../../records/record.ts';
import { pageStatus } from '../../state/index.ts';
import { ChatJobCard } from '../../subjects/chats/records.ts';
import { ImMessage, ImMessageState, MessageKind, RECALLED } from '../records.ts';

/** A message of mine that the service has not acknowledged yet. */
export class OutgoingMessage extends record('OutgoingMessage', {
  /** Names the message also when it is sent again. */
  id: text.or(''),
  kind: int.or(MessageKind.text),
  content: anything as Field<Readonly<Record<string, unknown>>>,
  /** A picture that is not uploaded yet. */
  path: text,
  /** The newest message that was there when it was sent. */
  after_seq: int.or(0),
  failed: bool.or(false),
}) {}

export interface TalkedAbout {
  readonly id: number | null;
  readonly title?: string | null;
}

export class ChatSessionState extends record('ChatSessionState', {
  peerUid: text.or(''),
  /** Empty until the chat has begun. */
  convId: text.or(''),
  myUid: text.or(''),
  /** The oldest first. */
  messages: list(ImMessage).or([]),
  outgoing: list(OutgoingMessage).or([]),
  peerReadSeq: int.or(0),
  highestSeq: int.or(0),
  oldestSeq: int,
  hasMore: bool.or(true),
  peerName: text.or(''),
  peerAvatar: text.or(''),
  myAvatar: text.or(''),
  jobCard: ChatJobCard,
  /** The service has said whether there is a job; before that nobody can tell. */
  jobKnown: bool.or(false),
  /** I don't want to hear from the peer. */
  blocked: bool.or(false),
  pageStatus,
  error: apiError,
  loadingOlder: bool.or(false),
  busy: bool.or(false),
}) {
  /** 0 when the chat is about no job. */
  get jobId(): number {
    return this.jobCard?.job_id ?? 0;
  }

  /** The conversation has begun, and is about this job; all else that is known of the job comes with the next load. */
  about({ id: job_id, title: job_title }: TalkedAbout, convId?: string | null): this {
    if (this.convId !== '' && this.jobId === job_id) return this;
    const jobCard = new ChatJobCard({ job_id, job_title });
    return this.with({ convId: convId || this.convId, jobCard, jobKnown: true });
  }

  withMessage(msgId: string, changes: Partial<ImMessage>): this {
    if (msgId === '') return this;
    return this.with({ messages: this.messages.map((one) => (one.msg_id === msgId ? one.with(changes) : one)) });
  }

  markRecalled(msgId: string): this {
    return this.withMessage(msgId, { content: {}, status: RECALLED, state: null });
  }

  /** What became of a card's request: 1 agreed, 2 declined. */
  setMessageState(msgId: string, status: number): this {
    const known = this.messages.find(({ msg_id }) => msg_id === msgId);
    return known?.state?.status === status ? this : this.withMessage(msgId, { state: new ImMessageState({ status }) });
  }

  /** With these messages in place of the present ones; what is found among them is on its way no more. */
  withMessages(given: readonly ImMessage[], outgoing = this.stillOutgoing(given)): this {
    const messages = given.filter(({ msg_id }) => msg_id !== '');
    return this.with({
      messages,
      outgoing,
      oldestSeq: messages[0]?.seq ?? null,
      highestSeq: Math.max(this.highestSeq, messages.at(-1)?.seq ?? 0),
    });
  }

  /** The service doesn't say which message is which: each that is new takes the oldest of mine that says the same. */
  private stillOutgoing(messages: readonly ImMessage[]): readonly OutgoingMessage[] {
    if (this.outgoing.length === 0) return this.outgoing;
    const known = new Set(this.messages.map(({ msg_id }) => msg_id));
    const arrived = messages.filter(({ msg_id, from_uid }) => from_uid === this.myUid && !known.has(msg_id));
    return arrived.reduce((outgoing, { seq, kind, content }) => {
      const same = outgoing.find((one) => seq > one.after_seq && one.kind === kind && deepEqual(one.content, content));
      return outgoing.filter((one) => one !== same);
    }, this.outgoing);
  }
}

const endsBefore = (list: readonly ImMessage[], other: readonly ImMessage[]): boolean =>
  (list.at(-1)?.seq ?? 0) < (other[0]?.seq ?? 0);

/** Both lists as one, the oldest first; of a message that is in both, the second list's copy counts. */
export function mergeMessagesBySeq(first: readonly ImMessage[], second: readonly ImMessage[]): readonly ImMessage[] {
  // Nearly always one is older than all of the other, and a long talk needn't be put in order again.
  if (endsBefore(first, second)) return [...first, ...second];
  if (endsBefore(second, first)) return [...second, ...first];
  const byId = new Map([...first, ...second].map((message) => [message.msg_id, message]));
  return [...byId.values()].sort((a, b) => a.seq - b.seq);
}
