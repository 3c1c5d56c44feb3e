/*
 * Sets a round avatar beside what somebody said, and mirrors the row for one's own messages. Only
 * the visual order is reversed; a hidden word names the speaker for screen readers, who can't tell
 * it from the side.
 */
import type { ComponentChildren } from 'preact';
import { Icon } from '../../ui/Icon.tsx';
import { NetworkImage } from '../../ui/NetworkImage.tsx';

const Unknown = () => (
  <div class="size-full grid place-items-center bg-tint text-link">
    <Icon name="user" size={24} />
  </div>
);

/**
 * The size is in pixels for both sides, and the fallback fills the same box.
 */
export const ChatAvatar = ({ src, size = 42 }: { src: string; size?: number }) => (
  <NetworkImage src={src} class="rounded-full" style={{ width: size, height: size }} fallback={<Unknown />} />
);

interface Props {
  isMine: boolean;
  avatar: string;
  class?: string;
  children: ComponentChildren;
}

/** What somebody said, beside their picture: mine at the right, the peer's at the left. */
export const Speaker = ({ isMine, avatar, class: classes = '', children }: Props) => (
  <div class={`relative flex items-start gap-10 ${isMine ? 'flex-row-reverse' : ''} ${classes}`}>
    <span class="sr-only">{isMine ? '我' : '对方'}</span>
    <ChatAvatar src={avatar} />
    {children}
  </div>
);
