import {
  type ApiError,
  type ListFooter,
  LoadedHolder,
  loading,
  NotLoggedInError,
  ResponseError,
  withChanged,
} from '../../net/index.ts';
import { held, list, record } from '../../records/index.ts';
import { UnreadRecountedEvent } from '../../state/events.ts';
import { EventBus, keptHolder } from '../../state/index.ts';
import { isLoginRefused } from '../ImFailure.ts';
import { ImService } from '../ImService.ts';
import { ImConversation } from '../records.ts';
import { wishing } from '../wishing.ts';
import { isFullPage, mergeConversations, oldestConversationCursor, renewConversations } from './conversationList.ts';

export class ConversationListState extends record('ConversationListState', {
  conversations: list(ImConversation).or([]),
  footer: held<ListFooter>('idle'),
  /** By conversation the mute flags that are on their way to the service. */
  wishes: held<Readonly<Record<string, number>>>({}),
  ...loading,
}) {
  /** With the flag that the person wishes. */
  wished(conversation: ImConversation): ImConversation {
    const is_mute = this.wishes[conversation.conv_id];
    return is_mute === undefined ? conversation : conversation.with({ is_mute });
  }

  withThat(isIt: (one: ImConversation) => boolean, changes: Partial<ImConversation>): this {
    return this.with({ conversations: withChanged(this.conversations, isIt, (one) => one.with(changes)) });
  }
}

/** Why the list did not come. The messaging service tells by a code of its own that a session has ended. */
const loadError = (failure: unknown): ApiError =>
  isLoginRefused(failure) ? new NotLoggedInError() : new ResponseError(5000, '消息服务未连接，请检查网络后重试');

/** All conversations of whoever is signed in, in their present role. */
class ConversationListHolder extends LoadedHolder<ConversationListState> {
  private opening?: Promise<boolean>;
  private asksForAll = false;
  private readonly wish = wishing<number>((wishes) => this.publish({ wishes }));

  /** The first load, once; ends when the list is there or has failed. */
  open = (): Promise<boolean> => (this.opening ??= this.load());

  /** After a change, which may have been to any of those on show, all of them are asked for. */
  override async fresh(): Promise<ConversationListState> {
    this.asksForAll = true;
    return super.fresh().finally(() => {
      this.asksForAll = false;
    });
  }

  /** The newest page; what was loaded from further back stays. */
  protected async fetch() {
    try {
      let page = await ImService.fetchConversations();
      let told = page;
      while (this.asksForAll && isFullPage(page) && told.length < this.state.conversations.length) {
        page = await ImService.requireClient().fetchConversations(oldestConversationCursor(page) ?? {});
        told = [...told, ...page];
      }
      const { footer } = this.state;
      const conversations = isFullPage(page) ? renewConversations(this.state.conversations, told) : told;
      const goesOn = isFullPage(page) && (conversations.length === told.length || footer !== 'noMore');
      return { conversations, ...(footer !== 'loading' && ({ footer: goesOn ? 'idle' : 'noMore' } as const)) };
    } catch (failure) {
      throw loadError(failure);
    }
  }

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
    await this.changeState(
      () => ImService.requireClient().deleteConversation(conv_id),
      (state) => state.with({ conversations: state.conversations.filter((one) => one.conv_id !== conv_id) }),
    );
    ImService.scheduleUnreadRecount();
  };

  /** Somebody has seen what was said up to here. */
  markRead = (convId: string, seq: number): void => {
    ImService.client?.reportRead(convId, seq);
    const isIt = (one: ImConversation) => one.conv_id === convId && one.unread > 0 && one.max_seq <= seq;
    this.updateState((state) => state.withThat(isIt, { unread: 0 }));
    ImService.scheduleUnreadRecount();
  };

  /** Whoever has seen what a notice leads to has read it; nothing else ever reads one. */
  readNotice = ({ conv_id, max_seq }: ImConversation): void => this.markRead(conv_id, max_seq);

  /** The same for who came there without the notice. */
  readNotices = async (kind: string): Promise<void> => {
    await this.load();
    this.state.conversations.filter(({ sys_kind, unread }) => sys_kind === kind && unread > 0).forEach(this.readNotice);
  };

  toggleMute = async ({ conv_id, is_mute }: ImConversation): Promise<void> => {
    const flag = is_mute === 0 ? 1 : 0;
    const change = () =>
      this.changeState(
        () => ImService.requireClient().setConversationMute(conv_id, flag === 1),
        (state) => state.withThat((one) => one.conv_id === conv_id, { is_mute: flag }),
      );
    await this.wish(conv_id, flag, change).finally(ImService.scheduleUnreadRecount);
  };
}

export const conversationListProvider = keptHolder(
  (ref) => {
    const holder = new ConversationListHolder(ref, new ConversationListState());
    ref.onDispose(EventBus.on(UnreadRecountedEvent, () => void holder.load()));
    // The link is the same person's: whatever is made for the next one must not find it.
    ref.onDispose(ImService.disconnect);
    return holder;
  },
  (holder) => holder.open(),
);
