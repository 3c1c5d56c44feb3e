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
    {selected && <Icon name="checkCircle" class="absolute top-4 right-4 text-link" />}
  </button>
);

/** Marks one of several rows, or what was agreed to. */
export const CheckMark = ({ checked }: { checked: boolean }) => (
  <span
    class={`shrink-0 size-18 grid place-items-center rounded-full border border-brand ${checked ? 'bg-brand text-on-brand' : 'text-transparent'}`}
  >
    <Icon name="check" size={12} strokeWidth={3} />
  </span>
);
