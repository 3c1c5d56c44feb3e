import { Icon, type IconName } from './Icon.tsx';

/** Stands below the name, where a tap then leads to the sign-in. */
export const SESSION_ENDED = '登录已失效，点此重新登录';

interface CounterProps {
  label: string;
  value: number | string;
  onTap: () => unknown;
}

/** A number, what it counts, and the list behind it. */
export const Counter = ({ label, value, onTap }: CounterProps) => (
  <button
    type="button"
    class="flex-1 pt-16 flex flex-col items-center gap-2 active:opacity-50"
    onClick={() => void onTap()}
  >
    <span class="text-18 leading-[1.4] font-semibold tabular-nums">{value}</span>
    <span class="text-12 leading-[1.4] text-secondary">{label}</span>
  </button>
);

export interface FunctionTileProps {
  label: string;
  icon: IconName;
  /** What is still to be done there. */
  badge?: string | null | false;
  open: () => unknown;
}

export const FunctionTile = ({ label, icon, badge, open }: FunctionTileProps) => (
  <button
    type="button"
    class="relative min-w-0 px-2 py-12 flex flex-col items-center gap-8 active:opacity-60"
    onClick={() => void open()}
  >
    <Icon name={icon} size={28} strokeWidth={1.5} class="text-secondary" />
    <span class="text-13 leading-[1.4] text-balance">{label}</span>
    {badge && (
      <span class="absolute top-2 left-1/2 px-5 rounded-8 rounded-bl-none bg-urgent text-10 leading-16 font-medium text-white">
        {badge}
      </span>
    )}
  </button>
);
