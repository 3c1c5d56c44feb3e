/*
 * Draws the two cards that speak of the chat's job: the greeting and the change of job. Both find
 * the job with cardJobMap, turn it into a summary and show it through JobOfCard, or use plain
 * words when hasJob finds nothing. They span the row without an avatar, so the greeting places its
 * own Speaker around its text.
 */
import { asJsonMap, type JsonMap } from '../../records/index.ts';
import { TextMessageBubble } from './bubbles.tsx';
import { type ChatJobSummary, ChatJobSummaryCard, chatJobSummary, hasJob } from './ChatJobSummary.tsx';
import { textOf } from './CustomMessage.ts';
import type { CardProps } from './cardParts.tsx';
import { MessageCardFrame } from './MessageCardFrame.tsx';
import { Speaker } from './Speaker.tsx';

/** The job that the card brought along, or the chat's own when the card means that one. */
export function cardJobMap({ custom, chatJob }: Pick<CardProps, 'custom' | 'chatJob'>): JsonMap | null {
  const job = asJsonMap(custom.payload.job);
  // An empty map counts as no job. Older greetings without a job carry one, and this lets them go
  // on to the chat's job.
  if (job && Object.keys(job).length > 0) return job;
  const jobId = textOf(custom, 'jobId');
  // Ids are compared as text. The test for an empty id is needed because a missing chatJob also
  // gives an empty text, and the two would match. With chat job 5, a card for 5 gets the chat's
  // job and a card for 6 gets null.
  return jobId !== '' && jobId === `${chatJob?.job_id ?? ''}` ? (chatJob as unknown as JsonMap) : null;
}

/** Month, day and clock of a time text. */
const cardCaptionTime = (time: string): string => (time.length >= 16 ? time.slice(5, 16) : time);

/**
 * The caption cuts a time shaped like 'YYYY-MM-DD HH:MM:SS' to 'MM-DD HH:MM' and leaves shorter
 * texts whole. Without an id the card can't be tapped, as there is no job to open.
 */
function JobOfCard({ card, summary, did }: { card: CardProps; summary: ChatJobSummary; did: string }) {
  const { jobId } = summary;
  return (
    <ChatJobSummaryCard
      summary={summary}
      caption={`${cardCaptionTime(card.message.created_at)} 由${card.isMine ? '你' : '对方'}${did}`}
      onTap={jobId ? () => card.onAction('job.detail', { jobId }) : undefined}
    />
  );
}

/**
 * Shows the job or a plain greeting, then the text in a bubble. The offer to edit the text appears
 * only on one's own greeting, and only when there is a text.
 */
export function GreetingCard(card: CardProps) {
  const { isMine } = card;
  const summary = chatJobSummary(cardJobMap(card));
  const text = textOf(card.custom, 'text');
  return (
    <div class="flex flex-col items-stretch">
      {hasJob(summary) ? (
        <JobOfCard card={card} summary={summary} did="发起的沟通" />
      ) : (
        <MessageCardFrame width="100%">
          <p class="text-16 font-semibold leading-[1.3]">打招呼</p>
          <p class="mt-4 text-13 leading-[1.4] text-tertiary">{isMine ? '你向对方打了个招呼' : '对方向你打了个招呼'}</p>
        </MessageCardFrame>
      )}
      {text && (
        <Speaker isMine={isMine} avatar={isMine ? card.myAvatar : card.peerAvatar} class="mt-12">
          <TextMessageBubble text={text} isMine={isMine} />
        </Speaker>
      )}
      {text && isMine && (
        <button
          type="button"
          class="thumb self-start -my-8 py-12 text-11 text-tertiary active:opacity-40"
          onClick={() => card.onAction('greet.edit', {})}
        >
          您可以修改打招呼语 <span class="text-link">去修改</span>
        </button>
      )}
    </div>
  );
}

export function JobChangedNotice(card: CardProps) {
  const summary = chatJobSummary(cardJobMap(card));
  if (hasJob(summary)) return <JobOfCard card={card} summary={summary} did="切换了沟通职位" />;
  // Reached with neither a title nor an id in the job found, so the title comes from the card's
  // payload.
  return (
    <MessageCardFrame width="100%">
      {card.isMine ? '你' : '对方'}将沟通职位切换为【{textOf(card.custom, 'jobTitle')}】
    </MessageCardFrame>
  );
}
