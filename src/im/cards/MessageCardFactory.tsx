/*
 * Chooses the component for a parsed card by its type and hands it all the props unchanged. A type
 * without a component shows the payload's text in the middle, or a fixed line when there is none.
 */
import type { ComponentType } from 'preact';
import { textOf } from './CustomMessage.ts';
import type { CardProps } from './cardParts.tsx';
import { GreetingCard, JobChangedNotice } from './jobCards.tsx';
import {
  CastingInviteCard,
  InterviewInviteCard,
  JobShareCard,
  ResumeRequestCard,
  ResumeSentCard,
} from './requestCards.tsx';

/**
 * The '.result' types are absent because ChatMessageRow turns them into notices beforehand;
 * 'legacy.text' and 'legacy.response' rely on the text fallback.
 */
const cards: Record<string, ComponentType<CardProps>> = {
  'greet.default': GreetingCard,
  'resume.request': ResumeRequestCard,
  'resume.send': ResumeSentCard,
  'interview.invite': InterviewInviteCard,
  'job.share': JobShareCard,
  'job.change': JobChangedNotice,
  'casting.invite': CastingInviteCard,
};

const NOT_SUPPORTED = '[该消息类型暂不支持]';

export const UnsupportedMessageText = ({ text }: { text: string }) => (
  <p class="flex-1 py-6 text-center text-13 text-tertiary [overflow-wrap:anywhere]">{text}</p>
);

/** The card that belongs to a message; a kind that this app doesn't know shows its text, if it has one. */
export function MessageCardFactory(props: CardProps) {
  const Card = Object.hasOwn(cards, props.custom.type) && cards[props.custom.type];
  return Card ? <Card {...props} /> : <UnsupportedMessageText text={textOf(props.custom, 'text') || NOT_SUPPORTED} />;
}
