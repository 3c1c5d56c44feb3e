/*
 * Draws the way of an accepted interview in four steps, from the acceptance to the result. It has
 * no clock and no state of its own: the caller passes the current time, progressOf works out from
 * it which steps are lit, and presses go back through the two callbacks. Which chip a step carries
 * depends on the fields of the record.
 */
import type { ComponentChildren } from 'preact';
import { InterviewCard } from './frame.tsx';
import { progressOf } from './progress.ts';
import { type CandidateInterviewRecord, FeedbackStatus } from './records.ts';

interface Props {
  interview: CandidateInterviewRecord;
  now: number;
  onSignIn: () => unknown;
  onAskForResult: () => unknown;
}

export function InterviewProgress({ interview, now, onSignIn, onAskForResult }: Props) {
  // While nobody has signed in, the chip for it is always there, but it can be pressed only when
  // canSignIn is true.
  const { canSignIn, isSigning, tookPlace } = progressOf(interview, now);
  // With no feedback asked for yet, the result chip can be pressed even before the interview took
  // place, only in a quieter tone. So onAskForResult has to cope with being called too early.
  const { signed, feedback_status, interview_result } = interview;
  return (
    <InterviewCard title="面试进度">
      <ol class="pt-10">
        <Step title="接受面试" hint="离面试开始3小时之前，可以无责取消面试" active />
        <Step title="面试签到" hint="你可在面试开始前2小时进行签到" active={isSigning}>
          {signed === 0 ? (
            <Chip onTap={canSignIn ? onSignIn : null} tone="brand">
              面试签到
            </Chip>
          ) : (
            <Chip>面试已签到</Chip>
          )}
        </Step>
        <Step title="面试进行" hint="面试进行中，有任何问题，你可以投诉" active={tookPlace} />
        <Step title="面试结果" hint="完成面试30天内可以向HR获取面试结果信息" active={tookPlace} isLast>
          {feedback_status === FeedbackStatus.none && (
            <Chip onTap={onAskForResult} tone={tookPlace ? 'plain' : 'quiet'}>
              面试结果
            </Chip>
          )}
          {feedback_status === FeedbackStatus.waiting && <Chip>等待反馈</Chip>}
          {feedback_status === FeedbackStatus.given && <Chip>面试结果：{interview_result}</Chip>}
        </Step>
      </ol>
    </InterviewCard>
  );
}

interface StepProps {
  title: string;
  hint: string;
  active: boolean;
  /**
   * Leaves out the line that leads down to the next dot.
   */
  isLast?: boolean;
  children?: ComponentChildren;
}

/**
 * The line has the colour of the step it starts from, so it can be lit while the next dot is still
 * grey. It begins at 6 and is 1 wide, which is the middle of a dot 13 wide, and it reaches 4 below
 * its own item because the next dot starts 4 down.
 */
const Step = ({ title, hint, active, isLast, children }: StepProps) => (
  <li class="relative pl-28 pb-20">
    {!isLast && <span class={`absolute left-6 top-12 -bottom-4 w-1 ${active ? 'bg-brand' : 'bg-second'}`} />}
    <span class={`absolute left-0 top-4 size-13 rounded-full ${active ? 'bg-brand' : 'bg-second'}`} />
    <h3 class={`text-15 font-semibold leading-[1.4] ${active ? '' : 'text-faint'}`}>{title}</h3>
    <p class={`mt-10 text-12 leading-[1.45] ${active ? 'text-tertiary' : 'text-faint'}`}>{hint}</p>
    {children}
  </li>
);

const tones = {
  brand: 'border-brand bg-surface text-link',
  plain: 'border-outline bg-subtle',
  quiet: 'border-outline bg-subtle text-tertiary',
};

interface ChipProps {
  /** None: it only tells how things stand. */
  onTap?: (() => unknown) | null;
  /**
   * Counts only together with onTap. The sign-in chip asks for brand, yet looks quiet as long as
   * it can't be pressed.
   */
  tone?: keyof typeof tones;
  children: ComponentChildren;
}

/**
 * Without a handler this is a plain span, not a disabled button, and may be lower: 32 instead of
 * the 44 kept for something to press.
 */
function Chip({ onTap, tone = 'quiet', children }: ChipProps) {
  const look = 'mt-10 inline-flex items-center px-12 py-4 rounded-4 border-[0.5px] text-12 text-left';
  if (!onTap) return <span class={`${look} min-h-32 ${tones.quiet}`}>{children}</span>;
  return (
    <button type="button" class={`${look} min-h-44 active:opacity-60 ${tones[tone]}`} onClick={() => void onTap()}>
      {children}
    </button>
  );
}
