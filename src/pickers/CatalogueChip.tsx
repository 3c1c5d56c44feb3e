import { type ComponentChildren, toChildArray } from 'preact';

interface Props {
  label: string;
  /** None where a tap chooses and closes the page. */
  selected?: boolean;
  /** A strong mark covers the chip, a soft one tints it. */
  mark?: 'strong' | 'soft';
  disabled?: boolean;
  onClick: () => void;
}

const marks = {
  strong: 'bg-brand text-white',
  soft: 'bg-tint font-bold text-link',
};

/** An entry of the catalogue; long names are set smaller, so that two fit side by side. */
export const CatalogueChip = ({ label, selected, mark = 'strong', disabled, onClick }: Props) => (
  <button
    type="button"
    aria-pressed={selected}
    disabled={disabled}
    class={`thumb min-w-0 min-h-40 px-4 py-4 rounded-4 leading-[1.25] break-words ${
      label.length > 6 ? 'text-11' : 'text-13'
    } ${selected ? marks[mark] : disabled ? 'bg-second text-tertiary opacity-60' : 'bg-subtle active:bg-second'}`}
    onClick={onClick}
  >
    {label}
  </button>
);

/** The entries of one department, two in a row. Laid out when it comes near; until then its height is worked out. */
export const ChipBlock = ({ title, children }: { title: string; children: ComponentChildren }) => (
  <div
    class="pt-20 [content-visibility:auto]"
    style={{ containIntrinsicBlockSize: `auto ${21 + 50 * Math.ceil(toChildArray(children).length / 2)}px` }}
  >
    <h2 class="pb-10 text-16 font-semibold leading-[21px]">{title}</h2>
    <div class="grid grid-cols-2 gap-10">{children}</div>
  </div>
);
