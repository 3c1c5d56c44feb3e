/*
 * Draws one conversation as a row that can be tapped or swiped for its actions. System notices
 * show their title and an icon by kind, other conversations the peer's name and picture. The badge
 * usually follows the unread count and the mute flag, but for new jobs it compares the notice's
 * time with a stored time of the last pull.
 */
import { AppStorage } from '../../platform/AppStorage.ts';
import { Icon, type IconName } from '../../ui/Icon.tsx';
import { useTabShown } from '../../ui/KeepAliveTabs.tsx';
import { Avatar } from '../../ui/NetworkImage.tsx';
import { useNewDay } from '../../ui/useNewDay.ts';
import { formatChatTime, timeTextToMillis } from '../chatTime.ts';
import { EmojiText } from '../emoji/EmojiText.tsx';
import type { ImConversation } from '../records.ts';
import { isSystemConversation } from './conversationList.ts';
import { SwipeActions } from './SwipeActions.tsx';

interface Props {
  conversation: ImConversation;
  onOpen: () => unknown;
  onToggleMute: () => unknown;
  onDelete: () => unknown;
}

export function ConversationRow({ conversation, onOpen, onToggleMute, onDelete }: Props) {
  const { peer, title, last_msg, is_mute } = conversation;
  // The time text depends on today's date: a row left on show past midnight has to turn from 09:05
  // into 昨天.
  useNewDay();
  // Is 0 when msg_at is no time, and the row then leaves the time out.
  const time = timeTextToMillis(last_msg.msg_at);
  // The first label names what a tap will do, not how things stand: a muted conversation offers
  // 提醒.
  const actions = [
    {
      label: is_mute === 1 ? '提醒' : '免打扰',
      class: 'bg-chip text-primary',
      onClick: onToggleMute,
    },
    { label: '删除', class: 'bg-urgent text-white', onClick: onDelete },
  ];
  return (
    <SwipeActions actions={actions} onTap={onOpen}>
      <span class="px-16 py-12 flex items-center gap-12">
        <ConversationAvatar conversation={conversation} />
        <span class="flex-1 min-w-0">
          <span class="flex items-baseline gap-8">
            <span class="flex-1 truncate text-15">{isSystemConversation(conversation) ? title : peer.name}</span>
            <span class="shrink-0 text-12 text-tertiary">{time > 0 && formatChatTime(time, false, false)}</span>
          </span>
          <span class="mt-4 h-20 flex items-center gap-8">
            <span class="flex-1 truncate text-13 text-secondary">
              <EmojiText text={last_msg.digest} size={16} />
            </span>
            <UnreadBadge conversation={conversation} />
          </span>
        </span>
      </span>
    </SwipeActions>
  );
}

/**
 * By sys_kind. A kind that isn't listed gets the green megaphone in ConversationAvatar.
 */
const notices: Record<string, { icon: IconName; colour: string }> = {
  new_jobs: { icon: 'add', colour: '#f5c04b' },
  viewme: { icon: 'eye', colour: '#8b5cf6' },
  resume_parse: { icon: 'sparkles', colour: '#417df4' },
  resume_guide: { icon: 'upload', colour: '#e45949' },
};

function ConversationAvatar({ conversation }: { conversation: ImConversation }) {
  const { peer, sys_kind } = conversation;
  if (!isSystemConversation(conversation)) return <Avatar src={peer.avatar} name={peer.name} size={48} />;
  const { icon, colour } = notices[sys_kind] ?? { icon: 'megaphone', colour: '#5eb66e' };
  return (
    <span class="size-48 rounded-full grid place-items-center text-white" style={{ background: colour }}>
      <Icon name={icon} size={26} />
    </span>
  );
}

const UnreadDot = () => <span role="img" aria-label="有新消息" class="shrink-0 size-8 rounded-full bg-urgent" />;

/**
 * The order of the cases matters: new jobs go by time, then nothing unread shows nothing, then a
 * muted conversation shows a dot without a number. What remains shows its count, 99 as it is and
 * 100 as 99+.
 */
function UnreadBadge({ conversation }: { conversation: ImConversation }) {
  // The new jobs may have been looked at in the neighbouring tab.
  useTabShown();
  const { unread, is_mute, sys_kind, last_msg } = conversation;
  // Stands before the check of unread, so this notice can show a dot with a count of 0, or none
  // with a count above it.
  if (isSystemConversation(conversation) && sys_kind === 'new_jobs') {
    return hasNewJobsSinceLastPull(last_msg.msg_at) ? <UnreadDot /> : null;
  }
  if (unread < 1) return null;
  if (is_mute === 1) return <UnreadDot />;
  return (
    <span
      role="img"
      aria-label={`${unread}条未读`}
      class="shrink-0 min-w-20 h-20 px-5 rounded-12 grid place-items-center bg-urgent text-11 leading-none text-white"
    >
      {unread > 99 ? '99+' : unread}
    </span>
  );
}

/**
 * Without a readable time of the last pull, everything counts as new. Otherwise the latest must be
 * strictly later: after a pull at 09:00, 09:05 is new and 09:00 isn't. An unreadable latest
 * becomes 0 and is then not new.
 */
export function hasNewJobsSinceLastPull(latest: string): boolean {
  const lastPull = timeTextToMillis(AppStorage.getString('doctorPullNewJobsTime'));
  return lastPull === 0 || timeTextToMillis(latest) > lastPull;
}
