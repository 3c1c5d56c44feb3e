/*
 * Gives the steps of the resume form their common look: a page frame with title bar, scrolling
 * cards and a fixed bottom bar, and the parts the cards are built from. A step puts a StepCard
 * into StepPage and fills it with a heading and rows. Nothing here holds an answer: rows show the
 * value they are given and report a tap.
 */
import type { ComponentChildren } from 'preact';
import { ResumeView } from '../../subjects/resume/ResumeView.tsx';
import { CommonTitleBar } from '../../ui/CommonTitleBar.tsx';
import { Icon } from '../../ui/Icon.tsx';
import { ThemedStatusBar } from '../../ui/ThemedStatusBar.tsx';
import { Entrance } from '../Entrance.tsx';

interface Props {
  /**
   * Stands outside ResumeView, like the bottom bar, so both are there whatever ResumeView shows in
   * between.
   */
  title: string;
  /** Leads to the next step. */
  bottom: ComponentChildren;
  /**
   * Handed to ResumeView inside a function, which leaves it to ResumeView whether and when the
   * cards are drawn.
   */
  children: ComponentChildren;
}

/**
 * One of the four steps to a first resume: cards on a coloured ground. They come with what is stored, and with what was
 * entered earlier.
 */
export function StepPage({ title, bottom, children }: Props) {
  // `min-h-0` lets the middle part become smaller than its content and scroll; without it long
  // cards would push the bottom bar out of view.
  return (
    <ThemedStatusBar light>
      <main class="h-full flex flex-col bg-subtle bg-linear-to-b from-band to-subtle to-60%">
        <CommonTitleBar
          title={title}
          withStatusBarPadding
          showDivider={false}
          backgroundColor="transparent"
          titleColor="#fff"
          backIconColor="#fff"
        />
        <div class="flex-1 min-h-0 overflow-y-auto overscroll-y-contain">
          <ResumeView>
            {() => (
              <Entrance kind="form" class="px-15 pt-5 pb-20 flex flex-col gap-12">
                {children}
              </Entrance>
            )}
          </ResumeView>
        </div>
        <div class="shrink-0 pb-safe bg-surface">{bottom}</div>
      </main>
    </ThemedStatusBar>
  );
}

/**
 * The last child loses its bottom line, so rows have to be direct children of the card. A fragment
 * around them is fine, a wrapping element is not.
 */
export const StepCard = ({ children }: { children: ComponentChildren }) => (
  <section class="px-15 rounded-12 bg-surface *:last:border-b-0">{children}</section>
);

interface HeadingProps {
  title: string;
  note: string;
  picture: ComponentChildren;
}

/**
 * The negative margin cancels the side padding of the card so that the tint reaches its edges, and
 * the padding then brings the text back in line with the rows.
 */
export const StepHeading = ({ title, note, picture }: HeadingProps) => (
  <header class="-mx-15 px-15 pt-15 pb-10 flex items-center gap-10 rounded-t-12 bg-linear-to-b from-brand/10 to-transparent">
    <div class="grow min-w-0">
      <h2 class="text-20 font-semibold leading-[1.3] break-words">{title}</h2>
      <p class="mt-6 text-12 leading-[1.4] text-secondary">{note}</p>
    </div>
    {picture}
  </header>
);

/**
 * Shared by StepField and StepRow, so that both kinds line up within one card.
 */
const ROW = 'w-full min-h-54 py-8 flex items-center gap-15 text-left border-b-[0.5px] border-second';
const LABEL = 'shrink-0 text-15';

/** A row that is answered where it stands. */
export const StepField = ({ label, children }: { label: string; children: ComponentChildren }) => (
  <div class={ROW}>
    <span class={LABEL}>{label}</span>
    <div class="grow min-w-0 flex items-center justify-end">{children}</div>
  </div>
);

interface RowProps {
  label: string;
  /**
   * Null, undefined and '' all show the placeholder, in the paler colour.
   */
  value?: string | null;
  placeholder: string;
  /**
   * May return anything, such as the promise of a picker; the row drops the result, so failures
   * have to be handled by the caller.
   */
  onClick: () => unknown;
}

/** A row that opens a picker or an editor. */
export const StepRow = ({ label, value, placeholder, onClick }: RowProps) => (
  <button type="button" class={`${ROW} active:opacity-60`} onClick={() => void onClick()}>
    <span class={LABEL}>{label}</span>
    {/* Right-aligned text would lose its ellipsis: the text stands at the right as a block. */}
    <span class="grow min-w-0 flex justify-end">
      <span class={`text-15 leading-[1.4] line-clamp-2 break-words ${value ? '' : 'text-tertiary'}`}>
        {value || placeholder}
      </span>
    </span>
    <Icon name="chevronRight" class="shrink-0 -ml-5 text-tertiary" />
  </button>
);

interface PeriodProps {
  label: string;
  /** What each end shows, and what opens its picker. */
  start: [month: string | null, pick: () => unknown];
  /**
   * Same shape as `start`, so one loop can draw both ends.
   */
  end: [month: string | null, pick: () => unknown];
}

/**
 * The place in the pair tells the ends apart: index 0 is read out as the start, and index 1 as the
 * end, with the word for "to" in front. A start of '2020-9' with a null end shows the month, that
 * word and then the placeholder.
 */
export const StepPeriod = ({ label, start, end }: PeriodProps) => (
  <StepField label={label}>
    {[start, end].map(([month, pick], i) => (
      <>
        {i === 1 && <span class="text-14 text-secondary">至</span>}
        <button
          type="button"
          aria-label={`${i === 0 ? '开始' : '结束'}时间 ${month ?? ''}`}
          class={`min-h-44 px-10 last:pr-0 text-15 active:opacity-60 ${month ? '' : 'text-tertiary'}`}
          onClick={() => void pick()}
        >
          {month || '请选择'}
        </button>
      </>
    ))}
  </StepField>
);
