import type { ComponentChildren } from 'preact';
import type { ChatJobCard } from '../../subjects/chats/records.ts';
import { Icon, type IconName } from '../../ui/Icon.tsx';
import { useOneAtATime } from '../../ui/oneAtATime.ts';
import type { ImMessage } from '../records.ts';
import { CardState, type CustomMessage, customMessageState } from './CustomMessage.ts';

/** What the buttons of the cards ask the chat to do. */
export type CardActionName =
  | `${'resume.request' | 'casting.invite' | 'interview.invite'}.${'agree' | 'reject'}`
  | 'resume.send.preview'
  | 'job.detail'
  | 'greet.edit';
export type CardData = Readonly<Record<string, string>>;
export type CardAction = (name: CardActionName, data: CardData) => unknown;

export interface CardProps {
  message: ImMessage;
  custom: CustomMessage;
  isMine: boolean;
  myAvatar: string;
  peerAvatar: string;
  /** The job that the chat is about. */
  chatJob: ChatJobCard | null;
  onAction: CardAction;
}

export const CardText = ({ icon, children }: { icon?: IconName; children: ComponentChildren }) => (
  <span class="flex gap-8 text-14 leading-[1.45] [overflow-wrap:anywhere]">
    {icon && <Icon name={icon} size={18} class="mt-1 text-link" />}
    <span class="min-w-0">{children}</span>
  </span>
);

interface AnswerProps extends Pick<CardProps, 'message' | 'custom' | 'isMine'> {
  /** What is said of each outcome, as [my card, the received one]; cancelled and expired read the same on both. */
  texts: { agreed: [string, string]; rejected: [string, string]; cancelled: string; expired: string };
  onAnswer(agree: boolean): unknown;
}

/** The lower end of a card that asks for something: its buttons, or what became of it. */
export function CardAnswer({ message, custom, isMine, texts, onAnswer }: AnswerProps) {
  const state = customMessageState(message, custom);
  const side = isMine ? 0 : 1;
  if (state === CardState.waiting && !isMine) return <CardActionButtons onAnswer={onAnswer} />;
  const said: Record<number, string> = {
    [CardState.agreed]: texts.agreed[side],
    [CardState.rejected]: texts.rejected[side],
    [CardState.cancelled]: texts.cancelled,
    [CardState.expired]: texts.expired,
  };
  return (
    <p class={`mt-8 text-13 leading-[1.4] ${state === CardState.agreed ? 'text-good' : 'text-tertiary'}`}>
      {said[state] ?? '等待对方响应'}
    </p>
  );
}

function CardActionButtons({ onAnswer }: Pick<AnswerProps, 'onAnswer'>) {
  const [answer, running] = useOneAtATime(onAnswer);
  const look = 'flex-1 text-14 active:opacity-40 disabled:opacity-40';
  return (
    <div class="mt-10 -mb-12 h-44 flex items-stretch border-t border-second">
      <button type="button" disabled={running} class={`${look} text-tertiary`} onClick={() => answer(false)}>
        拒绝
      </button>
      <div class="my-10 w-1 bg-second" />
      <button type="button" disabled={running} class={`${look} text-link`} onClick={() => answer(true)}>
        同意
      </button>
    </div>
  );
}
