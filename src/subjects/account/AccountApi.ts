import { api } from '../../net/api.ts';
import { AccountIndexResponse, WechatBindResponse } from '../../records/account.ts';
import { BoolResultResponse, DynamicApiResponse } from '../../records/replies.ts';

/** What the signed-in person can sign in with. */
export const AccountApi = {
  info: () => api.get('/v3/user/account/index', null, AccountIndexResponse),
  bindEmail: (email: string, code: string) => api.post('/v2/user/email_bind', { email, code }, DynamicApiResponse),
  bindMobile: (mobile: string, code: string) => api.post('/v2/user/mobile_bind', { mobile, code }, DynamicApiResponse),
  bindWechatApp: (code: string) => api.post('/v3/user/account/bind_wechat_app', { code }, WechatBindResponse),
  unbindWechat: () => api.delete('/v3/user/account/unbind_wechat_app', null, BoolResultResponse),
  remove: () => api.delete('/v3/user/account/remove', null, BoolResultResponse),
};
