interface Props {
  message: string;
  onRetry(): void;
  label?: string;
}

/** Something did not load: says so, and offers the next step. */
export function ErrorView({ message, onRetry, label = '重新加载' }: Props) {
  return (
    <div role="alert" class="h-full min-h-240 flex flex-col items-center justify-center gap-20 px-30 text-center">
      <p class="text-14 text-secondary">{message}</p>
      <button type="button" class="h-44 px-24 rounded-8 bg-brand text-on-brand text-15" onClick={onRetry}>
        {label}
      </button>
    </div>
  );
}
