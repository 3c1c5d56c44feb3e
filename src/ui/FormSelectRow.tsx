import { characterCount, shortened } from '../records/characters.ts';
import { Icon } from './Icon.tsx';

interface Props {
  title: string;
  value?: string | null;
  /** False marks the row: something that the form needs is missing. */
  filled: boolean;
  placeholder?: string;
  onClick(): unknown;
}

/** The row is two lines high at most; a picked list of cities can be far longer. */
const fitting = (value: string) => (characterCount(value) < 42 ? value : shortened(value, 40));

/** A row of a form that opens a picker or an editor. */
export function FormSelectRow({ title, value, filled, placeholder = '请选择', onClick }: Props) {
  return (
    <button
      type="button"
      class="w-full py-15 text-left bg-surface border-b-[0.5px] border-second active:opacity-60"
      onClick={() => void onClick()}
    >
      <span class="block text-14 text-secondary">{title}</span>
      <span class="mt-15 flex items-start gap-10">
        {value ? (
          <span class="grow min-w-0 text-16 leading-[1.5] line-clamp-2 break-words">{fitting(value)}</span>
        ) : (
          <span class="grow min-w-0 text-16 leading-[1.5] text-faint">{placeholder}</span>
        )}
        <span class="mt-4 flex text-tertiary">
          {!filled && <Icon name="warning" label="待完善" class="text-accent" />}
          <Icon name="chevronRight" />
        </span>
      </span>
    </button>
  );
}
