import { PlaceholderKind, StatusPlaceholderView } from '../ui/StatusPlaceholderView.tsx';

/** A page that did not open, and the way to try again. */
export const FailedPage = ({ onRetry }: { onRetry(): void }) => (
  <StatusPlaceholderView kind={PlaceholderKind.networkError} text="页面没有打开，请检查网络后重试" onButton={onRetry} />
);
