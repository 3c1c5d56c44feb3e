/*
 * Puts a card's content into a padded box, which is a real button when onTap is given and a plain
 * div otherwise, so only cards that do something can be focused and pressed.
 */
import type { ComponentChildren } from 'preact';

interface Props {
  children: ComponentChildren;
  width?: number | string;
  onTap?: () => void;
}

/** The card around what a chat message shows. */
export function MessageCardFrame({ children, width, onTap }: Props) {
  const look = 'block p-12 rounded-8 bg-surface text-left max-w-full';
  return onTap ? (
    <button type="button" class={look} style={{ width }} onClick={onTap}>
      {children}
    </button>
  ) : (
    <div class={look} style={{ width }}>
      {children}
    </div>
  );
}
