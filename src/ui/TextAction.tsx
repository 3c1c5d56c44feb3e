import { useOneAtATime } from './oneAtATime.ts';

interface Props {
  label: string;
  /** None: there is nothing to do yet. While the promise that it returns is open, further taps do nothing. */
  onClick?: (() => unknown) | null;
  /** Something is missing still: a tap tells what. */
  faded?: boolean;
}

/** A word at the right end of a title bar: "保存". */
export function TextAction({ label, onClick, faded }: Props) {
  const [press] = useOneAtATime(() => onClick?.());
  return (
    <button
      type="button"
      class={`h-56 px-15 text-16 active:opacity-60 disabled:text-tertiary ${faded ? 'text-tertiary' : 'text-link'}`}
      disabled={!onClick}
      onClick={() => void press()}
    >
      {label}
    </button>
  );
}
