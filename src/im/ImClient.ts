import type { JsonMap } from '../records/index.ts';
import { Broadcast } from './Broadcast.ts';
import { ImApi, type MessageToSend, need } from './ImApi.ts';
import { ImFailure, isLoginRefused } from './ImFailure.ts';
import { ImInbox } from './ImInbox.ts';
import { ImRequests } from './ImRequests.ts';
import { type Frame, ImSocket } from './ImSocket.ts';
import { type ImConversation, ImMessage, ImNotice, type ImRole, ImSendAck } from './records.ts';

const SYNC_AGAIN = 2_000;

/** The live messaging of one role: sends with acknowledgement, over REST when the socket can't, and misses nothing. */
export class ImClient extends ImApi {
  readonly messages = new Broadcast<ImMessage>();
  readonly notices = new Broadcast<ImNotice>();
  readonly kicks = new Broadcast<void>();
  readonly syncs = new Broadcast<void>();
  /** Who the service says that we are. */
  sessionUid: string | null = null;

  /** What the first sync has asked for, until their list begins with the same answer. */
  newest: Promise<ImConversation[]> | null = null;

  private readonly inbox = new ImInbox(this, (message) => this.messages.add(message));
  private readonly requests = new ImRequests((frame) => this.socket.trySend(frame));
  private readonly socket: ImSocket;
  private lastPost: Promise<unknown> = Promise.resolve();
  /** Ends when the newest message may go out. */
  private turn: Promise<unknown> = Promise.resolve();

  constructor(role: ImRole, token: () => Promise<string | null>) {
    super(role, token);
    this.socket = new ImSocket({
      role,
      token,
      onFrame: (frame) => this.dispatchFrame(frame),
      onConnected: () => void this.syncAfterConnect(),
      onDisconnected: () => {
        this.inbox.linkLost();
        this.requests.sendAllBack();
      },
      onHeartbeat: () => this.syncIfNeeded(),
    });
  }

  get isConnected(): boolean {
    return this.socket.isConnected;
  }

  async connect(): Promise<this> {
    await this.socket.connect();
    return this;
  }

  override fetchConversations(...from: Parameters<ImApi['fetchConversations']>): Promise<ImConversation[]> {
    const asked = super.fetchConversations(...from);
    if (from.length === 0) {
      this.newest = asked;
      asked.catch(() => {
        this.newest = null;
      });
    }
    return asked;
  }

  /** Whoever has loaded the newest messages misses none of those that follow, even if the link opens later. */
  override async fetchMessages(...[convId, limit, from]: Parameters<ImApi['fetchMessages']>): Promise<ImMessage[]> {
    const messages = await super.fetchMessages(convId, limit, from);
    if (!from) this.inbox.noteHistory(convId, messages.at(-1)?.seq ?? 0);
    return messages;
  }

  /** A message that is sent again under the same id stays one message. */
  async sendMessage(
    content: object,
    kind: number,
    toUid: string,
    client_msg_id = newClientMessageId(),
  ): Promise<ImSendAck> {
    need(toUid, 'toUid');
    // Messages that are still on their way over REST must not be overtaken by the next one.
    this.turn = this.turn.then(async () => {
      for (let post: unknown; post !== this.lastPost; await post) post = this.lastPost;
    });
    await this.turn;
    return this.sendWithAck({
      client_msg_id,
      to_uid: toUid,
      kind,
      content: JSON.stringify(content),
    });
  }

  /** The service knows a repeated message by its `client_msg_id`, so that asking again is safe. */
  private async sendWithAck(message: MessageToSend): Promise<ImSendAck> {
    const askedAt = Date.now();
    const answer = await this.requests.ask('msg.send', message, 2);
    if (answer) return ImSendAck.fromJson(answer);
    const sent = this.sendViaHttp(message);
    // On a slow network the link's answer comes while this one is on its way.
    void this.lastPost.then(() => this.socket.renewIfSilentSince(askedAt));
    return sent;
  }

  /** One after the other: requests on their way together may arrive in any order. */
  private sendViaHttp(message: MessageToSend): Promise<ImSendAck> {
    const sent = this.lastPost.then(() => this.postMessage(message));
    this.lastPost = sent.catch(() => {});
    return sent;
  }

  async recall(msgId: string): Promise<ImNotice> {
    const answer = await this.requests.ask('recall.send', { msg_id: msgId });
    if (answer) return recallNotice(answer);
    await this.postRecall(msgId);
    return recallNotice({ msg_id: msgId });
  }

  /** Nobody waits for it; the next report makes up for a lost one. */
  reportRead(convId: string, seq: number): void {
    if (convId === '' || seq <= 0) return;
    if (!this.socket.trySend({ type: 'read.report', d: { conv_id: convId, seq } })) {
      this.postRead(convId, seq).catch(() => {});
    }
  }

  override async deleteConversation(convId: string): Promise<void> {
    await super.deleteConversation(convId);
    this.inbox.forget(convId);
  }

  dispose(): void {
    this.socket.close();
    this.requests.failAllPending(new ImFailure(5000, 'SDK closed'));
    for (const stream of [this.messages, this.notices, this.kicks, this.syncs]) stream.close();
  }

  /** One that fails is tried again soon, since somebody may wait for what was missed; later at each heartbeat. */
  private async syncAfterConnect(triesAgain = true): Promise<void> {
    if (await this.inbox.sync()) this.syncs.add();
    else if (triesAgain) setTimeout(() => this.syncIfNeeded(), SYNC_AGAIN);
  }

  private syncIfNeeded(): void {
    if (this.isConnected && this.inbox.needsSync) void this.syncAfterConnect(false);
  }

  private dispatchFrame({ type, s, d }: Frame): void {
    const { conv_id, msg_id } = d;
    switch (type) {
      case 'hello.ack':
        this.sessionUid = typeof d.uid === 'string' ? d.uid : null;
        break;
      case 'msg.ack': {
        const request = this.requests.take(s);
        if (!request) break;
        request.complete(d);
        const sent = ImMessage.fromJson(d);
        this.inbox.noteSeq(sent.conv_id, sent.seq);
        break;
      }
      case 'msg.notify':
        this.inbox.receive(ImMessage.fromJson(d));
        break;
      case 'read.notify':
        this.notices.add(ImNotice.fromJson({ type: 'read', conv_id, peer_read_seq: d.peer_read_seq }));
        break;
      case 'msg.state':
        this.notices.add(ImNotice.fromJson({ type: 'state', conv_id, msg_id, state: d.state }));
        break;
      case 'recall.notify': {
        const request = this.requests.take(s);
        if (request) request.complete(d);
        else this.notices.add(recallNotice(d));
        break;
      }
      case 'kick':
        this.socket.stayClosed();
        this.kicks.add();
        break;
      case 'err':
        this.handleErrorFrame(ImFailure.from(d, 'IM error'), s);
    }
  }

  private handleErrorFrame(failure: ImFailure, s?: number): void {
    const request = this.requests.take(s);
    if (request) request.fail(failure);
    else if (isLoginRefused(failure) && !this.isConnected) this.socket.refuse(failure);
    else console.log(`IM uncorrelated err frame: ${failure}`);
  }
}

const recallNotice = ({ conv_id, msg_id }: JsonMap): ImNotice => ImNotice.fromJson({ type: 'recall', conv_id, msg_id });

/** A random UUID; the engine's own maker is missing on pages without https. */
export function newClientMessageId(): string {
  const bytes = crypto.getRandomValues(new Uint8Array(16));
  bytes[6] = (bytes[6]! & 0x0f) | 0x40;
  bytes[8] = (bytes[8]! & 0x3f) | 0x80;
  const digits = [...bytes].map((byte) => byte.toString(16).padStart(2, '0')).join('');
  return digits.replace(/^(.{8})(.{4})(.{4})(.{4})(.{12})$/, '$1-$2-$3-$4-$5');
}
