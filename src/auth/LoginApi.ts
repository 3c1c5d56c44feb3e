/*
 * Turns each step of signing in or registering into one POST through the shared api client, and
 * names the record that its reply is read as. The two account checks answer with an
 * AccountCheckReply, and the calls that can bring a user with a LoginReply. Nothing is kept here
 * between calls, so callers carry the account, the code and the vendor's ids from one step to the
 * next.
 */
import { api } from '../net/index.ts';
import { proofOf } from './CaptchaApi.ts';
import { AccountCheckReply, type CaptchaResult, LoginReply } from './records.ts';

const app_platform = 'android';

interface WechatMobile {
  mobile: string;
  openid: string;
  unionid: string;
  code: string;
  type: number;
  password: string;
}

interface HuaweiMobile {
  mobile: string;
  idToken: string;
  code: string;
  type: number;
  nickname: string;
  avatar: string;
}

interface OneTapToken {
  process_id: string;
  one_token: string;
  app_id: string;
  authcode?: string;
}

/** An account is a mobile number or an e-mail address. */
export const LoginApi = {
  checkAccount: (account: string, code: string) =>
    api.post('/v2/login/account/check', { account, code }, AccountCheckReply),
  // LoginCodePage passes on the type that checkAccount answered, null included; a type of 0 leads
  // it to codeRegister instead.
  codeLogin: (account: string, code: string, type: number | null) =>
    api.post('/v2/login/code_login', { account, code, type, app_platform }, LoginReply),
  codeRegister: (account: string, code: string, type: number, password: string) =>
    api.post('/v2/login/code_register', { account, code, type, app_platform, password }, LoginReply),
  passwordLogin: (account: string, password: string, captcha: CaptchaResult) =>
    api.post('/v2/login/password_login', { account, password, ...proofOf(captcha) }, LoginReply),

  wechatAuth: (code: string) => api.post('/v3/login/wechat_app/auth', { code }, LoginReply),
  // The rest pattern sends each remaining field as it is, so a field added to the argument's type
  // goes out without a change here.
  wechatBindMobile: ({ password, ...found }: WechatMobile) =>
    api.post('/v3/login/wechat_app/bind_mobile', { ...found, app_platform, password }, LoginReply),
  huaweiLogin: (idToken: string) => api.post('/v3/huawei_login/login', { idToken }, LoginReply),
  huaweiBindMobile: ({ nickname, avatar, ...found }: HuaweiMobile) =>
    api.post('/v3/huawei_login/bind_mobile', { ...found, app_platform, nickname, avatar }, LoginReply),
  checkMobile: (mobile: string, code: string) =>
    api.post('/v2/login/mobile/check', { mobile, code }, AccountCheckReply),

  // A null or undefined authcode leaves the key out of the body altogether, while an empty string
  // would still be sent. The platform goes under another key than in the calls above.
  oneTapLogin: ({ authcode, ...token }: OneTapToken) =>
    api.post(
      '/v3/one_login/login',
      { ...token, platform: app_platform, ...(authcode != null && { authcode }) },
      LoginReply,
    ),
};
