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
    class={`thumb min-w-0 px-4 py-4 rounded-4 leading-[1.25] break-words ${
      label.length > 6 ? 'text-11' : 'text-13'
    } ${selected ? marks[mark] : disabled ? 'bg-second text-tertiary opacity-60' : 'bg-subtle active:bg-second'}`}
    onClick={onClick}
  >
    {label}
  </button>
);

/**
 * The entries of one department, two in a row. Laid out when it comes near; until then its height is worked out, in em
 * (of 10 px), since the text may be larger.
 */
export const ChipBlock = ({ title, children }: { title: string; children: ComponentChildren }) => (
  <div
    class="pt-20 text-10 [content-visibility:auto]"
    style={{
      containIntrinsicBlockSize: `auto calc(2.1em + ${Math.ceil(toChildArray(children).length / 2)} * (4em + 10px))`,
    }}
  >
    <h2 class="pb-10 text-16 font-semibold leading-[1.3125]">{title}</h2>
    <div class="grid grid-cols-2 auto-rows-[minmax(4em,auto)] gap-10">{children}</div>
  </div>
);
