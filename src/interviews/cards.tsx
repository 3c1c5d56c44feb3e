/*
 * Draws interviews for lists in two looks: one with the day and hour beside a coloured panel, and
 * one with the avatar and the name. Either is a single button that hands the whole record to
 * onTap, so where a press leads is up to the caller. The second look has no margin or background
 * of its own, because its two wrappers supply them: one around a single interview, the other
 * around a whole day. A day without a list still shows its heading.
 */
import type { ComponentChildren } from 'preact';
import { Avatar } from '../ui/NetworkImage.tsx';
import type { InterviewDayGroup, InterviewRecord } from './records.ts';

export interface InterviewCardProps {
  interview: InterviewRecord;
  /**
   * Gets the record and not just an id, so the caller can pick from it what it needs; the
   * management page takes the id.
   */
  onTap: (interview: InterviewRecord) => void;
}

/**
 * Each tone pairs the colour of the left edge with a background. Green gives its background by
 * value and so needs a second one for dark mode; the other two use named colours.
 */
const tones = {
  blue: 'border-brand bg-tint',
  green: 'border-good bg-[#ddfce9] dark:bg-[#1b3a28]',
  none: 'border-second bg-surface',
};

/**
 * The caller words the title and the subtitle and picks the tone, while the day, the hour and the
 * status label are taken from the interview.
 */
interface ScheduleProps extends InterviewCardProps {
  tone: keyof typeof tones;
  title: ComponentChildren;
  subtitle: ComponentChildren;
  statusClass?: string;
}

/** When, and with whom. */
export function InterviewScheduleCard({
  interview,
  tone,
  title,
  subtitle,
  statusClass = 'text-secondary',
  onTap,
}: ScheduleProps) {
  // These are ready texts and are shown as they come; nothing is formatted or converted here.
  const { interview_day, interview_hour, status_label } = interview;
  return (
    <button
      type="button"
      class="w-full mb-10 min-h-80 flex items-stretch rounded-8 overflow-hidden text-left active:opacity-60"
      onClick={() => onTap(interview)}
    >
      <span class="shrink-0 w-80 flex flex-col items-center justify-center gap-4 bg-surface">
        <span class="text-15 font-semibold">{interview_day}</span>
        <span class="text-13 text-secondary tabular-nums">{interview_hour}</span>
      </span>
      <span class={`grow min-w-0 py-10 pl-12 pr-10 flex items-center gap-10 border-l-4 ${tones[tone]}`}>
        <span class="grow min-w-0">
          <span class="block truncate text-15 font-medium leading-[1.4]">{title}</span>
          <span class="mt-5 line-clamp-2 break-words text-13 text-secondary">{subtitle}</span>
        </span>
        <span class={`shrink-0 text-12 ${statusClass}`}>{status_label}</span>
      </span>
    </button>
  );
}

/** Whom one talked to, and what became of it. */
function InterviewSummaryCard({ interview, onTap }: InterviewCardProps) {
  // Only the hour is shown, not the day: within PastDay the heading above the cards already tells
  // it.
  const { avatar, real_name, job_title, status_label, interview_hour } = interview;
  return (
    <button
      type="button"
      class="w-full min-h-80 flex items-center text-left active:opacity-60"
      onClick={() => onTap(interview)}
    >
      <span class="shrink-0 size-80 grid place-items-center">
        <Avatar src={avatar} name={real_name} size={60} />
      </span>
      <span class="grow min-w-0">
        <span class="block truncate text-16 font-medium leading-[1.4]">{real_name}</span>
        <span class="mt-4 line-clamp-2 break-words text-12 text-tertiary">{job_title}</span>
      </span>
      <span class="shrink-0 pl-10 pr-12 flex flex-col items-end gap-5 text-12 text-tertiary tabular-nums">
        <span>{status_label}</span>
        <span>{interview_hour}</span>
      </span>
    </button>
  );
}

/** The same on its own. */
export const SingleInterview = (props: InterviewCardProps) => (
  <div class="mb-10 rounded-10 bg-surface">
    <InterviewSummaryCard {...props} />
  </div>
);

/** A day that is over. */
export const PastDay = ({ group, onTap }: { group: InterviewDayGroup; onTap: InterviewCardProps['onTap'] }) => (
  <section class="mb-10 rounded-8 bg-surface">
    <h2 class="px-12 pt-12 text-16 font-semibold leading-[1.4]">{group.day}</h2>
    {group.list?.map((interview) => (
      <InterviewSummaryCard key={interview.id} interview={interview} onTap={onTap} />
    ))}
  </section>
);
