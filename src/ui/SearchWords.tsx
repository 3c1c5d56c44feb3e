/*
 * Draws a titled group of words as wrapping buttons; it holds no state, so picking and clearing
 * are left to the caller.
 */
import { Icon } from './Icon.tsx';

interface Props {
  title: string;
  /**
   * Each word is also the key of its button, so the list should hold no word twice.
   */
  words: readonly string[];
  onPick: (word: string) => void;
  /**
   * The clear button needs both this and at least one word; with an empty list only the title
   * remains.
   */
  onClear?: () => void;
}

/** Earlier or popular searches, to be had again with one tap. */
export const SearchWords = ({ title, words, onPick, onClear }: Props) => (
  <section class="px-15 pb-10">
    <div class="h-44 flex items-center justify-between">
      <h2 class="text-15 font-semibold">{title}</h2>
      {onClear && words.length > 0 && (
        <button
          type="button"
          aria-label="清空历史搜索"
          class="size-44 -mr-12 grid place-items-center text-tertiary active:opacity-40"
          onClick={onClear}
        >
          <Icon name="trash" size={18} />
        </button>
      )}
    </div>
    <div class="flex flex-wrap gap-10">
      {words.map((word) => (
        <button
          key={word}
          type="button"
          class="max-w-full min-h-44 px-14 rounded-8 bg-chip text-14 truncate active:opacity-50"
          onClick={() => onPick(word)}
        >
          {word}
        </button>
      ))}
    </div>
  </section>
);
