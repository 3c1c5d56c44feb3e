import { PageStatus, type StateHolder } from '../../state/index.ts';
import { Answers } from '../answers.ts';
import { ImService } from '../ImService.ts';
import { ImMessage, ImMessageState, ImPeer, type ImSendAck } from '../records.ts';
import { type ChatSessionState, mergeMessagesBySeq, type OutgoingMessage } from './ChatSessionState.ts';

const PAGE = 15;
const RECALLED = 2;

/** What was said in a chat, from the newest message back to where somebody has read. Nothing is missing in between. */
export class MessageHistory {
  private readonly latest = new Answers();

  constructor(
    private readonly chat: StateHolder<ChatSessionState>,
    /** Numbers the loads of one kind, as the holder does it. */
    private readonly begin: (kind: string) => () => boolean,
  ) {}

  loadLatestMessages = async (): Promise<void> => {
    const { convId } = this.chat.state;
    if (convId === '') return;
    const counts = this.latest.ask();
    if (this.chat.state.messages.length === 0) this.change({ pageStatus: PageStatus.busyState });
    try {
      const latest = await ImService.requireClient().fetchMessages(convId, PAGE);
      if (!counts()) return;
      const start = latest[0]?.seq ?? 0;
      const known = this.chat.state.messages;
      // After a long absence there is a gap below the newest page; scrolling back fills it from there.
      const joins = latest.length < PAGE || known.some(({ seq }) => seq === start || seq === start - 1);
      // An older page that is on its way belongs to what goes now.
      if (!joins) this.begin('older');
      this.take(mergeMessagesBySeq(joins ? known : known.filter(({ seq }) => seq > start), latest));
      this.change({ pageStatus: PageStatus.dataFetchState });
    } catch {
      if (convId === this.chat.state.convId) this.change({ pageStatus: PageStatus.errorState });
    }
  };

  /** Fails when they could not be loaded. */
  loadOlderMessages = async (): Promise<void> => {
    const { convId, oldestSeq, loadingOlder, hasMore } = this.chat.state;
    if (loadingOlder || !hasMore || oldestSeq === null || oldestSeq <= 1) return;
    const current = this.begin('older');
    this.change({ loadingOlder: true });
    try {
      const older = await ImService.requireClient().fetchMessages(convId, PAGE, { beforeSeq: oldestSeq });
      if (!current()) return;
      if (older.length === 0) this.change({ hasMore: false });
      else this.take(mergeMessagesBySeq(older, this.chat.state.messages));
    } finally {
      this.change({ loadingOlder: false });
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
    if (message.seq > newest + 1) void this.loadLatestMessages();
  }

  markRecalled = (msgId: string): void => this.changeMessage(msgId, { content: {}, status: RECALLED, state: null });

  /** What became of a card's request: 1 agreed, 2 declined. */
  setMessageState = (msgId: string, status: number): void =>
    this.changeMessage(msgId, { state: new ImMessageState({ status }) });

  changeMessage(msgId: string, changes: Partial<ImMessage>): void {
    if (msgId === '') return;
    const { messages } = this.chat.state;
    this.change({ messages: messages.map((one) => (one.msg_id === msgId ? one.with(changes) : one)) });
  }

  /** The conversation was deleted: what was said in it must not come back. */
  forget(): void {
    this.latest.forget();
    this.begin('older');
    const outgoing = this.chat.state.outgoing.filter(({ failed }) => !failed);
    this.change({ convId: '', messages: [], outgoing, highestSeq: 0, peerReadSeq: 0, oldestSeq: null, hasMore: true });
  }

  private take(messages: readonly ImMessage[], outgoing?: readonly OutgoingMessage[]): void {
    this.chat.updateState((state) => state.withMessages(messages, outgoing));
  }

  private change(changes: Partial<ChatSessionState>): void {
    this.chat.updateState((state) => state.with(changes));
  }
}
