import { characterCount } from '../records/characters.ts';
import { useFieldSizing } from './useFieldSizing.ts';
import { type TypedText, useTypedText } from './useTypedText.ts';

interface Props extends TypedText<HTMLTextAreaElement> {
  /** What a screen reader calls the field. */
  label: string;
  hint?: string;
  /** Lines at the least; the field grows with its text. Without it the field fills its place and scrolls. */
  rows?: number;
  class?: string;
}

/** The one field for several lines, with how much of its limit is used. */
export function TextArea({ label, hint, rows, class: classes = '', ...typed }: Props) {
  const text = useTypedText(typed);
  useFieldSizing(text.ref, text.value, rows !== undefined);
  const count = characterCount(text.value);
  const { maxLength } = typed;
  return (
    <div class={`flex flex-col ${classes}`}>
      <textarea
        {...text}
        rows={rows}
        class={`w-full resize-none bg-transparent text-15 leading-[1.6] text-primary placeholder:text-tertiary ${
          rows ? '[field-sizing:content]' : 'grow min-h-0'
        }`}
        style={rows ? { minHeight: `${rows * 1.6}em` } : undefined}
        aria-label={label}
        placeholder={hint}
      />
      {maxLength !== undefined && (
        <p
          class={`shrink-0 pt-4 text-right text-12 tabular-nums ${count >= maxLength ? 'text-accent' : 'text-tertiary'}`}
        >
          {count}/{maxLength}
        </p>
      )}
    </div>
  );
}
