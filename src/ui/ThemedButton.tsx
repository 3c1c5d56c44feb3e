import type { ComponentChildren } from 'preact';

interface Props {
  label: ComponentChildren;
  /** None: the button is disabled. */
  onClick?: (() => unknown) | null;
  kind?: 'filled' | 'outlined';
  /** In place of the brand colour of a filled button. */
  background?: string;
  disabled?: boolean;
  class?: string;
}

/** The app's button: as wide as its place, 44 high, taller when its text needs it. */
export function ThemedButton({ label, onClick, kind = 'filled', background, disabled, class: classes = '' }: Props) {
  return (
    <button
      type="button"
      class={`button button-${kind} ${classes}`}
      style={background && { background }}
      disabled={disabled || !onClick}
      onClick={() => void onClick?.()}
    >
      {label}
    </button>
  );
}
