import { EmptyOrErrorView } from '../ui/PageStateView.tsx';
import { NetworkErrorPicture } from '../ui/placeholderPictures.tsx';

/** A page that did not open, and the way to try again. */
export const FailedPage = ({ onRetry }: { onRetry(): void }) => (
  <EmptyOrErrorView
    picture={<NetworkErrorPicture />}
    title="页面没有打开"
    message="请检查网络后重试"
    buttonText="重新加载"
    onButton={onRetry}
  />
);
