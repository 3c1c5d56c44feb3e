import { api } from '../../net/index.ts';
import { LoginResult } from '../../records/account.ts';
import { BoolResultResponse, DynamicApiResponse, envelope } from '../../records/replies.ts';
import { AccountIndexResponse, WechatBindResponse } from './records.ts';

class SetUserTypeResponse extends envelope('SetUserTypeResponse', LoginResult) {}

/** What the signed-in person can sign in with, and as whom. */
export const AccountApi = {
  info: () => api.get('/v3/user/account/index', null, AccountIndexResponse),
  bindEmail: (email: string, code: string) => api.post('/v2/user/email_bind', { email, code }, DynamicApiResponse),
  bindMobile: (mobile: string, code: string) => api.post('/v2/user/mobile_bind', { mobile, code }, DynamicApiResponse),
  bindWechatApp: (code: string) => api.post('/v3/user/account/bind_wechat_app', { code }, WechatBindResponse),
  unbindWechat: () => api.delete('/v3/user/account/unbind_wechat_app', null, BoolResultResponse),
  /** Makes the account one that looks for work (1) or hires (2); a new session comes back. */
  setUserType: (type: 1 | 2) => api.put('/v2/user/type', { type }, SetUserTypeResponse),
  remove: () => api.delete('/v3/user/account/remove', null, BoolResultResponse),
};
