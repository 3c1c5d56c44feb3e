/*
 * Draws a list of entries as cards, with a button below that asks for another. It holds no state:
 * adding and removing are reported to the owner, who passes a new list in.
 */
import type { ComponentChildren } from 'preact';
import { Icon } from '../../ui/Icon.tsx';
import { StepCard } from './StepPage.tsx';

interface Props<T> {
  entries: readonly T[];
  /** Begins the first card. */
  heading: ComponentChildren;
  /** Names every further one, together with its place. */
  name: string;
  /**
   * Gets the index counted from 0, while the header shows it counted from 1: the card at index 1
   * is titled with `name` and 2. Cards are keyed by this index, so state kept inside a row would
   * stay with the place and not move with its entry when an earlier card goes.
   */
  rows: (entry: T, index: number) => ComponentChildren;
  addLabel: string;
  onAdd: () => void;
  /**
   * Gets the same index from 0, and never 0 itself, as the first card has the heading instead of a
   * delete button.
   */
  onRemove: (index: number) => void;
}

/** A card for each entry; all but the first can be taken away again. */
export const EntryCards = <T,>({ entries, heading, name, rows, addLabel, onAdd, onRemove }: Props<T>) => (
  <>
    {entries.map((entry, index) => (
      <StepCard key={index}>
        {index === 0 ? (
          heading
        ) : (
          <header class="pt-6 flex items-center justify-between">
            <h2 class="text-16 font-semibold">{`${name}${index + 1}`}</h2>
            <button
              type="button"
              aria-label={`删除${name}${index + 1}`}
              class="size-44 -mr-12 grid place-items-center text-tertiary active:opacity-50"
              onClick={() => onRemove(index)}
            >
              <Icon name="trash" size={18} />
            </button>
          </header>
        )}
        {rows(entry, index)}
      </StepCard>
    ))}
    <button
      type="button"
      class="min-h-44 flex items-center justify-center gap-6 text-14 text-link active:opacity-60"
      onClick={onAdd}
    >
      <Icon name="addCircle" size={18} />
      {addLabel}
    </button>
  </>
);
