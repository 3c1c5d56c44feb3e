import { AskerGoneError, errorText, loginUserProvider, ResponseError } from '../net/index.ts';
import { goToLocation } from '../pages/index.ts';
import { AppStorage } from '../platform/AppStorage.ts';
import type { LoginResult } from '../records/account.ts';
import { LoginSucceededEvent } from '../state/events.ts';
import { EventBus } from '../state/index.ts';
import { showCenterToast, showLoadingText } from '../ui/toast.tsx';
import type { LoginReply } from './records.ts';

/** The app that starts anew is in sight before the overlay goes, and a refusal is read before the next try. */
const SETTLING = 600;

export function showFailure(failure: unknown): void {
  if (!(failure instanceof AskerGoneError)) showCenterToast(errorText(failure, '其他错误'));
}

/** A reply that names nobody has signed nobody in, whatever its status says. */
export function signedInUser({ status, data }: LoginReply): LoginResult {
  if (!data.loginUser.id) throw new ResponseError(status, '登录失败');
  return data.loginUser;
}

interface SignIn {
  /** Stands on the overlay while the request runs. */
  caption: string;
  request: () => Promise<LoginReply>;
  /** What the person reads when it is done. */
  done: string;
  /** What was typed: the next sign-in begins with it. */
  account?: string;
}

/** Ends with the app started anew for its user; or fails, also when somebody has signed in before, and changes nothing. */
export async function signIn({ caption, request, done, account }: SignIn): Promise<void> {
  const closeLoading = showLoadingText(caption);
  try {
    const user = signedInUser(await request());
    showCenterToast(done);
    loginUserProvider.holder.saveLogin(user);
    if (account) void AppStorage.setString('account', account);
    goToLocation('/splash');
  } finally {
    setTimeout(closeLoading, SETTLING);
  }
}

/** Signs in a user that another app has vouched for; also when the login page is gone by now. */
export function completeLogin(user: LoginResult): void {
  EventBus.fire(new LoginSucceededEvent(user));
  loginUserProvider.holder.saveLogin(user);
  setTimeout(() => goToLocation('/splash'), SETTLING);
}
