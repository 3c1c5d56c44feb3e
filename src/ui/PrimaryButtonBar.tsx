import { ThemedButton } from './ThemedButton.tsx';

/** The main action of a form page, at its lower end. Without `onClick` it is disabled. */
export const PrimaryButtonBar = ({ caption, onClick }: { caption: string; onClick?: (() => unknown) | null }) => (
  <div class="shrink-0 px-15 py-10">
    <ThemedButton class="w-full" label={caption} onClick={onClick} />
  </div>
);
