import type { ComponentChildren } from 'preact';
import { type ApiError, isUnexplained, NotLoggedInError } from '../net/errors.ts';
import { pushLocation } from '../pages/index.ts';
import { PageStatus } from '../state/index.ts';
import { LoadingView } from './LoadingView.tsx';
import { EmptyPicture, NetworkErrorPicture, NotLoginPicture } from './placeholderPictures.tsx';
import { ThemedButton } from './ThemedButton.tsx';

interface StateProps {
  status: PageStatus;
  error?: ApiError | null;
  onRetry(): void;
  children: ComponentChildren;
}

/** The four faces of a page that loads: waiting, nothing there, failed, or its content. */
export function PageStateView({ status, error, onRetry, children }: StateProps) {
  if (status === PageStatus.initializedState || status === PageStatus.busyState) return <LoadingView />;
  if (status === PageStatus.emptyDataState) {
    return <EmptyOrErrorView isEmpty picture={<EmptyPicture />} message="暂 无 数 据" onButton={onRetry} />;
  }
  if (status !== PageStatus.errorState) return <>{children}</>;
  const loggedOut = error instanceof NotLoggedInError;
  const next = () => {
    console.log('base error: .....', error);
    if (loggedOut) pushLocation('/login');
    else onRetry();
  };
  return (
    <EmptyOrErrorView
      picture={loggedOut ? <NotLoginPicture /> : <NetworkErrorPicture />}
      title={loggedOut ? '😮 你竟然忘记登录 😮' : error?.code.toString()}
      message={error?.message}
      // Most often the service wasn't reached: its words alone wouldn't help.
      hint={error && isUnexplained(error) ? '请检查网络，稍后再试' : undefined}
      buttonText={loggedOut ? '登录' : undefined}
      onButton={next}
    />
  );
}

interface FaceProps {
  picture?: ComponentChildren;
  title?: string;
  message?: string;
  hint?: string;
  buttonText?: string;
  onButton(): void;
  isEmpty?: boolean;
}

export function EmptyOrErrorView(props: FaceProps) {
  const { picture, isEmpty, title = '哦豁😯，出现了蜜汁错误！', message = '虽然什么也没有,要不刷新看看' } = props;
  return (
    <div
      role={isEmpty ? 'status' : 'alert'}
      class="h-full min-h-240 px-30 py-20 flex flex-col items-center justify-center text-center"
    >
      {picture}
      {!isEmpty && <p class="mt-10 mb-12 text-16 text-tertiary">{title}</p>}
      <p class="text-15 text-secondary text-balance">{message}</p>
      {props.hint && <p class="mt-6 text-14 text-tertiary">{props.hint}</p>}
      {!isEmpty && <ThemedButton label={props.buttonText ?? '刷新'} class="mt-24 min-w-120" onClick={props.onButton} />}
    </div>
  );
}
