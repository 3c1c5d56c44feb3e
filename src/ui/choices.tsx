import type { ComponentChildren } from 'preact';
import { Icon } from './Icon.tsx';

interface ChoiceProps {
  selected: boolean;
  onClick: () => void;
}

/** One of two or three large answers that stand side by side. */
export const SelectableOptionCard = ({ title, selected, onClick }: ChoiceProps & { title: string }) => (
  <button
    type="button"
    aria-pressed={selected}
    class={`relative grow basis-0 min-w-0 px-12 py-16 rounded-8 border-2 text-18 font-semibold leading-[1.3] shadow-sm ${
      selected ? 'border-brand bg-surface text-primary' : 'border-transparent bg-second text-secondary'
    }`}
    onClick={onClick}
  >
    {title}
    {selected && <Icon name="checkCircle" class="absolute top-4 right-4 text-brand" />}
  </button>
);

/** One value of a filter. */
export const FilterChip = ({ label, selected, onClick }: ChoiceProps & { label: string }) => (
  <button
    type="button"
    aria-pressed={selected}
    class={`min-w-0 px-4 rounded-6 text-14 leading-[1.25] line-clamp-2 break-words ${
      selected ? 'bg-brand/8 dark:bg-brand/25 font-semibold text-brand dark:text-brand-300' : 'bg-subtle text-primary'
    }`}
    onClick={onClick}
  >
    {label}
  </button>
);

/** Three columns of chips, each 2.5 times as wide as high; higher where enlarged text needs it. */
export const FilterChipGrid = ({ children }: { children: ComponentChildren }) => (
  <div class="grid grid-cols-3 gap-10 *:aspect-[2.5] *:min-h-40">{children}</div>
);

/** Marks one of several rows, or what was agreed to. */
export const CheckMark = ({ checked }: { checked: boolean }) => (
  <span
    class={`shrink-0 size-18 grid place-items-center rounded-full border border-brand ${checked ? 'bg-brand text-on-brand' : 'text-transparent'}`}
  >
    <Icon name="check" size={12} strokeWidth={3} />
  </span>
);
