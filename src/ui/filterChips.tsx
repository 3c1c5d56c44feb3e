import type { ComponentChildren } from 'preact';

/** Chips of equal size, three in a row. */
export const FilterChipGrid = ({ label, children }: { label?: string; children: ComponentChildren }) => (
  <fieldset aria-label={label} class="grid grid-cols-3 gap-10">
    {children}
  </fieldset>
);

interface Props {
  chosen: boolean;
  onClick(): void;
  children: ComponentChildren;
}

export const FilterChip = ({ chosen, onClick, children }: Props) => (
  <button
    type="button"
    aria-pressed={chosen}
    class={`w-full aspect-[2.5] min-h-44 px-4 rounded-8 text-14 leading-[1.25] break-words ${chosen ? 'bg-tint text-link font-semibold' : 'bg-chip'}`}
    onClick={onClick}
  >
    {children}
  </button>
);
