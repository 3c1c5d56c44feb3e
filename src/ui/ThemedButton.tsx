import type { ComponentChildren } from 'preact';
import { useOneAtATime } from './oneAtATime.ts';

interface Props {
  label: ComponentChildren;
  /** None: the button is disabled. While the promise that it returns is open, further taps do nothing. */
  onClick?: (() => unknown) | null;
  kind?: 'filled' | 'outlined';
  /** In place of the brand colour of a filled button. */
  background?: string;
  disabled?: boolean;
  class?: string;
}

/** The app's button: 44 high, taller when its text needs it. */
export function ThemedButton({ label, onClick, kind = 'filled', background, disabled, class: classes = '' }: Props) {
  const [press, running] = useOneAtATime(() => onClick?.());
  return (
    <button
      type="button"
      class={`button button-${kind} ${classes}`}
      style={background && { background }}
      disabled={disabled || !onClick}
      aria-busy={running || undefined}
      onClick={() => press()}
    >
      {label}
    </button>
  );
}
