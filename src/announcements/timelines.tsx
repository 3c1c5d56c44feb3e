/*
 * Draws two cards of dated steps, one for a single recruitment and one with a titled block per
 * recruitment of the institution. Both hand their steps and the id of the open announcement to the
 * same list, which compares ids and lets each entry decide whether it is marked, can be tapped or
 * is plain text.
 */
import type { ComponentChildren } from 'preact';
import { pushLocation } from '../pages/index.ts';
import { Icon } from '../ui/Icon.tsx';
import type { AnnouncementHistoryGroup } from './records.ts';

interface Step {
  readonly id: number | null;
  readonly type: string | null;
  readonly create_time: string | null;
}

const TimelineCard = ({ title, children }: { title: string; children: ComponentChildren }) => (
  <section class="mx-10 mt-10 px-10 pb-16 rounded-8 bg-surface">
    <h2 class="h-48 mb-16 flex items-center border-b border-second text-16 font-semibold">{title}</h2>
    {children}
  </section>
);

interface Props {
  /** The announcement on whose page this stands. */
  shownId: number;
}

/** What was published on this recruitment so far. */
export const AnnouncementProcessTimeline = ({ steps, shownId }: Props & { steps: readonly Step[] }) => (
  <TimelineCard title="本篇招聘公告流程进展">
    <Steps steps={steps} shownId={shownId} />
  </TimelineCard>
);

/** The other recruitments of the same institution. */
export const AnnouncementHistoryTimeline = ({
  groups,
  shownId,
}: Props & { groups: readonly AnnouncementHistoryGroup[] }) => (
  <TimelineCard title="更多招聘公告">
    {groups.map(({ title, process }, index) => (
      <div key={index} class="mt-16 first-of-type:mt-0">
        <h3 class="mb-10 truncate text-14 font-semibold">{title}</h3>
        <Steps steps={process ?? []} shownId={shownId} />
      </div>
    ))}
  </TimelineCard>
);

/**
 * Each entry draws its own piece of the dashed line. The first piece starts at 14, just inside the
 * dot that reaches from 7 to 15, so nothing sticks out above it. The dot comes after the line and
 * has a background, so it covers the line where they meet.
 */
const Steps = ({ steps, shownId }: Props & { steps: readonly Step[] }) => (
  <ol>
    {steps.map((step, index) => (
      <li key={step.id ?? index} class="relative pl-16">
        <span
          class={`absolute left-3 bottom-0 border-l border-dashed border-faint ${index === 0 ? 'top-14' : 'top-0'}`}
        />
        <span class="absolute left-0 top-7 size-8 rounded-full border-2 border-brand bg-surface" />
        <TimelineStep step={step} isShown={step.id === shownId} isLast={index === steps.length - 1} />
      </li>
    ))}
  </ol>
);

const TimelineStep = ({ step, isShown, isLast }: { step: Step; isShown: boolean; isLast: boolean }) => {
  const text = (
    <>
      <span class="flex items-center gap-10 text-14 font-semibold leading-[22px]">
        {step.type}
        {isShown ? (
          <span class="px-4 rounded-4 bg-tint text-10 leading-[16px] font-medium text-link">本篇</span>
        ) : (
          step.id && <Icon name="chevronRight" size={16} class="-ml-6 text-tertiary" />
        )}
      </span>
      <span class="mt-4 block text-12 text-tertiary">{step.create_time}</span>
    </>
  );
  // The gap to the next entry is padding, which counts in the height of the li, so the dashed line
  // runs through it without a break.
  const look = `block w-full text-left ${isLast ? 'pb-2' : 'pb-16'}`;
  // The open announcement needs no way to itself, and a step without an id has no page to go to.
  return isShown || !step.id ? (
    <div class={look}>{text}</div>
  ) : (
    <button
      type="button"
      class={`${look} active:opacity-60`}
      onClick={() => void pushLocation('/gongzhao/detail', step.id)}
    >
      {text}
    </button>
  );
};
