import { isSystemConversation } from './conversations/conversationList.ts';
import type { ImApi } from './ImApi.ts';
import type { ImMessage } from './records.ts';

const PAGE_SIZE = 50;
/** Phones' clocks are seldom exact; asking for a little more than was missed costs nothing. */
const CLOCK_TOLERANCE = 60_000;

/** Hands on every message once and in order, also those that were sent while the link was down. */
export class ImInbox {
  /** Up to which seq everything of a conversation has arrived. */
  private readonly complete = new Map<string, number>();
  private readonly delivered = new Set<string>();
  /** The link was down since the last sync: older messages may still be missing. */
  private hasGap = false;
  /** Messages beyond a gap wait until the sync has filled it. */
  private waiting: ImMessage[] = [];
  private lastSyncTime = '';
  private syncing = false;
  /** Numbers the syncs; one that a lost link has overtaken settles nothing. */
  private turn = 0;

  constructor(
    private readonly api: Pick<ImApi, 'fetchConversations' | 'fetchMessages'>,
    private readonly deliver: (message: ImMessage) => void,
  ) {}

  receive(message: ImMessage): void {
    if (this.hasGap && this.syncing && message.seq > this.expected(message.conv_id)) this.waiting.push(message);
    else this.handOn(message);
  }

  /** A seq that arrived or was sent. Beyond a gap it says nothing about what came before it. */
  noteSeq(convId: string, seq: number): void {
    if (!this.hasGap || seq === this.expected(convId)) this.raise(convId, seq);
  }

  /** What was said up to here needs no telling; all that comes later is news. Only the first word counts. */
  noteHistory(convId: string, seq: number): void {
    if (!this.complete.has(convId)) this.complete.set(convId, seq);
  }

  forget(convId: string): void {
    this.complete.delete(convId);
  }

  linkLost(): void {
    this.turn++;
    this.hasGap = true;
  }

  get needsSync(): boolean {
    return !this.syncing && (this.hasGap || this.lastSyncTime === '');
  }

  /** Fetches what was missed. False when that failed or the link was lost again; then the next sync does it. */
  async sync(): Promise<boolean> {
    const turn = ++this.turn;
    this.syncing = true;
    const startedAt = formatSyncTime(Date.now() - CLOCK_TOLERANCE);
    let succeeded = true;
    try {
      await this.syncMissedMessages();
    } catch (error) {
      succeeded = false;
      console.log(`IM sync failed: ${error}`);
    }
    if (turn !== this.turn) return false;
    this.syncing = false;
    if (succeeded) {
      this.hasGap = false;
      this.lastSyncTime = startedAt;
    }
    for (const message of this.waiting.splice(0)) this.handOn(message);
    return succeeded;
  }

  private async syncMissedMessages(): Promise<void> {
    const since = this.lastSyncTime;
    const changed = await this.api.fetchConversations(...(since === '' ? [] : [{ updatedAfter: since }]));
    for (const { conv_id, max_seq, last_read_seq } of changed.filter((one) => !isSystemConversation(one))) {
      // Of a chat that nobody has looked at here, only what is new since the last sync matters.
      this.noteHistory(conv_id, since === '' ? max_seq : last_read_seq);
      await this.fetchMissed(conv_id, max_seq);
      this.raise(conv_id, max_seq);
    }
  }

  private async fetchMissed(convId: string, maxSeq: number): Promise<void> {
    for (let known = this.expected(convId) - 1; known < maxSeq; ) {
      const missed = await this.api.fetchMessages(convId, PAGE_SIZE, { afterSeq: known });
      for (const message of missed) this.handOn(message);
      const last = Math.max(known, ...missed.map(({ seq }) => seq));
      if (last === known) return;
      this.raise(convId, (known = last));
    }
  }

  private handOn(message: ImMessage): void {
    if (message.msg_id !== '' && this.delivered.has(message.msg_id)) return;
    this.delivered.add(message.msg_id);
    this.noteSeq(message.conv_id, message.seq);
    this.deliver(message);
  }

  private expected(convId: string): number {
    return (this.complete.get(convId) ?? 0) + 1;
  }

  private raise(convId: string, seq: number): void {
    if (convId !== '' && seq >= this.expected(convId)) this.complete.set(convId, seq);
  }
}

/** The form in which the service wants to be told a time: UTC, to the second. */
const formatSyncTime = (milliseconds: number): string =>
  new Date(milliseconds).toISOString().slice(0, 19).replace('T', ' ');
