import { deepEqual } from '../../records/index.ts';
import { Answers } from '../answers.ts';
import { ImService } from '../ImService.ts';
import { ImMessage, ImPeer, type ImSendAck } from '../records.ts';
import type { ChatSessionHolder } from './ChatSessionHolder.ts';
import { mergeMessagesBySeq, type OutgoingMessage } from './ChatSessionState.ts';

const PAGE = 15;
const LONGEST_PAGE = 50;

/** What was said in a chat, from the newest message back to where somebody has read. Nothing is missing in between. */
export class MessageHistory {
  private readonly latest = new Answers();

  constructor(
    private readonly chat: ChatSessionHolder,
    /** Numbers the loads of one kind, as the holder does it. */
    private readonly begin: (kind: string) => () => boolean,
  ) {}

  /** Fails when they can't be had. */
  loadLatestMessages = async (): Promise<void> => {
    const { convId, messages: before } = this.chat.state;
    if (convId === '') return;
    const counts = this.latest.ask();
    // What was answered or taken back while the link was down nobody tells again.
    const limit = Math.min(Math.max(PAGE, before.length), LONGEST_PAGE);
    const latest = await ImService.requireClient().fetchMessages(convId, limit);
    if (!counts()) return;
    const known = this.chat.state.messages;
    const start = latest[0]?.seq ?? 0;
    // After a long absence there is a gap below the newest page; scrolling back fills it from there.
    const joins = latest.length < limit || known.some(({ seq }) => seq === start || seq === start - 1);
    if (!joins) {
      // An older page that is on its way belongs to what goes now, and so does the end that scrolling back had reached.
      this.begin('older');
      this.chat.publish({ hasMore: true });
    }
    const kept = joins ? known : known.filter(({ seq }) => seq > start);
    const then = new Set(before);
    const changed = kept.filter((one) => !then.has(one));
    this.take(mergeMessagesBySeq(mergeMessagesBySeq(kept, latest), changed));
    // What was answered or taken back meanwhile may not be in this page yet: the next one tells.
    const isOld = changed.some((one) => latest.some((told) => told.msg_id === one.msg_id && !deepEqual(told, one)));
    if (isOld) await this.loadLatestMessages();
  };

  /** Fails when they could not be loaded. */
  loadOlderMessages = async (): Promise<void> => {
    const { convId, oldestSeq, loadingOlder, hasMore } = this.chat.state;
    if (loadingOlder || !hasMore || oldestSeq === null || oldestSeq <= 1) return;
    const current = this.begin('older');
    this.chat.publish({ loadingOlder: true });
    try {
      const older = await ImService.requireClient().fetchMessages(convId, PAGE, { beforeSeq: oldestSeq });
      if (!current()) return;
      if (older.length === 0) this.chat.publish({ hasMore: false });
      else this.take(mergeMessagesBySeq(older, this.chat.state.messages));
    } finally {
      this.chat.publish({ loadingOlder: false });
    }
  };

  /** The service has taken a message of mine. */
  appendSentMessage({ id, kind, content }: OutgoingMessage, { msg_id, seq, created_at }: ImSendAck): void {
    const { convId: conv_id, myUid, myAvatar, outgoing } = this.chat.state;
    const from_uid = ImService.client?.sessionUid ?? myUid;
    const sender = new ImPeer({ avatar: myAvatar });
    const sent = new ImMessage({ msg_id, conv_id, seq, from_uid, kind, content, created_at, sender });
    this.receive(
      sent,
      outgoing.filter((one) => one.id !== id),
    );
  }

  /** A message that arrives by itself, at once or when the link is back, or one of mine that the service has taken. */
  receive(message: ImMessage, outgoing?: readonly OutgoingMessage[]): void {
    const { messages, oldestSeq } = this.chat.state;
    const newest = messages.at(-1)?.seq ?? message.seq;
    // Between an older one and what is here others may be missing: scrolling back brings them all.
    const isOlder = message.seq < (oldestSeq ?? 0);
    this.take(isOlder ? messages : mergeMessagesBySeq(messages, [message]), outgoing);
    // Nobody tells what this person has said on another phone: only the numbers show that something is missing.
    if (message.seq > newest + 1) void this.chat.load();
  }

  /** The conversation was deleted: what was said in it must not come back. */
  forget(): void {
    this.latest.forget();
    this.begin('older');
    const outgoing = this.chat.state.outgoing.filter(({ failed }) => !failed);
    this.chat.publish({
      convId: '',
      messages: [],
      outgoing,
      highestSeq: 0,
      peerReadSeq: 0,
      oldestSeq: null,
      hasMore: true,
    });
  }

  private take(messages: readonly ImMessage[], outgoing?: readonly OutgoingMessage[]): void {
    this.chat.updateState((state) => state.withMessages(messages, outgoing));
  }
}
