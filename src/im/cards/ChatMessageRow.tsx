/*
 * Draws one row of a chat, choosing between a notice, a card and a bubble. A recalled message or
 * an answer to a request becomes a line in the middle; anything else goes to Content, which reads
 * the message as a card and falls back to Bubble when it is none. Cards about the chat itself fill
 * the row, while the others stand beside their speaker's avatar.
 */
import type { ComponentChildren } from 'preact';
import { memo } from 'preact/compat';
import { asStringOrEmpty } from '../../records/index.ts';
import type { ChatJobCard } from '../../subjects/chats/records.ts';
import { type ImMessage, MessageKind, RECALLED } from '../records.ts';
import { useLongPress } from '../useLongPress.ts';
import { ImageMessageBubble, TextMessageBubble } from './bubbles.tsx';
import { type CustomMessage, customMessage, resultNoticeText } from './CustomMessage.ts';
import type { CardAction } from './cardParts.tsx';
import { MessageCardFactory, UnsupportedMessageText } from './MessageCardFactory.tsx';
import { Speaker } from './Speaker.tsx';

/**
 * The row is memoised with a shallow comparison of these props. A callback made anew at each
 * render makes the row draw again, and a message changed in place isn't noticed.
 */
interface Props {
  message: ImMessage;
  isMine: boolean;
  myAvatar: string;
  peerAvatar: string;
  /**
   * Empty when no time is to stand above the message.
   */
  time: string;
  /**
   * Matters only for one's own messages.
   */
  isRead: boolean;
  chatJob: ChatJobCard | null;
  onAction: CardAction;
  /** Gets what was said and where it stands, and where the finger lies. */
  onLongPress(message: ImMessage, row: DOMRect, at: { x: number; y: number }): void;
}

const Notice = ({ children }: { children: ComponentChildren }) => (
  <p class="py-5 text-center text-13 text-tertiary">{children}</p>
);

/** These cards speak of the chat itself and stand in its middle. */
const isCentredCard = (custom: CustomMessage | null) =>
  custom?.type === 'greet.default' || custom?.type === 'job.change';

/** One message with its time, its bubble or card, and whether the peer has read it. */
export const ChatMessageRow = memo(function ChatMessageRow(props: Props) {
  const { message, isMine, time } = props;
  // Recall is tested first, so a recalled card or answer shows nothing of what it said. Whatever
  // yields a notice skips Content, and with it the long press and the delivery label.
  const notice =
    message.status === RECALLED ? `${isMine ? '你' : '对方'}撤回了一条消息` : resultNoticeText(message, isMine);
  return (
    <li class="pb-16">
      {time && <p class="pt-8 pb-16 text-center text-13 text-tertiary">{time}</p>}
      {notice ? <Notice>{notice}</Notice> : <Content {...props} />}
    </li>
  );
});

/**
 * The long-press hook lives here and not in the row, so the row can switch to a notice without
 * changing its own order of hooks.
 */
function Content({ message, isMine, myAvatar, peerAvatar, isRead, chatJob, onAction, onLongPress }: Props) {
  // The place is measured when the press happens, since the list may have scrolled after the row
  // was drawn.
  const press = useLongPress((element, at) => onLongPress(message, element.getBoundingClientRect(), at));
  const custom = customMessage(message);
  // Stays null when the message is no card, which is what lets ?? choose the bubble below.
  const card = custom && (
    <MessageCardFactory {...{ message, custom, isMine, myAvatar, peerAvatar, chatJob, onAction }} />
  );
  return (
    <>
      <div class="select-none" {...press}>
        {isCentredCard(custom) ? (
          card
        ) : (
          <Speaker isMine={isMine} avatar={isMine ? myAvatar : peerAvatar}>
            {card ?? <Bubble message={message} isMine={isMine} />}
          </Speaker>
        )}
      </div>
      {isMine && message.kind !== MessageKind.picture && <DeliveryLabel>{!isRead && '送达'}</DeliveryLabel>}
    </>
  );
}

/** Stands in the space between two messages, so that nothing moves once this one is read. */
export const DeliveryLabel = ({ children }: { children: ComponentChildren }) => (
  <p class="h-20 -mb-16 pt-2 pr-58 text-right text-10 leading-[1.3] text-tertiary">{children}</p>
);

export function Bubble({ message, isMine }: Pick<Props, 'message' | 'isMine'>) {
  const { kind, content, msg_id } = message;
  if (kind === MessageKind.picture) return <ImageMessageBubble content={content} id={msg_id} />;
  // Content gets here only with a card whose content is empty, as customMessage returns null for
  // no other card.
  if (kind === MessageKind.card) return <UnsupportedMessageText text="[暂不支持的消息类型]" />;
  const text = kind === MessageKind.text ? asStringOrEmpty(content.text) : '[暂不支持的消息类型]';
  return <TextMessageBubble text={text} isMine={isMine} />;
}
