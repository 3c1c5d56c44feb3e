import { LoginResult } from '../records/account.ts';
import { anything, asJsonMap, type Field, int, lenientRecord, record, text } from '../records/index.ts';
import { envelope } from '../records/replies.ts';

/** Names the WeChat account of somebody who has no account here yet. */
export class ThirdPartyAuthData extends record('ThirdPartyAuthData', { openid: text, unionid: text }) {}

class LoginReplyData extends record('LoginReplyData', {
  loginUser: lenientRecord(LoginResult).or(new LoginResult()),
  authData: lenientRecord(ThirdPartyAuthData).or(new ThirdPartyAuthData()),
}) {}

/** The service sends both members in one flat object; a user without an `id` means that nobody is signed in. */
const flatLoginData: Field<LoginReplyData> = {
  absent: new LoginReplyData(),
  read(json) {
    const flat = asJsonMap(json) ?? {};
    return new LoginReplyData({
      loginUser: LoginResult.fromJson(flat),
      authData: ThirdPartyAuthData.fromJson(flat),
    });
  },
};

/** What every way to sign in answers, and every binding of a number that ends in one. */
export class LoginReply extends record('LoginReply', {
  status: int.required,
  data: flatLoginData,
  msg: text.required,
}) {}

/** `data` is the type of the account (1 looks for work, 2 hires), or 0 when there is none yet. */
export class AccountCheckReply extends record('AccountCheckReply', { status: int, data: int, msg: text }) {}

export class RawResultResponse extends record('RawResultResponse', { status: int, data: anything, msg: text }) {}

class ScanLoginInfo extends record('ScanLoginInfo', { uuid: text, scan_timestamp: int }) {}

export class ScanLoginCheckResponse extends envelope('ScanLoginCheckResponse', lenientRecord(ScanLoginInfo)) {}

/** Proves to the service that the security check was passed. */
export class CaptchaResult extends record('CaptchaResult', { ticket: text.or(''), randstr: text.or('') }) {}
