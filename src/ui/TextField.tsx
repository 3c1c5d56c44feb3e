import type { ComponentChildren, RefObject } from 'preact';
import { useId } from 'preact/hooks';
import { Icon } from './Icon.tsx';
import { clearTextController, type TypedText, useTypedText } from './useTypedText.ts';

const looks = {
  /** A line below, as wide as the page. */
  line: 'min-h-45 border-b text-15',
  /** A frame of its own, for a form of several fields. */
  box: 'min-h-44 px-12 rounded-8 border bg-surface text-15',
  /** Nothing, for rows and bars that draw their own surroundings. */
  bare: 'min-h-44 border-0',
  search: 'min-h-44 pl-12 pr-10 rounded-22 border-0 bg-subtle text-14',
} as const;

export interface TextFieldProps extends TypedText<HTMLInputElement> {
  /** What a screen reader calls the field; a visible heading says the same. */
  label: string;
  hint?: string;
  /** What is wrong with the text. */
  error?: string | null;
  look?: keyof typeof looks;
  type?: 'text' | 'password' | 'tel' | 'search';
  inputMode?: 'text' | 'numeric' | 'decimal' | 'email' | 'url';
  autoComplete?: string;
  disabled?: boolean;
  /** What the keyboard's action key says. */
  enterKeyHint?: 'done' | 'next' | 'search' | 'send' | 'go';
  /** The action key; without it the keyboard goes. */
  onEnter?: () => unknown;
  onFocus?: () => void;
  clearable?: boolean;
  leading?: ComponentChildren;
  trailing?: ComponentChildren;
  class?: string;
}

/** The one field for a single line. `onChange` brings what was written, never the letters of an unfinished word. */
export function TextField(props: TextFieldProps) {
  const { label, hint, error, look = 'line', type = 'text', inputMode, clearable = true, disabled } = props;
  const isPlain = type === 'password' || type === 'tel' || (inputMode !== undefined && inputMode !== 'text');
  const text = useTypedText(props, isPlain);
  const errorId = useId();
  return (
    <div class={`min-w-0 ${props.class ?? ''}`}>
      <div
        class={`flex items-center gap-8 transition-colors ${looks[look]} ${
          error ? 'border-[#f44336]' : 'border-outline focus-within:border-brand'
        }`}
      >
        {props.leading}
        <input
          {...text}
          type={type as 'text'}
          class="grow min-w-0 self-stretch scroll-my-40 bg-transparent text-ellipsis text-primary placeholder:text-tertiary disabled:text-tertiary [&::-webkit-search-cancel-button]:hidden"
          aria-label={label}
          aria-invalid={error ? true : undefined}
          aria-describedby={error ? errorId : undefined}
          placeholder={hint}
          inputMode={inputMode}
          enterKeyHint={props.enterKeyHint ?? 'done'}
          autoComplete={props.autoComplete ?? 'off'}
          disabled={disabled}
          onFocus={props.onFocus}
          onKeyDown={(event) => {
            if (event.key !== 'Enter' || event.isComposing) return;
            if (props.onEnter) props.onEnter();
            else event.currentTarget.blur();
          }}
        />
        {clearable && !disabled && text.value !== '' && <ClearButton field={text.ref} />}
        {props.trailing}
      </div>
      {error && (
        <p id={errorId} role="alert" class="pt-6 text-12 leading-[1.4] text-error">
          {error}
        </p>
      )}
    </div>
  );
}

/** Keeps the keyboard open: whoever empties a field goes on typing. */
const ClearButton = ({ field }: { field: RefObject<HTMLInputElement | null> }) => (
  <button
    type="button"
    aria-label="清除"
    tabIndex={-1}
    class="shrink-0 size-44 -mr-12 grid place-items-center text-tertiary"
    onPointerDown={(event) => event.preventDefault()}
    onClick={() => {
      clearTextController(field.current);
      field.current?.focus();
    }}
  >
    <Icon name="clear" size={18} />
  </button>
);

type SearchFieldProps = Omit<TextFieldProps, 'look' | 'type' | 'leading'>;

export const SearchField = ({ class: classes = 'grow min-w-0', ...props }: SearchFieldProps) => (
  <TextField
    enterKeyHint="search"
    {...props}
    class={classes}
    look="search"
    type="search"
    leading={<Icon name="search" size={16} class="text-tertiary" />}
  />
);
