import { apiError, toApiError } from '../../net/errors.ts';
import { loginUserProvider, rememberSession } from '../../net/LoginUserNotifier.ts';
import type { LoginResult } from '../../records/account.ts';
import { record } from '../../records/index.ts';
import { PageStatus, pageHolder, pageStatus, StateHolder } from '../../state/index.ts';
import { AccountApi } from './AccountApi.ts';
import { AccountBindings, type WechatBinding } from './records.ts';

class AccountInfoState extends record('AccountInfoState', {
  data: AccountBindings,
  status: pageStatus,
  error: apiError,
}) {}

/** The number, address and WeChat account of the signed-in person. */
export class AccountInfoNotifier extends StateHolder<AccountInfoState> {
  load = async (): Promise<AccountBindings | null> => {
    const current = this.begin();
    if (!this.state.data) this.setState(this.state.with({ status: PageStatus.busyState }));
    try {
      const { data } = await AccountApi.info();
      if (current()) this.setState(this.state.with({ data, status: PageStatus.dataFetchState }));
      return data;
    } catch (failure) {
      if (current()) this.setState(this.state.with({ status: PageStatus.errorState, error: toApiError(failure) }));
      return null;
    }
  };

  private async bindAccount(call: () => Promise<unknown>, bound: Partial<LoginResult>): Promise<void> {
    const isSameSession = rememberSession();
    await call();
    const { user } = loginUserProvider.read();
    if (user && isSameSession()) loginUserProvider.holder.saveLogin(user.with(bound));
  }

  bindEmail = (email: string, code: string): Promise<void> =>
    this.bindAccount(() => AccountApi.bindEmail(email, code), { email, email_valid: true });

  bindMobile = (mobile: string, code: string): Promise<void> =>
    this.bindAccount(() => AccountApi.bindMobile(mobile, code), { mobile, mobile_valid: true });

  /** With the code that WeChat gave when the person agreed. */
  bindWechat = async (code: string): Promise<void> => {
    const wechatapp = await bindWechatApp(code);
    // A load that is under way may still bring what was before.
    if (this.state.data) this.begin();
    const data = this.state.data?.with({ wechatapp }) ?? null;
    this.setState(this.state.with({ data, status: PageStatus.dataFetchState }));
  };

  unbindWechat = async (): Promise<void> => agreed(await AccountApi.unbindWechat());

  /** Asks the service to forget the person. */
  removeAccount = async (): Promise<void> => agreed(await AccountApi.remove());
}

/** A reply may say no without giving a reason. */
function agreed({ data }: { data: boolean | null }): void {
  if (data !== true) throw new Error('the service did not agree');
}

export async function bindWechatApp(code: string): Promise<WechatBinding> {
  const { data } = await AccountApi.bindWechatApp(code);
  if (!data?.id) throw new Error('nothing was bound');
  return data;
}

export const accountInfoProvider = pageHolder(
  (ref) => new AccountInfoNotifier(ref, new AccountInfoState()),
  (holder) => holder.load(),
);
