import type { ComponentChildren } from 'preact';
import { Icon, type IconName } from '../../ui/Icon.tsx';
import { InfoLine } from '../../ui/InfoLine.tsx';
import { Avatar } from '../../ui/NetworkImage.tsx';

interface Props {
  name: string | null;
  avatar: string | null;
  /** 1 a man, 2 a woman; others keep it to themselves. */
  sex?: number | null;
  /** In small letters after the name. */
  aside?: ComponentChildren;
  /** Years of work, education, salary: what is compared first. */
  facts: ComponentChildren[];
  /** Lines, tags and a foot. */
  children: ComponentChildren;
  onTap: () => void;
}

/** A candidate in any of the recruiter's lists. */
export const PersonCard = ({ name, avatar, sex, aside, facts, children, onTap }: Props) => (
  <button
    type="button"
    class="block w-[calc(100%-24px)] mx-12 mt-10 p-15 rounded-12 bg-surface text-left active:bg-second contain-content"
    onClick={onTap}
  >
    <span class="flex items-center gap-12">
      <span class="flex-1 min-w-0">
        <span class="flex items-baseline gap-8 text-12 text-tertiary whitespace-nowrap">
          <b class="truncate text-16 font-semibold text-primary">{name}</b>
          {aside}
        </span>
        <InfoLine texts={facts} class="mt-6 text-12" />
      </span>
      <span class="relative shrink-0">
        <Avatar src={avatar} name={name} size={45} />
        <SexMark sex={sex} />
      </span>
    </span>
    {children}
  </button>
);

const marks = [
  { sign: '♂', label: '男', ground: 'bg-brand' },
  { sign: '♀', label: '女', ground: 'bg-[#c93a6f]' },
];

export function SexMark({ sex }: { sex?: number | null }) {
  const mark = marks[(sex ?? 0) - 1];
  return mark ? (
    <span
      role="img"
      aria-label={mark.label}
      class={`absolute -right-2 -bottom-2 size-16 grid place-items-center rounded-full border-2 border-surface text-10 leading-none text-white ${mark.ground}`}
    >
      {mark.sign}
    </span>
  ) : null;
}

interface LineProps {
  icon?: IconName;
  text: string | null;
  /** How many lines a long text may take. */
  lines?: 1 | 2 | 4;
}

const clamps = { 1: 'line-clamp-1', 2: 'line-clamp-2', 4: 'line-clamp-4' };

/** One thing about the person; without a text there is no line. */
export const PersonLine = ({ icon, text, lines = 1 }: LineProps) =>
  text ? (
    <span class="mt-8 flex gap-6 text-13 leading-[1.5] text-secondary">
      {icon && <Icon name={icon} size={15} class="mt-2 text-tertiary" />}
      <span class={`min-w-0 break-words ${clamps[lines]}`}>{text}</span>
    </span>
  ) : null;

/** Below the person: what this list is about, and when it was; the time gives way to a long text. */
export const PersonFoot = ({ time, children }: { time?: string | null; children?: ComponentChildren }) => (
  <span class="mt-12 pt-10 flex flex-wrap items-center gap-x-8 border-t-[0.5px] border-second text-13 text-secondary">
    <span class="min-w-0 flex items-center gap-8">{children}</span>
    {time && <time class="ml-auto text-12 text-tertiary">{time}</time>}
  </span>
);
