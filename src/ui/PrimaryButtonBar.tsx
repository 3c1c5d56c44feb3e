import type { ComponentChildren } from 'preact';
import { ThemedButton } from './ThemedButton.tsx';

interface Props {
  caption: ComponentChildren;
  onClick?: (() => unknown) | null;
}

/** The main action of a form page, at its lower end. Without `onClick` it is disabled. */
export const PrimaryButtonBar = ({ caption, onClick }: Props) => (
  <div class="shrink-0 px-15 py-10">
    <ThemedButton class="w-full" label={caption} onClick={onClick} />
  </div>
);
