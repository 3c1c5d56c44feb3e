/*
 * Draws the subscription button for a state that may still be unknown and hands presses on through
 * useOneAtATime.
 */
import { useOneAtATime } from '../ui/oneAtATime.ts';

interface Props {
  /** Nothing stands here as long as it isn't known. */
  isSubscribed: boolean | null;
  onClick: () => unknown;
}

export function SubscribeButton({ isSubscribed, onClick }: Props) {
  const [press] = useOneAtATime(onClick);
  // The spacer has the button's height and least width, so the header hardly moves when the answer
  // comes.
  if (isSubscribed === null) return <span class="shrink-0 w-64 h-28" />;
  return (
    <button
      type="button"
      class={`thumb shrink-0 min-w-64 h-28 px-10 rounded-full text-12 font-medium active:opacity-60 ${
        isSubscribed ? 'bg-chip text-tertiary' : 'bg-tint text-link'
      }`}
      onClick={() => press()}
    >
      {isSubscribed ? '已订阅' : '+ 订阅'}
    </button>
  );
}
