import { apiError, toApiError } from '../../net/errors.ts';
import { loginUserProvider } from '../../net/LoginUserNotifier.ts';
import type { LoginResult } from '../../records/account.ts';
import { record, text } from '../../records/index.ts';
import { PageStatus, pageHolder, pageStatus, StateHolder } from '../../state/index.ts';
import { AccountApi } from './AccountApi.ts';
import { AccountBindings } from './records.ts';

export class AccountInfoState extends record('AccountInfoState', {
  data: AccountBindings,
  /** Why the last change was refused. */
  message: text.or(''),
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

  /** The reply, or null and the reason in `message`. */
  private async change<T>(call: () => Promise<T>): Promise<T | null> {
    this.setState(this.state.with({ message: '' }));
    try {
      return await call();
    } catch (failure) {
      const error = toApiError(failure);
      this.setState(this.state.with({ status: PageStatus.errorState, message: error.message, error }));
      return null;
    }
  }

  private async bindAccount(call: () => Promise<unknown>, bound: Partial<LoginResult>): Promise<boolean> {
    const owner = loginUserProvider.read().user?.id;
    if (!(await this.change(call))) return false;
    const { user } = loginUserProvider.read();
    if (user && user.id === owner) loginUserProvider.holder.saveLogin(user.with(bound));
    return true;
  }

  bindEmail = (email: string, code: string): Promise<boolean> =>
    this.bindAccount(() => AccountApi.bindEmail(email, code), { email, email_valid: true });

  bindMobile = (mobile: string, code: string): Promise<boolean> =>
    this.bindAccount(() => AccountApi.bindMobile(mobile, code), { mobile, mobile_valid: true });

  /** With the code that WeChat gave when the person agreed. */
  bindWechat = async (code: string): Promise<boolean> => {
    const wechatapp = (await this.change(() => AccountApi.bindWechatApp(code)))?.data;
    if (!wechatapp?.id) return false;
    // A load that is under way may still bring what was before.
    if (this.state.data) this.begin();
    const data = this.state.data?.with({ wechatapp }) ?? null;
    this.setState(this.state.with({ data, status: PageStatus.dataFetchState }));
    return true;
  };

  unbindWechat = async (): Promise<boolean> => (await this.change(() => AccountApi.unbindWechat()))?.data === true;

  /** Asks the service to forget the person; true when it will. */
  removeAccount = async (): Promise<boolean> => (await this.change(() => AccountApi.remove()))?.data === true;
}

export const accountInfoProvider = pageHolder(
  (ref) => new AccountInfoNotifier(ref, new AccountInfoState()),
  (holder) => holder.load(),
);
