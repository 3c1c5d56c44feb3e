import { characterCount, fitToLimit } from '../records/characters.ts';

/** What the rules below need of an input or textarea. */
export interface TextElement {
  value: string;
  selectionStart: number | null;
  setSelectionRange(start: number, end: number): void;
}

interface Listener {
  /** What stood in the field before. */
  value: string;
  /** In characters. */
  maxLength?: number;
  /** Letters and digits only: every stroke counts at once, also when the keyboard holds the word together. */
  isPlain?: boolean;
  /** What stands in the field while the input method still composes it; null once that is over. */
  onDraft(text: string | null): void;
  /** What the person has written; `isCleared` when the field's clear button emptied it. */
  onText(text: string, isCleared: boolean): void;
}

/** How a field's clear button tells itself apart from a deleted text: what a person types has 0 here. */
export const CLEARED = 1;

/**
 * Tells what was written from what is only on its way: an input method writes "hushi" before it becomes 护士, and a
 * search, a check or a limit that looked at those letters would be wrong.
 */
export function followTyping(listener: () => Listener) {
  let isDraft = false;

  const settle = (field: TextElement, isCleared = false) => {
    isDraft = false;
    const { value, maxLength = Number.POSITIVE_INFINITY, onDraft, onText } = listener();
    // A stored text may be longer than the field allows today: it can shrink, and loses nothing by itself.
    const limit = Math.max(maxLength, characterCount(value));
    const { text, caret } = fitToLimit(field.value, field.selectionStart ?? field.value.length, limit);
    if (text !== field.value) {
      field.value = text;
      field.setSelectionRange(caret, caret);
    }
    onDraft(null);
    onText(text, isCleared);
  };

  return {
    input(field: TextElement, { isComposing, detail }: Pick<InputEvent, 'isComposing' | 'detail'>) {
      isDraft = isComposing && !listener().isPlain;
      if (isDraft) listener().onDraft(field.value);
      else settle(field, detail === CLEARED);
    },
    /** The input method is done: with a word, or with nothing when it was called off. */
    compositionEnd(field: TextElement) {
      if (isDraft) settle(field);
    },
  };
}
