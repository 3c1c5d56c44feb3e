import { useOneAtATime } from './oneAtATime.ts';

interface Props {
  /** What it switches, for whoever does not see the row. */
  label: string;
  value: boolean;
  /** While a returned promise runs, further taps are left out. */
  onChange(value: boolean): unknown;
  activeColor?: string;
}

export function ToggleSwitch({ label, value, onChange, activeColor }: Props) {
  const [change, running] = useOneAtATime(() => onChange(!value));
  return (
    <button
      type="button"
      role="switch"
      aria-checked={value}
      aria-label={label}
      aria-busy={running || undefined}
      class="switch"
      style={activeColor && { '--switch-on': activeColor }}
      onClick={() => void change()}
    />
  );
}
