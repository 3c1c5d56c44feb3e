/*
 * Draws the pieces that reports are put together from: cards, a dial, titles with tags, bars,
 * tabs, notices and list points. The components keep no state: what they show comes in as props
 * and taps go out through callbacks, so the page that uses them decides what is selected or tried
 * again. Colours arrive either as a Tone, whose classes style a text and its ground together, or
 * as a plain CSS colour that is set as an inline style.
 */
import type { ComponentChildren } from 'preact';
import { Icon } from '../ui/Icon.tsx';
import { ActivitySpinner } from '../ui/Spinner.tsx';
import { type Tone, tones } from './reportTones.ts';

/**
 * What a given `class` does depends on the component: BlueCard adds it to its own classes,
 * ReportCard lets it take the place of the default padding.
 */
interface PartProps {
  class?: string;
  children: ComponentChildren;
}

/** The head of a report: white on deep blue in both themes. */
export const BlueCard = ({ class: classes = '', children }: PartProps) => (
  <section
    class={`p-18 rounded-18 bg-linear-to-br from-navy to-[#001a5f] text-white shadow-[0_6px_16px_rgb(0_47_167/0.25)] ${classes}`}
  >
    {children}
  </section>
);

/** A score in the middle of its dial. */
export const Dial = ({ score, unit, children }: { score: number; unit: string; children: ComponentChildren }) => (
  <div class="relative shrink-0">
    {children}
    <p aria-hidden="true" class="absolute inset-0 flex flex-col items-center justify-center leading-[1.2]">
      <b class="text-28">{score}</b>
      <span class="text-11 text-white/60">{unit}</span>
    </p>
  </div>
);

/**
 * A caller that passes a class has to bring its own padding, as ReportNotice does, because the
 * default `px-15 py-6` is then gone.
 */
export const ReportCard = ({ class: classes = 'px-15 py-6', children }: PartProps) => (
  <section class={`rounded-12 bg-surface border border-second ${classes}`}>{children}</section>
);

interface TitleProps {
  title: string;
  tag?: string;
  tone?: Tone;
}

/**
 * The tone reaches only the tag, so without a tag it has no effect; the small bar before the title
 * keeps the report colour in either case.
 */
export const ReportSectionTitle = ({ title, tag, tone = tones.report }: TitleProps) => (
  <h3 class="mt-8 flex items-center gap-8 text-15 leading-[1.3] font-bold">
    <span class="w-3 h-14 rounded-2 bg-report" />
    {title}
    {tag && <Tag tone={tone}>{tag}</Tag>}
  </h3>
);

/**
 * Uses the tone's `text` and `ground` classes, which carry both themes, and leaves its `colour` to
 * the parts that need a CSS value.
 */
export const Tag = ({ tone, children }: { tone: Tone; children: ComponentChildren }) => (
  <span
    class={`shrink-0 inline-block px-6 py-2 rounded-4 text-left text-11 leading-[1.3] font-medium ${tone.text} ${tone.ground}`}
  >
    {children}
  </span>
);

/** Filled as far as the percentage goes. */
export const ShareBar = ({
  percent,
  colour,
  class: classes = '',
}: {
  /**
   * May lie outside 0 to 100, as the width is clamped: 130 fills the bar and -5 leaves it empty.
   */
  percent: number;
  /**
   * A CSS colour such as `tones.good.colour`, not a class name, since it becomes the inline
   * background.
   */
  colour: string;
  class?: string;
}) => (
  <span class={`block h-5 rounded-3 bg-second overflow-hidden ${classes}`}>
    <span
      class="block h-full rounded-3"
      style={{ width: `${Math.min(Math.max(percent, 0), 100)}%`, background: colour }}
    />
  </span>
);

interface TabsProps {
  labels: readonly string[];
  /**
   * Counts from 0 in `labels`; a number outside the list leaves no tab selected.
   */
  index: number;
  onSelect: (index: number) => void;
}

/**
 * The selection moves only when the caller passes a new `index` after `onSelect`. A tap on the
 * selected tab is reported too, so the handler has to bear being called with the present index.
 */
export const ReportTabs = ({ labels, index, onSelect }: TabsProps) => (
  <div role="tablist" class="p-4 flex rounded-12 bg-surface border border-second">
    {labels.map((label, i) => (
      <button
        key={i}
        type="button"
        role="tab"
        aria-selected={i === index}
        class={`thumb flex-1 min-h-40 rounded-9 text-13 ${i === index ? 'bg-navy font-bold text-white' : 'font-medium text-secondary'}`}
        onClick={() => onSelect(i)}
      >
        {label}
      </button>
    ))}
  </div>
);

interface NoticeProps {
  text: string;
  /** More will come by itself. */
  waiting?: boolean;
  /**
   * The label decides whether there is a button: `onAction` without it cannot be reached.
   */
  action?: string;
  /**
   * The result is dropped, so a handler that returns a promise has to deal with a rejection
   * itself.
   */
  onAction?: () => unknown;
}

/**
 * Only the paragraph has the role `status`, so a screen reader announces a changed text without
 * reading the button along with it.
 */
export const ReportNotice = ({ text, waiting, action, onAction }: NoticeProps) => (
  <ReportCard class="px-15 py-6 flex items-center gap-10">
    {waiting && (
      <span class="text-gold">
        <ActivitySpinner size={18} />
      </span>
    )}
    <p role="status" class="grow py-8 text-13 leading-[1.6] text-secondary">
      {text}
    </p>
    {action && (
      <button
        type="button"
        class={`shrink-0 min-h-44 -mr-15 px-15 text-13 font-semibold ${tones.report.text}`}
        onClick={() => onAction?.()}
      >
        {action}
      </button>
    )}
  </ReportCard>
);

/** A point of a list, behind a dot. */
export const Bullet = ({ colour, children }: { colour: string; children: ComponentChildren }) => (
  <p class="py-4 flex gap-8 text-13 leading-[1.6] text-secondary">
    <span class="shrink-0 mt-8 size-5 rounded-3" style={{ background: colour }} />
    <span class="min-w-0 break-words">{children}</span>
  </p>
);

/** Says that the AI is at work, in place of the report. */
export const AiAtWork = ({ title, text, children }: { title: string; text: string; children: ComponentChildren }) => (
  <div role="status" class="h-full min-h-320 px-30 flex flex-col items-center justify-center gap-14 text-center">
    <span class="size-88 grid place-items-center rounded-24 bg-linear-to-br from-navy to-[#001a5f] text-[#f9dda4] shadow-[0_8px_20px_rgb(0_47_167/0.3)]">
      <Icon name="sparkles" size={40} />
    </span>
    <b class="mt-6 text-17">{title}</b>
    <p class="text-13 leading-[1.6] text-secondary whitespace-pre-line">{text}</p>
    {children}
  </div>
);

/**
 * Leaving out `onClick` is the way to block the button: it is then disabled and faded.
 */
export const OutlinedPill = ({ label, onClick }: { label: ComponentChildren; onClick?: () => unknown }) => (
  <button
    type="button"
    disabled={!onClick}
    class="min-h-44 px-24 inline-flex items-center gap-6 rounded-22 border border-gold bg-surface text-13 font-semibold disabled:opacity-60 text-gold"
    onClick={() => onClick?.()}
  >
    {label}
  </button>
);

export const ReportFootnote = ({ children }: { children: ComponentChildren }) => (
  <p class="px-20 pt-6 text-center text-11 leading-[1.6] text-tertiary">{children}</p>
);
