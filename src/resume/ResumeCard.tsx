/*
 * Provides the two kinds of card that resume sections are drawn on, and two bodies to fill them: a
 * line of counts and a row of certificate labels. Both cards share one look and one header, but a
 * tap means different things: one card is a single button, the other has a button for its head and
 * one for each entry. Nothing here holds state. What a handler returns is dropped, so a handler
 * that fails has to deal with that itself.
 */
import type { ComponentChildren } from 'preact';
import { Icon, type IconName } from '../ui/Icon.tsx';

interface HeaderProps {
  title: string;
  icon: IconName;
  /** Says that something is still missing here. */
  warns?: boolean;
}

/**
 * Built of spans because it stands inside a button, where HTML allows no block elements such as
 * div or h2.
 */
const CardHeader = ({ title, icon, warns }: HeaderProps) => (
  <span class="flex items-center">
    <span class="flex-1 text-16 font-semibold leading-[1.4]">{title}</span>
    {warns && <Icon name="warning" size={18} label="待完善" class="mr-8 text-accent" />}
    <Icon name={icon} size={18} class="text-tertiary" />
  </span>
);

interface CardProps extends HeaderProps {
  onClick: () => unknown;
  /**
   * Also drawn inside the button, so it may hold no button or link of its own. Without it the gap
   * below the header goes as well.
   */
  children?: ComponentChildren;
}

const cardLook = 'w-full px-20 border-b border-second bg-surface';

/** A section that is edited as a whole: a tap anywhere opens it. */
export const ResumeCard = ({ onClick, children, ...header }: CardProps) => (
  <button type="button" class={`${cardLook} py-20 block text-left active:bg-subtle`} onClick={() => void onClick()}>
    <CardHeader {...header} />
    {children && <span class="mt-12 block">{children}</span>}
  </button>
);

/**
 * An entry without an id is keyed by its place, "at 0" for the first, so that several new ones
 * don't share the key null.
 */
interface ListProps<T> {
  title: string;
  /**
   * Null, undefined and an empty list all leave just the head, from which a first entry can still
   * be added.
   */
  entries: readonly T[] | null | undefined;
  onAdd: () => unknown;
  onOpen: (entry: T) => unknown;
  children: (entry: T) => ComponentChildren;
}

/** A section of several entries: its head adds one, each entry opens itself. */
export const ResumeListCard = <T extends { id: number | null }>(props: ListProps<T>) => (
  <section class={`${cardLook} py-8`}>
    <button
      type="button"
      aria-label={`添加${props.title}`}
      class="w-full py-12 block text-left active:opacity-60"
      onClick={() => void props.onAdd()}
    >
      <CardHeader title={props.title} icon="add" />
    </button>
    {props.entries?.map((entry, i) => (
      <button
        key={entry.id ?? `at ${i}`}
        type="button"
        class="w-full py-8 flex items-start gap-10 text-left active:opacity-60"
        onClick={() => void props.onOpen(entry)}
      >
        <span class="flex-1 min-w-0">{props.children(entry)}</span>
        <Icon name="chevronRight" size={18} class="mt-2 text-tertiary" />
      </button>
    ))}
  </section>
);

/** "共发表论文 3 篇，第一作者 2 篇", with the numbers to be seen first. */
export const SummaryLine = ({ parts }: { parts: readonly (string | number)[] }) => (
  <span class="block text-14 leading-[1.5] text-secondary">
    {parts.map((part) =>
      typeof part === 'number' ? <span class="mx-4 font-bold text-link">{part}</span> : <span>{part}</span>,
    )}
  </span>
);

const HINT = '添加证书信息，提升简历初筛概率';

/**
 * Each label is its own key, so the labels must differ. An empty list is answered with the hint,
 * so the caller needs no case for it.
 */
export const CertificateTexts = ({ labels }: { labels: readonly string[] }) =>
  labels.length > 0 ? (
    <span class="flex flex-wrap gap-x-12 gap-y-5 text-14 leading-[1.5] text-secondary">
      {labels.map((label) => (
        <span key={label}>{label}</span>
      ))}
    </span>
  ) : (
    <span class="flex items-center gap-6 text-14 text-tertiary">
      <Icon name="warning" size={16} class="text-accent" />
      {HINT}
    </span>
  );
