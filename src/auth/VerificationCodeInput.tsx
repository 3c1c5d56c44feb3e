import { useRef, useState } from 'preact/hooks';
import { MOVEMENT, useSetUp } from '../pages/index.ts';

export const CODE_LENGTH = 4;

const digitsOf = (text: string) => text.replace(/\D/g, '').slice(0, CODE_LENGTH);

/** Wherever the boxes are tapped, typing and deleting go on at the last digit. */
function stayAtEnd(input: HTMLInputElement): void {
  const { length } = input.value;
  if (input.selectionStart !== length) input.setSelectionRange(length, length);
}

interface Props {
  code: string;
  onChange: (code: string) => void;
  /** All digits are there: by typing, pasting, or from the message that brought them. */
  onCompleted: (code: string) => void;
  /** As heavy as the page's other texts. */
  digitWeight: number;
}

/** Four boxes over one field, so that the phone offers the code of a message as for any other field. */
export function VerificationCodeInput({ code, onChange, onCompleted, digitWeight }: Props) {
  const field = useRef<HTMLInputElement>(null);
  const [focused, setFocused] = useState(false);
  useSetUp(() => {
    const opened = setTimeout(() => field.current?.focus({ preventScroll: true }), MOVEMENT);
    return () => clearTimeout(opened);
  });

  const handleTextChanged = (input: HTMLInputElement) => {
    const digits = digitsOf(input.value);
    input.value = digits;
    if (digits === code) return;
    onChange(digits);
    if (digits.length < CODE_LENGTH) return;
    input.blur();
    onCompleted(digits);
  };

  return (
    <div class="relative h-52">
      <div aria-hidden class="h-full flex justify-around">
        {Array.from({ length: CODE_LENGTH }, (_, i) => (
          <div
            key={i}
            class={`w-45 grid place-items-center rounded-5 border text-20 leading-[1.3] ${
              i === code.length ? 'border-brand' : 'border-outline'
            }`}
            style={{ fontFamily: 'DINPro, var(--font-sans)', fontWeight: digitWeight }}
          >
            {code[i] ??
              (focused && i === code.length && (
                <span class="w-1 h-24 bg-brand animate-[fade-in_500ms_ease-in-out_infinite_alternate]" />
              ))}
          </div>
        ))}
      </div>
      <input
        ref={field}
        class="absolute inset-0 w-full opacity-0"
        aria-label="验证码"
        inputMode="numeric"
        autoComplete="one-time-code"
        enterKeyHint="done"
        value={code}
        onInput={(event) => handleTextChanged(event.currentTarget)}
        onSelect={(event) => stayAtEnd(event.currentTarget)}
        // A key that comes with the tap is quicker than the event above.
        onKeyDown={(event) => stayAtEnd(event.currentTarget)}
        onFocus={() => setFocused(true)}
        onBlur={() => setFocused(false)}
      />
    </div>
  );
}
