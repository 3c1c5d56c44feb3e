import { isEmployerUser, loadStoredLoginUser } from '../../net/index.ts';
import { userIdOf } from '../../records/imAccounts.ts';
import { deepEqual } from '../../records/index.ts';
import { EventBus, PageStatus, type Ref, StateHolder } from '../../state/index.ts';
import { CandidateChatApi } from '../../subjects/chats/CandidateChatApi.ts';
import { EmployerChatApi } from '../../subjects/chats/EmployerChatApi.ts';
import { type ConversationListState, conversationListProvider } from '../conversations/ConversationListHolder.ts';
import { isFullPage, oldestConversationCursor } from '../conversations/conversationList.ts';
import { ImMessageEvent, ImNotifyEvent } from '../events.ts';
import { ImService } from '../ImService.ts';
import { imSettingsApiForStoredRole } from '../phrases/ImSettingsApi.ts';
import {
  type ImConversation,
  type ImMessage,
  ImMessageState,
  type ImNotice,
  ImRole,
  imUidForRole,
} from '../records.ts';
import { ChatSessionState, mergeMessagesBySeq } from './ChatSessionState.ts';

const PAGE = 15;
const RECALLED = 2;

/** What is known of one chat. It goes on following the chat when its page is closed, so that it opens at once again. */
export class ChatSession extends StateHolder<ChatSessionState> {
  private resolved = false;
  private shieldId: string | null = null;
  /** Whether the chat is in front of somebody's eyes: then what arrives counts as read. */
  private isSeen = () => false;

  constructor(
    ref: Ref,
    readonly peerUid: string,
  ) {
    super(ref, new ChatSessionState({ peerUid }));
    ref.onDispose(EventBus.on(ImMessageEvent, ({ message }) => this.onIncomingMessage(message, this.isSeen())));
    ref.onDispose(EventBus.on(ImNotifyEvent, ({ notice }) => this.applyNotice(notice)));
    ref.listen<ConversationListState, ImConversation | undefined>(
      conversationListProvider,
      (conversation) => (conversation ? this.applyConversation(conversation) : this.forget()),
      ({ conversations }) => conversations.find(this.isThis),
    );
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
    if (!this.resolved) return this.resolveMyUserId();
    void this.loadShields();
    void this.loadCommonPhrases();
    void this.loadChatDetail();
    await (this.state.convId === '' ? this.locateConversation() : this.refreshIfActive());
  };

  resolveMyUserId = async (): Promise<void> => {
    if (this.resolved) return;
    this.resolved = true;
    // The messages come over REST: nobody waits for the live link to see them.
    let myUid = ImService.openClient()?.sessionUid ?? '';
    let source = 'hello.ack';
    const userId = loadStoredLoginUser()?.id ?? 0;
    if (myUid === '' && userId >= 1) {
      myUid = imUidForRole(isEmployerUser() ? ImRole.employer : ImRole.candidate, userId);
      source = 'local-derive';
    }
    if (myUid !== '') this.change({ myUid });
    console.log(`[IM] conversation myUid: src=${source} value=${myUid} peer=${this.peerUid}`);
    void this.loadCommonPhrases();
    void this.loadShields();
    void this.loadChatDetail();
    await this.locateConversation();
  };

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

  /** False when the conversation is still there. */
  clearHistory = async (): Promise<boolean> => {
    try {
      await ImService.requireClient().deleteConversation(this.state.convId);
    } catch {
      return false;
    }
    this.forget();
    ImService.scheduleUnreadRecount();
    return true;
  };

  /** The conversation was deleted: what was said in it must not come back. */
  private forget(): void {
    this.begin('latest');
    this.begin('older');
    this.change({ convId: '', messages: [], highestSeq: 0, peerReadSeq: 0, oldestSeq: null, hasMore: true });
  }

  loadLatestMessages = async (): Promise<void> => {
    const { convId } = this.state;
    const client = ImService.openClient();
    if (!client || convId === '') return;
    const current = this.begin('latest');
    if (this.state.messages.length === 0) this.change({ pageStatus: PageStatus.busyState });
    try {
      const latest = await client.fetchMessages(convId, PAGE);
      if (!current()) return;
      const start = latest[0]?.seq ?? 0;
      const known = this.state.messages;
      // After a long absence there is a gap below the newest page; scrolling back fills it from there.
      const joins = latest.length < PAGE || known.some(({ seq }) => seq === start || seq === start - 1);
      this.takeMessages(mergeMessagesBySeq(joins ? known : known.filter(({ seq }) => seq > start), latest));
      this.change({ pageStatus: PageStatus.dataFetchState });
    } catch {
      if (current()) this.change({ pageStatus: PageStatus.errorState });
    }
  };

  /** False when the older messages could not be loaded. */
  loadOlderMessages = async (): Promise<boolean> => {
    const { convId, oldestSeq, loadingOlder, hasMore } = this.state;
    const client = ImService.openClient();
    if (!client || loadingOlder || !hasMore || oldestSeq === null || oldestSeq <= 1) return true;
    const current = this.begin('older');
    this.change({ loadingOlder: true });
    try {
      const older = await client.fetchMessages(convId, PAGE, { beforeSeq: oldestSeq });
      if (!current()) return true;
      if (older.length === 0) this.change({ hasMore: false });
      else this.takeMessages(mergeMessagesBySeq(older, this.state.messages));
      return true;
    } catch {
      return false;
    } finally {
      this.change({ loadingOlder: false });
    }
  };

  /** Shows these messages in place of the present ones. */
  private takeMessages(messages: readonly ImMessage[]): void {
    const known = new Set(this.state.messages.map(({ msg_id }) => msg_id));
    const added = messages.filter(({ msg_id, from_uid }) => from_uid === this.state.myUid && !known.has(msg_id));
    // What seemed to have failed may have arrived all the same.
    const outgoing = this.state.outgoing.filter(
      ({ failed, kind, content, after_seq }) =>
        !failed || !added.some((one) => one.seq > after_seq && one.kind === kind && deepEqual(one.content, content)),
    );
    this.change({ messages, outgoing, oldestSeq: messages[0]?.seq ?? null });
    this.trackHighestSeq(messages);
  }

  trackHighestSeq = (messages: readonly ImMessage[]): void => {
    const highestSeq = Math.max(this.state.highestSeq, messages.at(-1)?.seq ?? 0);
    if (highestSeq > this.state.highestSeq) this.change({ highestSeq });
  };

  markRead = (): void => {
    const { convId, highestSeq } = this.state;
    if (!this.alive || convId === '' || highestSeq <= 0 || !ImService.client) return;
    ImService.client.reportRead(convId, highestSeq);
    ImService.scheduleUnreadRecount();
  };

  refreshIfActive = async (): Promise<void> => {
    if (!this.alive || this.state.convId === '') return;
    await this.loadLatestMessages();
    if (this.isSeen()) this.markRead();
  };

  onIncomingMessage = (message: ImMessage, isPageActive: boolean): void => {
    const { convId, messages } = this.state;
    if (message.conv_id !== convId) {
      if (convId !== '' || message.from_uid !== this.peerUid) return;
      this.change({ convId: message.conv_id });
    }
    this.takeMessages(mergeMessagesBySeq(messages, [message]));
    if (isPageActive) this.markRead();
  };

  applyNotice = ({ type, conv_id, peer_read_seq, msg_id, state }: ImNotice): void => {
    if (conv_id !== '' && conv_id !== this.state.convId) return;
    if (type === 'read' && peer_read_seq > this.state.peerReadSeq) this.change({ peerReadSeq: peer_read_seq });
    else if (type === 'recall') this.markRecalled(msg_id);
    else if (type === 'state' && state) this.changeMessage(msg_id, { state });
  };

  markRecalled = (msgId: string): void => this.changeMessage(msgId, { content: {}, status: RECALLED, state: null });

  /** What became of a card's request: 1 agreed, 2 declined. */
  setMessageState = (msgId: string, status: number): void =>
    this.changeMessage(msgId, { state: new ImMessageState({ status }) });

  private changeMessage(msgId: string, changes: Partial<ImMessage>): void {
    if (msgId === '') return;
    const { messages } = this.state;
    this.change({ messages: messages.map((one) => (one.msg_id === msgId ? one.with(changes) : one)) });
  }

  loadShields = async (): Promise<void> => {
    const client = ImService.openClient();
    if (!client) return;
    const current = this.begin('shield');
    try {
      const entry = (await client.fetchShields()).find(({ peer_uid }) => peer_uid === this.peerUid);
      if (!current()) return;
      this.shieldId = entry?.id ?? null;
      this.change({ blocked: entry !== undefined });
    } catch {}
  };

  /** False when nothing was changed. */
  blockPeer = async (): Promise<boolean> => {
    try {
      await ImService.requireClient().addShield(this.peerUid);
    } catch {
      return false;
    }
    this.settleShield(true);
    return true;
  };

  unblockPeer = async (): Promise<boolean> => {
    try {
      const client = ImService.requireClient();
      const id =
        this.shieldId ?? (await client.fetchShields()).find(({ peer_uid }) => peer_uid === this.peerUid)?.id ?? null;
      if (id !== null) await client.removeShield(id);
    } catch {
      return false;
    }
    this.settleShield(false);
    return true;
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

  loadChatDetail = async (): Promise<void> => {
    const peer = this.peerUserNumber();
    if (peer <= 0) return;
    const current = this.begin('detail');
    const isEmployer = isEmployerUser();
    try {
      const { data } = await (isEmployer ? EmployerChatApi : CandidateChatApi).getChatDetail(peer);
      if (!current()) return;
      const avatar = isEmployer ? '' : data?.resume?.avatar;
      this.change({ jobKnown: true, jobCard: data?.job ?? this.state.jobCard, ...(avatar && { myAvatar: avatar }) });
      if (isEmployer && this.state.myAvatar === '') await this.loadMyAvatar(data?.job?.hr_avatar ?? '');
    } catch {}
  };

  loadMyAvatar = async (fallback: string): Promise<void> => {
    const { myUid } = this.state;
    const client = ImService.openClient();
    const [me] = client && myUid !== '' ? await client.fetchUsers([myUid]).catch(() => []) : [];
    if (this.state.myAvatar === '') this.change({ myAvatar: me?.avatar || fallback });
  };

  protected change(changes: Partial<ChatSessionState>): void {
    this.setState(this.state.with(changes));
  }
}
