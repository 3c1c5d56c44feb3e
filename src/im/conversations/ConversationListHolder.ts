import {
  type ApiError,
  type ListFooter,
  LoadedHolder,
  loading,
  NotLoggedInError,
  ResponseError,
} from '../../net/index.ts';
import { held, list, record } from '../../records/index.ts';
import { keptHolder } from '../../state/index.ts';
import { isLoginRefused } from '../ImFailure.ts';
import { ImService } from '../ImService.ts';
import { inTurn } from '../inTurn.ts';
import { ImConversation } from '../records.ts';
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
}

/** Why the list did not come. The messaging service tells by a code of its own that a session has ended. */
const loadError = (failure: unknown): ApiError =>
  isLoginRefused(failure) ? new NotLoggedInError() : new ResponseError(5000, '消息服务未连接，请检查网络后重试');

/** All conversations of whoever is signed in, in their present role. */
class ConversationListHolder extends LoadedHolder<ConversationListState> {
  private opening?: Promise<boolean>;
  private isNew = true;
  private readonly muteInTurn = inTurn();

  /** The first load, once; ends when the list is there or has failed. */
  open = (): Promise<boolean> => (this.opening ??= this.load());

  /** The newest page; what was loaded from further back stays. */
  protected async fetch() {
    try {
      const client = ImService.requireClient();
      const page = await ((this.isNew && client.newest) || client.fetchConversations());
      this.isNew = false;
      const { footer } = this.state;
      const conversations = renewConversations(this.state.conversations, page);
      const goesOn = isFullPage(page) && (conversations.length === page.length || footer !== 'noMore');
      return { conversations, ...(footer !== 'loading' && ({ footer: goesOn ? 'idle' : 'noMore' } as const)) };
    } catch (failure) {
      ImService.recountAgain(failure);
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

  /** Shows the other flag at once, whatever is loaded meanwhile. The flags reach the service in their order. */
  toggleMute = async ({ conv_id, is_mute }: ImConversation): Promise<void> => {
    const wish = is_mute === 0 ? 1 : 0;
    const isNewest = this.begin(`mute ${conv_id}`);
    this.publish({ wishes: { ...this.state.wishes, [conv_id]: wish } });
    try {
      await this.muteInTurn(() =>
        this.changeState(
          () => ImService.requireClient().setConversationMute(conv_id, wish === 1),
          (state) =>
            state.with({
              conversations: state.conversations.map((one) =>
                one.conv_id === conv_id ? one.with({ is_mute: wish }) : one,
              ),
            }),
        ),
      );
    } catch (failure) {
      // A newer wish settles it.
      if (isNewest()) throw failure;
    } finally {
      const { [conv_id]: _, ...others } = this.state.wishes;
      if (isNewest()) this.publish({ wishes: others });
      ImService.scheduleUnreadRecount();
    }
  };
}

export const conversationListProvider = keptHolder(
  (ref) => new ConversationListHolder(ref, new ConversationListState()),
  (holder) => holder.open(),
);
