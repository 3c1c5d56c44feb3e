import { LoginResult } from '../records/account.ts';
import { bool, record } from '../records/index.ts';
import { keptHolder, PageStatus, pageStatus, StateHolder } from '../state/index.ts';
import { LoginApi } from './LoginApi.ts';
import { type LoginReply, ThirdPartyAuthData } from './records.ts';
import { showFailure } from './signIn.ts';

/** What the last exchange of a WeChat or Huawei account brought: a user, or whom a mobile number is to be bound to. */
export class LoginPageState extends record('LoginPageState', {
  bound: bool.or(false),
  authData: ThirdPartyAuthData,
  loginUser: LoginResult,
  status: pageStatus,
}) {}

class LoginPageNotifier extends StateHolder<LoginPageState> {
  wechatLogin = (code: string) => this.exchange('微信', LoginApi.wechatAuth(code));
  huaweiLogin = (idToken: string) => this.exchange('华为账号', LoginApi.huaweiLogin(idToken));

  /** Null when it failed, which the person has been told. Nothing of an earlier exchange is left in the answer. */
  private async exchange(vendor: string, reply: Promise<LoginReply>): Promise<LoginPageState | null> {
    try {
      const { loginUser, authData } = (await reply).data;
      const found = loginUser.id
        ? new LoginPageState({ bound: true, loginUser, status: PageStatus.dataFetchState })
        : new LoginPageState({ authData });
      if (!found.bound) console.log(`${vendor}授权成功，更新state....`);
      this.setState(found);
      return found;
    } catch (failure) {
      this.setState(new LoginPageState());
      showFailure(failure);
      return null;
    }
  }
}

export const loginPageProvider = keptHolder((ref) => new LoginPageNotifier(ref, new LoginPageState()));
