import { isEmployerUser, LoadedHolder, loadStoredLoginUser } from '../../net/index.ts';
import { userIdOf } from '../../records/imAccounts.ts';
import { ImSyncedEvent } from '../../state/events.ts';
import { EventBus, family, keptHolder, type Ref } from '../../state/index.ts';
import { CandidateChatApi } from '../../subjects/chats/CandidateChatApi.ts';
import { EmployerChatApi } from '../../subjects/chats/EmployerChatApi.ts';
import { jobNamedBy } from '../cards/CustomMessage.ts';
import { type ConversationListState, conversationListProvider } from '../conversations/ConversationListHolder.ts';
import { isFullPage, oldestConversationCursor } from '../conversations/conversationList.ts';
import { ImMessageEvent, ImNotifyEvent } from '../events.ts';
import { ImService } from '../ImService.ts';
import {
  type ImConversation,
  type ImMessage,
  type ImNotice,
  ImRole,
  imUidForRole,
  type ShieldedPeer,
} from '../records.ts';
import { ChatSessionState } from './ChatSessionState.ts';
import { MessageHistory } from './MessageHistory.ts';
import { Outbox } from './Outbox.ts';
import { unsentTo } from './unsent.ts';

/** One chat. It goes on following the chat when its page is closed, so that it opens at once again. */
export class ChatSessionHolder extends LoadedHolder<ChatSessionState> {
  protected override readonly statusField = 'pageStatus';
  readonly history = new MessageHistory(this, (kind) => this.begin(kind));
  readonly outbox = new Outbox(this);

  /** Whether the chat is in front of somebody's eyes, for each page that shows it: then what arrives counts as read. */
  private readonly pages = new Set<() => boolean>();

  constructor(
    ref: Ref,
    readonly peerUid: string,
  ) {
    const unsent = unsentTo(peerUid);
    super(ref, new ChatSessionState({ peerUid, outgoing: unsent.read() }));
    let { outgoing } = this.state;
    this.listen((state) => {
      if (state.outgoing !== outgoing) unsent.write((outgoing = state.outgoing));
    });
    ref.onDispose(EventBus.on(ImMessageEvent, ({ message }) => this.onIncomingMessage(message, this.isSeen())));
    ref.onDispose(EventBus.on(ImNotifyEvent, ({ notice }) => this.applyNotice(notice)));
    // Nobody tells again what was taken back, answered or read while the link was down, and a load may have failed.
    ref.onDispose(EventBus.on(ImSyncedEvent, () => this.isSeen() && this.refreshIfActive()));
    ref.listen<ConversationListState, ImConversation | undefined>(
      conversationListProvider,
      (conversation) => (conversation ? this.applyConversation(conversation) : this.history.forget()),
      ({ conversations }) => conversations.find(this.isThis),
    );
    this.resolveMyUserId();
  }

  /** The digits of the peer's messaging account. */
  peerUserNumber = (): number => userIdOf(this.peerUid);

  /** Called by the page that shows the chat; the returned function ends it. */
  showOn = (isSeen: () => boolean): (() => void) => {
    this.pages.add(isSeen);
    return () => this.pages.delete(isSeen);
  };

  private isSeen = (): boolean => [...this.pages].some((isSeen) => isSeen());

  refreshIfActive = this.load;

  /** What the chat is about, whether I want to hear from the peer, and what was last said. */
  protected async fetch() {
    const shielded = this.loadShields().catch(() => null);
    const [detail, shields] = await Promise.all([this.loadChatDetail(), shielded, this.fetchMessages()]);
    return { ...detail, ...(shields && { blocked: shields.length > 0 }) };
  }

  fetchMessages = async (): Promise<void> => {
    const { convId, peerName } = this.state;
    if (convId === '' || peerName === '') await this.locateConversation();
    // What stands there is read also when nothing newer can be had.
    await this.history.loadLatestMessages().finally(() => this.isSeen() && this.markRead());
  };

  private async loadChatDetail(): Promise<Partial<ChatSessionState>> {
    const peer = this.peerUserNumber();
    if (peer <= 0) return { jobKnown: false };
    const isEmployer = isEmployerUser();
    const { data } = await (isEmployer ? EmployerChatApi : CandidateChatApi).getChatDetail(peer);
    if (isEmployer) void this.loadMyAvatar(data?.job?.hr_avatar ?? '');
    const avatar = isEmployer ? '' : data?.resume?.avatar;
    return { jobKnown: true, jobCard: data?.job ?? this.state.jobCard, ...(avatar && { myAvatar: avatar }) };
  }

  loadMyAvatar = async (fallback: string): Promise<void> => {
    const { myUid, myAvatar } = this.state;
    if (myAvatar !== '') return;
    const [me] = await ImService.requireClient()
      .fetchUsers([myUid])
      .catch(() => []);
    if (this.state.myAvatar === '') this.publish({ myAvatar: me?.avatar || fallback });
  };

  /** Nobody waits for the live link to see which messages are theirs. */
  private resolveMyUserId(): void {
    let myUid = ImService.client?.sessionUid ?? '';
    let source = 'hello.ack';
    const userId = loadStoredLoginUser()?.id ?? 0;
    if (myUid === '' && userId >= 1) {
      myUid = imUidForRole(isEmployerUser() ? ImRole.employer : ImRole.candidate, userId);
      source = 'local-derive';
    }
    if (myUid !== '') this.publish({ myUid });
    console.log(`[IM] conversation myUid: src=${source} value=${myUid} peer=${this.peerUid}`);
  }

  private isThis = ({ peer_uid }: ImConversation | ShieldedPeer): boolean => peer_uid === this.peerUid;

  private async locateConversation(): Promise<void> {
    const conversation = await this.findConversation();
    if (conversation) this.applyConversation(conversation);
  }

  private async findConversation(): Promise<ImConversation | undefined> {
    const list = conversationListProvider.holder;
    await list.open();
    const known = list.state.conversations.find(this.isThis);
    if (known) return known;
    let page = await ImService.fetchConversations();
    for (;;) {
      const found = page.find(this.isThis);
      const cursor = isFullPage(page) && oldestConversationCursor(page);
      if (found || !cursor) return found;
      page = await ImService.requireClient().fetchConversations(cursor);
    }
  }

  applyConversation = ({ conv_id, peer, max_seq, peer_read_seq }: ImConversation): void => {
    const { peerName, peerAvatar, highestSeq, peerReadSeq } = this.state;
    this.publish({
      convId: conv_id,
      peerName: peer.name || peerName,
      peerAvatar: peer.avatar || peerAvatar,
      highestSeq: Math.max(highestSeq, max_seq),
      peerReadSeq: Math.max(peerReadSeq, peer_read_seq),
    });
  };

  clearHistory = async (): Promise<void> => {
    await conversationListProvider.holder.deleteConversation({ conv_id: this.state.convId });
    this.history.forget();
  };

  /** Up to the newest message that is in sight: one that could not be loaded stays unread. */
  markRead = (): void => {
    const { convId, messages } = this.state;
    if (this.alive) conversationListProvider.holder.markRead(convId, messages.at(-1)?.seq ?? 0);
  };

  onIncomingMessage = (message: ImMessage, isPageActive: boolean): void => {
    const { convId } = this.state;
    if (message.conv_id !== convId) {
      if (convId !== '' || message.from_uid !== this.peerUid) return;
      this.publish({ convId: message.conv_id });
    }
    this.history.receive(message);
    this.followJob(message);
    if (isPageActive) this.markRead();
  };

  /** Somebody has changed what the chat is about: whatever is done from now on is for the new job. */
  private followJob(message: ImMessage): void {
    const job = jobNamedBy(message);
    if (!job || this.state.messages.findLast(jobNamedBy) !== message) return;
    if (job.job_id !== this.state.jobId) this.publish({ jobCard: job, jobKnown: true });
    void this.load();
  }

  applyNotice = ({ type, conv_id, peer_read_seq, msg_id, state }: ImNotice): void => {
    if (conv_id !== '' && conv_id !== this.state.convId) return;
    if (type === 'read' && peer_read_seq > this.state.peerReadSeq) this.publish({ peerReadSeq: peer_read_seq });
    else if (type === 'recall') this.updateState((chat) => chat.markRecalled(msg_id));
    else if (type === 'state' && state) this.updateState((chat) => chat.withMessage(msg_id, { state }));
  };

  /** Those against this peer: one, or none. */
  private loadShields = async (): Promise<ShieldedPeer[]> =>
    (await ImService.requireClient().fetchShields()).filter(this.isThis);

  blockPeer = (): Promise<void> => this.block(true, () => ImService.requireClient().addShield(this.peerUid));

  unblockPeer = (): Promise<void> =>
    this.block(false, async () => {
      for (const { id } of await this.loadShields()) await ImService.requireClient().removeShield(id);
    });

  private async block(blocked: boolean, send: () => Promise<void>): Promise<void> {
    await this.changeState(send, (state) => state.with({ blocked }));
  }

  // What is asked for in this chat, and what is on its way to it, changes it too.
  override changeState<R>(
    send: () => Promise<R>,
    made: (state: ChatSessionState, answered?: R) => ChatSessionState,
  ): Promise<R | undefined> {
    return super.changeState(send, made);
  }
  override publish(changes: Partial<ChatSessionState>): void {
    super.publish(changes);
  }
}

/** The chat with one peer, by the messaging account. */
export const chatSessionProvider = family((peerUid: string) =>
  keptHolder((ref) => new ChatSessionHolder(ref, peerUid)),
);
