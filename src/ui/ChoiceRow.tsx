import { Icon } from './Icon.tsx';

interface Props {
  label: string;
  selected: boolean;
  onClick: () => void;
}

/** One of several choices, each as wide as the page; the chosen one has a check mark. */
export const ChoiceRow = ({ label, selected, onClick }: Props) => (
  <button
    type="button"
    aria-pressed={selected}
    class={`w-full min-h-50 px-20 py-10 flex items-center gap-10 text-left active:bg-subtle ${
      selected ? 'text-16 font-semibold text-link' : 'text-15'
    }`}
    onClick={onClick}
  >
    <span class="flex-1 min-w-0 break-words">{label}</span>
    {selected && <Icon name="check" size={20} />}
  </button>
);
