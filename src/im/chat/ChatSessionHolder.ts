import { isEmployerUser, loadStoredLoginUser } from '../../net/index.ts';
import { userIdOf } from '../../records/imAccounts.ts';
import { ImSyncedEvent } from '../../state/events.ts';
import { EventBus, family, keptHolder, PageStatus, type Ref, StateHolder } from '../../state/index.ts';
import { CandidateChatApi } from '../../subjects/chats/CandidateChatApi.ts';
import { EmployerChatApi } from '../../subjects/chats/EmployerChatApi.ts';
import { jobNamedBy } from '../cards/CustomMessage.ts';
import { type ConversationListState, conversationListProvider } from '../conversations/ConversationListHolder.ts';
import { isFullPage, oldestConversationCursor } from '../conversations/conversationList.ts';
import { ImMessageEvent, ImNotifyEvent } from '../events.ts';
import { ImService } from '../ImService.ts';
import { imSettingsApiForStoredRole } from '../phrases/ImSettingsApi.ts';
import { type ImConversation, type ImMessage, type ImNotice, ImRole, imUidForRole } from '../records.ts';
import { ChatSessionState } from './ChatSessionState.ts';
import { MessageHistory } from './MessageHistory.ts';
import { Outbox } from './Outbox.ts';
import { unsentTo } from './unsent.ts';

/** One chat. It goes on following the chat when its page is closed, so that it opens at once again. */
export class ChatSessionHolder extends StateHolder<ChatSessionState> {
  readonly history = new MessageHistory(this, (kind) => this.begin(kind));
  readonly outbox = new Outbox(this);

  private shieldId: string | null = null;
  /** Whether the chat is in front of somebody's eyes: then what arrives counts as read. */
  private isSeen = () => false;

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
    ref.onDispose(EventBus.on(ImSyncedEvent, () => this.isSeen() && this.open()));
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
    this.isSeen = isSeen;
    return () => {
      if (this.isSeen === isSeen) this.isSeen = () => false;
    };
  };

  /** Loads what is missing, and asks for what may have changed since the chat was last open. */
  open = async (): Promise<void> => {
    void this.loadShields();
    void this.loadCommonPhrases();
    await this.catchUp();
  };

  /** Also after a failure: what was asked for may be done, and only the answer lost. */
  catchUp = async (): Promise<void> => {
    void this.loadChatDetail();
    await (this.state.convId === '' ? this.locateConversation() : this.refreshIfActive());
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
    if (myUid !== '') this.change({ myUid });
    console.log(`[IM] conversation myUid: src=${source} value=${myUid} peer=${this.peerUid}`);
  }

  locateConversation = async (): Promise<void> => {
    const current = this.begin('conversation');
    if (this.state.messages.length === 0) this.change({ pageStatus: PageStatus.busyState });
    try {
      const conversation = await this.findConversation();
      if (!current()) return;
      if (conversation) this.applyConversation(conversation);
      if (this.state.convId === '') return this.change({ pageStatus: PageStatus.dataFetchState });
    } catch {
      if (current()) this.change({ pageStatus: PageStatus.errorState });
      return;
    }
    await this.refreshIfActive();
  };

  private isThis = ({ peer_uid }: ImConversation): boolean => peer_uid === this.peerUid;

  private async findConversation(): Promise<ImConversation | undefined> {
    const known = this.ref.read(conversationListProvider).conversations.find(this.isThis);
    if (known) return known;
    const client = ImService.requireClient();
    let page = await client.fetchConversations();
    for (;;) {
      const found = page.find(this.isThis);
      const cursor = isFullPage(page) && oldestConversationCursor(page);
      if (found || !cursor) return found;
      page = await client.fetchConversations(cursor);
    }
  }

  applyConversation = ({ conv_id, peer, max_seq, peer_read_seq }: ImConversation): void => {
    const { peerName, peerAvatar, highestSeq, peerReadSeq } = this.state;
    this.change({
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

  markRead = (): void => {
    const { convId, highestSeq } = this.state;
    if (!this.alive || convId === '' || highestSeq <= 0) return;
    ImService.client?.reportRead(convId, highestSeq);
    ImService.scheduleUnreadRecount();
  };

  refreshIfActive = async (): Promise<void> => {
    if (!this.alive || this.state.convId === '') return;
    await this.history.loadLatestMessages();
    if (this.isSeen()) this.markRead();
  };

  onIncomingMessage = (message: ImMessage, isPageActive: boolean): void => {
    const { convId } = this.state;
    if (message.conv_id !== convId) {
      if (convId !== '' || message.from_uid !== this.peerUid) return;
      this.change({ convId: message.conv_id });
    }
    this.history.receive(message);
    this.followJob(message);
    if (isPageActive) this.markRead();
  };

  /** Somebody has changed what the chat is about: whatever is done from now on is for the new job. */
  private followJob(message: ImMessage): void {
    const job = jobNamedBy(message);
    if (!job || this.state.messages.findLast(jobNamedBy) !== message) return;
    if (job.job_id !== this.state.jobId) this.change({ jobCard: job, jobKnown: true });
    void this.loadChatDetail();
  }

  applyNotice = ({ type, conv_id, peer_read_seq, msg_id, state }: ImNotice): void => {
    if (conv_id !== '' && conv_id !== this.state.convId) return;
    if (type === 'read' && peer_read_seq > this.state.peerReadSeq) this.change({ peerReadSeq: peer_read_seq });
    else if (type === 'recall') this.history.markRecalled(msg_id);
    else if (type === 'state' && state) this.history.changeMessage(msg_id, { state });
  };

  loadShields = async (): Promise<void> => {
    const current = this.begin('shield');
    try {
      const entry = await this.findShield();
      if (!current()) return;
      this.shieldId = entry?.id ?? null;
      this.change({ blocked: entry !== undefined });
    } catch {}
  };

  private async findShield() {
    return (await ImService.requireClient().fetchShields()).find(({ peer_uid }) => peer_uid === this.peerUid);
  }

  blockPeer = async (): Promise<void> => {
    await ImService.requireClient().addShield(this.peerUid);
    this.settleShield(true);
  };

  unblockPeer = async (): Promise<void> => {
    const id = this.shieldId ?? (await this.findShield())?.id;
    if (id) await ImService.requireClient().removeShield(id);
    this.settleShield(false);
  };

  private settleShield(blocked: boolean): void {
    // A list that was asked for before would bring the old answer back.
    this.begin('shield');
    this.shieldId = null;
    this.change({ blocked });
  }

  loadCommonPhrases = async (): Promise<void> => {
    const current = this.begin('phrases');
    try {
      const { data } = await imSettingsApiForStoredRole().getSettings();
      if (current()) this.change({ phrases: data?.phrase_list ?? [] });
    } catch {}
  };

  loadChatDetail = (): Promise<void> => this.fetchChatDetail().catch(() => {});

  /** Fails when the service can't say what the chat is about. */
  fetchChatDetail = async (): Promise<void> => {
    const peer = this.peerUserNumber();
    if (peer <= 0) return;
    const current = this.begin('detail');
    const isEmployer = isEmployerUser();
    const { data } = await (isEmployer ? EmployerChatApi : CandidateChatApi).getChatDetail(peer);
    if (!current()) return;
    const avatar = isEmployer ? '' : data?.resume?.avatar;
    this.change({ jobKnown: true, jobCard: data?.job ?? this.state.jobCard, ...(avatar && { myAvatar: avatar }) });
    if (isEmployer && this.state.myAvatar === '') await this.loadMyAvatar(data?.job?.hr_avatar ?? '');
  };

  loadMyAvatar = async (fallback: string): Promise<void> => {
    const { myUid } = this.state;
    const [me] =
      myUid === ''
        ? []
        : await ImService.requireClient()
            .fetchUsers([myUid])
            .catch(() => []);
    if (this.state.myAvatar === '') this.change({ myAvatar: me?.avatar || fallback });
  };

  change(changes: Partial<ChatSessionState>): void {
    this.updateState((state) => state.with(changes));
  }
}

/** The chat with one peer, by the messaging account. */
export const chatSessionProvider = family((peerUid: string) =>
  keptHolder((ref) => new ChatSessionHolder(ref, peerUid)),
);
