import { Icon, type IconName } from './Icon.tsx';

interface Props {
  icon: IconName;
  label: string;
  /** For what is on or off. */
  pressed?: boolean;
  onClick: () => unknown;
}

/** A button at the right end of a title bar. */
export const TitleAction = ({ icon, label, pressed, onClick }: Props) => (
  <button
    type="button"
    aria-label={label}
    aria-pressed={pressed}
    class={`w-44 h-56 last:w-54 last:pr-10 grid place-items-center active:opacity-40 ${pressed ? 'text-link' : ''}`}
    onClick={() => void onClick()}
  >
    <Icon name={icon} size={22} fill={pressed ? 'currentColor' : 'none'} />
  </button>
);
