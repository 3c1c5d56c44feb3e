/*
 * Draws a button whose label and arrow change colour while a filter is active; the parent supplies
 * both the text and that flag.
 */
import { Icon } from './Icon.tsx';

interface Props {
  label: string;
  isActive: boolean;
  /**
   * May return a promise; the result is discarded and not awaited.
   */
  onClick: () => unknown;
}

/** Opens what narrows a list, and says what does. */
export const FilterButton = ({ label, isActive, onClick }: Props) => (
  <button
    type="button"
    class={`min-w-0 h-full flex items-center justify-center gap-2 active:opacity-60 ${isActive ? 'font-semibold text-link' : ''}`}
    onClick={() => void onClick()}
  >
    <span class="truncate">{label}</span>
    <Icon name="chevronDown" size={14} class={isActive ? '' : 'text-tertiary'} />
  </button>
);
