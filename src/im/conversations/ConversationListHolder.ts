import { type ApiError, apiError, type ListFooter, NotLoggedInError, ResponseError } from '../../net/index.ts';
import { held, list, record } from '../../records/index.ts';
import { keptHolder, PageStatus, pageStatus, StateHolder } from '../../state/index.ts';
import { isLoginRefused } from '../ImFailure.ts';
import { ImService } from '../ImService.ts';
import { ImConversation } from '../records.ts';
import { isFullPage, mergeConversations, oldestConversationCursor, renewConversations } from './conversationList.ts';

export class ConversationListState extends record('ConversationListState', {
  conversations: list(ImConversation).or([]),
  status: pageStatus,
  error: apiError,
  footer: held<ListFooter>('idle'),
}) {}

/** Why the list did not come. The messaging service tells by a code of its own that a session has ended. */
const loadError = (failure: unknown): ApiError =>
  isLoginRefused(failure) ? new NotLoggedInError() : new ResponseError(5000, '消息服务未连接，请检查网络后重试');

/** All conversations of whoever is signed in, in their present role. */
class ConversationListHolder extends StateHolder<ConversationListState> {
  /** Mute flags that were asked for and are not settled yet: no page that was on its way may undo them. */
  private readonly wishes = new Map<string, number>();

  private opening?: Promise<boolean>;

  /** The first load, once; ends when the list is there or has failed. */
  open = (): Promise<boolean> => (this.opening ??= this.load());

  /** Loads the newest page; what is on show stays until it arrives. True when it came. */
  load = async (): Promise<boolean> => {
    const current = this.begin();
    if (this.state.status === PageStatus.errorState) this.publish({ status: PageStatus.busyState });
    try {
      const page = await ImService.requireClient().fetchConversations();
      if (!current()) return false;
      const conversations = renewConversations(this.state.conversations, page);
      const goesOn = isFullPage(page) && (conversations.length === page.length || this.state.footer !== 'noMore');
      const footer = this.state.footer === 'loading' ? 'loading' : goesOn ? 'idle' : 'noMore';
      this.publish({ conversations, footer, status: PageStatus.dataFetchState });
      return true;
    } catch (failure) {
      ImService.recountAgain(failure);
      if (current() && this.state.conversations.length === 0)
        this.publish({ status: PageStatus.errorState, error: loadError(failure) });
      return false;
    }
  };
  refresh = this.load;

  loadMore = async (): Promise<void> => {
    const { footer, conversations } = this.state;
    if (footer === 'loading' || footer === 'noMore') return;
    const cursor = oldestConversationCursor(conversations);
    if (!cursor) return this.publish({ footer: 'noMore' });
    this.publish({ footer: 'loading' });
    try {
      const page = await ImService.requireClient().fetchConversations(cursor);
      this.publish({
        conversations: mergeConversations(this.state.conversations, page),
        footer: isFullPage(page) ? 'idle' : 'noMore',
      });
    } catch {
      this.publish({ footer: 'failed' });
    }
  };

  deleteConversation = async ({ conv_id }: Pick<ImConversation, 'conv_id'>): Promise<void> => {
    await ImService.requireClient().deleteConversation(conv_id);
    this.publish({ conversations: this.state.conversations.filter((one) => one.conv_id !== conv_id) });
    void this.load();
    ImService.scheduleUnreadRecount();
  };

  /** Whoever has seen what a notice leads to has read it; nothing else ever reads one. */
  readNotice = ({ conv_id, max_seq }: ImConversation): void => {
    ImService.client?.reportRead(conv_id, max_seq);
    ImService.scheduleUnreadRecount();
  };

  /** The same for who came there without the notice. */
  readNotices = async (kind: string): Promise<void> => {
    await this.load();
    this.state.conversations.filter(({ sys_kind, unread }) => sys_kind === kind && unread > 0).forEach(this.readNotice);
  };

  /** Shows the other flag at once, and the old one again when the service did not take it. */
  toggleMute = async ({ conv_id, is_mute }: ImConversation): Promise<void> => {
    const isRunning = this.wishes.has(conv_id);
    this.wishes.set(conv_id, is_mute === 0 ? 1 : 0);
    this.publish({});
    // The change that is on its way goes on with the newest wish.
    if (isRunning) return;
    let settled = is_mute;
    try {
      for (let wish = this.wishes.get(conv_id)!; wish !== settled; wish = this.wishes.get(conv_id)!) {
        await ImService.requireClient().setConversationMute(conv_id, wish === 1);
        settled = wish;
      }
    } finally {
      this.wishes.set(conv_id, settled);
      this.publish({});
      this.wishes.delete(conv_id);
      void this.load();
      ImService.scheduleUnreadRecount();
    }
  };

  private publish(changes: Partial<ConversationListState>): void {
    const conversations = (changes.conversations ?? this.state.conversations).map((one) => {
      const is_mute = this.wishes.get(one.conv_id) ?? one.is_mute;
      return is_mute === one.is_mute ? one : one.with({ is_mute });
    });
    this.setState(this.state.with({ ...changes, conversations }));
  }
}

export const conversationListProvider = keptHolder(
  (ref) => new ConversationListHolder(ref, new ConversationListState()),
  (holder) => holder.open(),
);
