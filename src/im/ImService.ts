import { joinSession } from '../net/index.ts';
import { AppStorage } from '../platform/AppStorage.ts';
import {
  ImKickedEvent,
  ImSyncedEvent,
  InterviewsChangedEvent,
  UnreadRecountedEvent,
  UnreadTotalEvent,
} from '../state/events.ts';
import { EventBus } from '../state/index.ts';
import { showToast } from '../ui/toast.tsx';
import { Answers } from './answers.ts';
import { customMessage } from './cards/CustomMessage.ts';
import { ImMessageEvent, ImNotifyEvent } from './events.ts';
import { ImClient } from './ImClient.ts';
import { isLoginRefused } from './ImFailure.ts';
import { type ImConversation, ImRole } from './records.ts';

const RECOUNT_AFTER = 300;
const RECOUNT_AGAIN = 10_000;
const LONGEST_PAUSE = 160_000;
const KICK_PAUSE = 60_000;

const storedToken = () => AppStorage.getString('jwtToken');

/** User type 2 hires. */
const roleOf = (userType: number): ImRole => (userType === 2 ? ImRole.employer : ImRole.candidate);

/** The messaging client of whoever is signed in: tells the app what arrives and how much is unread. */
class ImServiceHolder {
  /** The client that is there, for what makes no difference without one. */
  client: ImClient | null = null;
  unreadTotalAll = 0;
  unreadTotalUnmuted = 0;
  /** The session for which the client was made; another person's must never go on using it. */
  private session = '';
  private lastKickAt = Number.NEGATIVE_INFINITY;
  private recountTimer?: ReturnType<typeof setTimeout>;
  /** How long a count that failed waits for the next one: longer each time. */
  private recountPause = RECOUNT_AGAIN;
  private readonly recounts = new Answers();
  private subscriptions: (() => void)[] = [];

  private speaksFor = (userType: number): boolean =>
    this.client?.role === roleOf(userType) && this.session === storedToken();

  /** Goes on with the client that is there when it speaks for the same person in the same role. */
  connectAs = async (userType: number): Promise<void> => {
    if (storedToken() === '') return;
    if (!this.speaksFor(userType)) {
      this.disconnect();
      this.attachClient(roleOf(userType));
    }
    await this.client?.connect().catch(() => {});
  };

  private attachClient(role: ImRole): void {
    const session = storedToken();
    // What is still on its way when somebody else signs in goes out in its writer's name.
    const client = new ImClient(role, async () => session);
    this.client = client;
    this.session = session;
    let isFirstSync = true;
    this.subscriptions = [
      client.messages.listen((message) => {
        EventBus.fire(new ImMessageEvent(message));
        if (customMessage(message)?.type.startsWith('interview.')) EventBus.fire(new InterviewsChangedEvent());
        this.scheduleUnreadRecount();
      }),
      client.notices.listen((notice) => {
        EventBus.fire(new ImNotifyEvent(notice));
        if (notice.type === 'recall') this.scheduleUnreadRecount();
        // It may be an invitation that was answered or called off.
        if (notice.type === 'state') EventBus.fire(new InterviewsChangedEvent());
      }),
      client.kicks.listen(() => {
        this.lastKickAt = Date.now();
        showToast('账号在其他设备登录，消息连接已断开');
        EventBus.fire(new ImKickedEvent());
      }),
      client.syncs.listen(() => {
        EventBus.fire(new ImSyncedEvent());
        // What the first one has asked for serves the list too, which may have begun with it already.
        if (client.newest) this.refreshUnreadTotal();
        else if (!isFirstSync) this.scheduleUnreadRecount();
        isFirstSync = false;
      }),
    ];
  }

  /** For the moment when the app comes back to the foreground. */
  reconnectIfNeeded = async (): Promise<void> => {
    if (storedToken() === '' || !this.client || this.client.isConnected || this.kickedRecently()) return;
    await this.client.connect().catch(() => {});
  };

  /** Coming back at once would only throw out the other device in turn. */
  kickedRecently = (): boolean => Date.now() - this.lastKickAt < KICK_PAUSE;

  disconnect = (): void => {
    clearTimeout(this.recountTimer);
    this.recountTimer = undefined;
    for (const cancel of this.subscriptions.splice(0)) cancel();
    this.client?.dispose();
    this.client = null;
    this.unreadTotalAll = 0;
    this.unreadTotalUnmuted = 0;
  };

  logout = (): void => {
    this.lastKickAt = Number.NEGATIVE_INFINITY;
    this.disconnect();
  };

  /** The client to ask something of. Needn't be live: the link opens on the way. Fails when nobody is signed in. */
  requireClient = (): ImClient => {
    const userType = AppStorage.getInt('userType');
    if (this.speaksFor(userType)) void this.reconnectIfNeeded();
    else void this.connectAs(userType);
    if (!this.client) throw new Error('IM 未初始化：等待 main 页 connectForIdentity');
    return this.client;
  };

  scheduleUnreadRecount = (): void => this.recountIn(RECOUNT_AFTER);

  private recountIn(milliseconds: number): void {
    clearTimeout(this.recountTimer);
    this.recountTimer = setTimeout(this.refreshUnreadTotal, milliseconds);
  }

  /** The list of conversations asks for them anew, and what is unread is counted among them. */
  refreshUnreadTotal = (): void => {
    this.recountTimer = undefined;
    EventBus.fire(new UnreadRecountedEvent());
  };

  /** The newest conversations, for their list; what is unread among them counts for the whole app. */
  fetchConversations = async (): Promise<readonly ImConversation[]> => {
    const client = this.requireClient();
    const counts = this.recounts.ask();
    const asked = client.newest ?? client.fetchConversations();
    client.newest = null;
    try {
      const conversations = await asked;
      this.recountPause = RECOUNT_AGAIN;
      if (client === this.client && counts()) this.count(conversations);
      return conversations;
    } catch (failure) {
      this.recountAgain(failure);
      throw failure;
    }
  };

  private count(conversations: readonly ImConversation[]): void {
    const all = conversations.reduce((sum, { unread }) => sum + unread, 0);
    const unmuted = conversations.reduce((sum, { unread, is_mute }) => sum + (is_mute === 0 ? unread : 0), 0);
    if (all === this.unreadTotalAll && unmuted === this.unreadTotalUnmuted) return;
    this.unreadTotalAll = all;
    this.unreadTotalUnmuted = unmuted;
    EventBus.fire(new UnreadTotalEvent(unmuted));
  }

  /** What is shown of the conversations may be old. A link that opens counts by itself. */
  private recountAgain(failure: unknown): void {
    if (isLoginRefused(failure) || !this.client?.isConnected || this.recountTimer) return;
    this.recountIn(this.recountPause);
    this.recountPause = Math.min(2 * this.recountPause, LONGEST_PAUSE);
  }
}

export const ImService = new ImServiceHolder();

joinSession({ signingOut: ImService.logout });
