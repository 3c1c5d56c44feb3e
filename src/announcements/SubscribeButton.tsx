import { useOneAtATime } from '../ui/oneAtATime.ts';

interface Props {
  /** Nothing stands here as long as it isn't known. */
  isSubscribed: boolean | null;
  onClick: () => unknown;
}

export function SubscribeButton({ isSubscribed, onClick }: Props) {
  const [press] = useOneAtATime(onClick);
  if (isSubscribed === null) return <span class="shrink-0 w-64 h-28" />;
  return (
    <button
      type="button"
      class={`thumb shrink-0 min-w-64 h-28 px-10 rounded-full text-12 font-medium active:opacity-60 ${
        isSubscribed
          ? 'bg-[#666666]/8 dark:bg-white/10 text-tertiary'
          : 'bg-brand/8 dark:bg-brand/25 text-brand dark:text-brand-300'
      }`}
      onClick={() => press()}
    >
      {isSubscribed ? '已订阅' : '+ 订阅'}
    </button>
  );
}
