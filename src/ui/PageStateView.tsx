import type { ComponentChildren } from 'preact';
import { type ApiError, errorText, NotLoggedInError, needsLogin } from '../net/index.ts';
import { pushLocation, useShownAgain } from '../pages/index.ts';
import { isWaiting, PageStatus } from '../state/index.ts';
import { LoadingView } from './LoadingView.tsx';
import { EmptyPicture, NetworkErrorPicture, NotLoginPicture } from './placeholderPictures.tsx';
import { ThemedButton } from './ThemedButton.tsx';

export interface LoadedViewProps<T> {
  /** Said when nothing came, or a view that stands there then. */
  empty?: ComponentChildren;
  /** Draws what came. */
  children?: (data: NonNullable<T>) => ComponentChildren;
}

interface StateProps<T> extends LoadedViewProps<T> {
  status: PageStatus;
  error?: ApiError | null;
  onRetry(): void;
  /** What was loaded; null, or a list without entries, is nothing. */
  of?: T | null;
}

const isThere = <T,>(data: T): data is NonNullable<T> => data != null && !(Array.isArray(data) && data.length === 0);

/**
 * The four faces of what is loaded, be it a page or a part of one: its content, waiting, failed, or nothing there. What
 * there is stays in sight; without anything the status says why.
 */
export function PageStateView<T>({ status, error, onRetry, of: data, empty = '暂 无 数 据', children }: StateProps<T>) {
  // Also what is in sight may be old then: a change was done, and neither an answer nor a load came through.
  useShownAgain(() => error && onRetry());
  if (isThere(data)) return <>{children?.(data)}</>;
  if (isWaiting(status)) return <LoadingView />;
  if (status === PageStatus.errorState) return <Failure error={error} onRetry={onRetry} />;
  if (typeof empty !== 'string') return <>{empty}</>;
  return <EmptyOrErrorView isEmpty picture={<EmptyPicture />} message={empty} onButton={onRetry} />;
}

function Failure({ error, onRetry }: Pick<StateProps<unknown>, 'error' | 'onRetry'>) {
  const next = (go: () => unknown) => () => {
    console.log('base error: .....', error);
    go();
  };
  if (needsLogin(error)) {
    return (
      <EmptyOrErrorView
        picture={<NotLoginPicture />}
        title="😮 你竟然忘记登录 😮"
        message={new NotLoggedInError().message}
        buttonText="登录"
        onButton={next(() => pushLocation('/login'))}
      />
    );
  }
  return (
    <EmptyOrErrorView
      picture={<NetworkErrorPicture />}
      title={error?.code ? `${error.code}` : undefined}
      message={error ? errorText(error, '加载失败，请稍后再试') : undefined}
      onButton={next(onRetry)}
    />
  );
}

interface FaceProps {
  picture?: ComponentChildren;
  title?: string;
  message?: string;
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
      {!isEmpty && <ThemedButton label={props.buttonText ?? '刷新'} class="mt-24 min-w-120" onClick={props.onButton} />}
    </div>
  );
}
