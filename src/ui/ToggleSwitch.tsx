import { useRef } from 'preact/hooks';

interface Props {
  /** What it switches, for whoever does not see the row. */
  label: string;
  value: boolean;
  /** While a returned promise runs, further taps are left out. */
  onChange(value: boolean): unknown;
  activeColor?: string;
  disabled?: boolean;
}

export function ToggleSwitch({ label, value, onChange, activeColor, disabled }: Props) {
  const running = useRef(false);
  const change = async () => {
    if (running.current) return;
    running.current = true;
    try {
      await onChange(!value);
    } finally {
      running.current = false;
    }
  };
  return (
    <button
      type="button"
      role="switch"
      aria-checked={value}
      aria-label={label}
      disabled={disabled}
      class="switch"
      style={activeColor && { '--switch-on': activeColor }}
      onClick={change}
    />
  );
}
