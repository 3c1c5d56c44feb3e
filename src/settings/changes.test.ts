/*
 * Lists changes to the account and to the push settings and hands them to testChanges. Each row
 * names what is shown, the request the change makes, and the action that makes it; the two WeChat
 * rows add the opposite action as a fourth entry. The actions call the app's own holders, with the
 * phone from useAppPhone and its service behind them. Codes for binding are taken straight from
 * that service's database.
 */
import { vi } from 'vitest';
import { sendCode, sentCodes } from '../../server/people/signInCodes.ts';
import { useAppPhone } from '../../server/testing/appPhone.ts';
import { another, next, shownBy, testChanges } from '../../server/testing/changes.ts';
import { loginUserProvider } from '../net/index.ts';
import { accountInfoProvider } from '../subjects/account/AccountInfoNotifier.ts';
import { setUserType } from '../subjects/account/userType.ts';
import { candidatePushSettingsProvider, employerPushSettingsProvider } from './notices/PushSettingsNotifier.ts';

// What stands still on purpose would only take time here.
vi.mock('../platform/host.ts', async (original) => ({ ...(await original<object>()), pause: async () => {} }));

const phone = useAppPhone();

const bindings = shownBy('candidate', accountInfoProvider, 'GET /v3/user/account/index', ({ data }) => data);

/** What the phone keeps of the account, beside what the service has. */
const keptLogin = (part: (user: { type: number | null; mobile: string | null }) => unknown) => {
  // Joins two sources under one shape: state is the user the phone keeps, fresh is the user in a
  // newly fetched account. The same part, such as the mobile number, can so be taken from both.
  const holder = {
    // A getter, so each read sees the login of that moment; a plain property would keep the user
    // from when the holder was made.
    get state() {
      return loginUserProvider.read().user!;
    },
    fresh: async () => (await accountInfoProvider.holder.fresh()).data!.user!,
  };
  // Watching goes through the account info although state comes from the login, so run is called
  // on changes of the account info.
  const provider = { holder, watch: (run: () => void) => accountInfoProvider.watch(run) };
  return shownBy('new-candidate', provider, 'GET /v3/user/account/index', part);
};

const myNumber = keptLogin(({ mobile }) => mobile);
const myRole = keptLogin(({ type }) => type);

const notices = shownBy(
  'candidate',
  candidatePushSettingsProvider,
  'GET /v3/push/doctor_account/setting',
  ({ data }) => data,
);

const companyNotices = shownBy(
  'employer',
  employerPushSettingsProvider,
  'GET /v3/push/company_account/setting',
  ({ data }) => data,
);

/** A number or an address of the person's own, which the code proves. */
function bind(by: 'bindMobile' | 'bindEmail', account: string) {
  // The code has to be sent before it can be looked up, and both steps must use the same account,
  // which is the key to the sent codes.
  sendCode(phone.service.db, account);
  return accountInfoProvider.holder[by](account, sentCodes(phone.service.db).get(account)!.code);
}

const bindWechat = () => accountInfoProvider.holder.bindWechat(another('wechat-new.'));

const switchNotices = (kind: 'sound' | 'mp') => {
  const { holder } = candidatePushSettingsProvider;
  // Asks for the opposite of the present state: 1 counts as on and leads to false, while any other
  // value, or a setting not yet loaded, leads to true.
  return holder.switchKind(kind, holder.state.data?.setting?.[kind] !== 1);
};

// Values differ from row to row through next(). With next() at 5 the number is 1990000 followed by
// 1005, eleven digits in all, and the remainder by 24 keeps the starting hour within 0 to 23.
testChanges(phone, [
  [bindings, 'POST /v2/user/mobile_bind', () => bind('bindMobile', `1990000${1000 + next()}`)],
  [bindings, 'POST /v2/user/email_bind', () => bind('bindEmail', another('lin@new.example'))],
  [bindings, 'POST /v3/user/account/bind_wechat_app', bindWechat, () => accountInfoProvider.holder.unbindWechat()],
  [bindings, 'DELETE /v3/user/account/unbind_wechat_app', () => accountInfoProvider.holder.unbindWechat(), bindWechat],
  [myNumber, 'POST /v2/user/mobile_bind', () => bind('bindMobile', `1990000${1000 + next()}`)],
  [myRole, 'PUT /v2/user/type', () => setUserType(loginUserProvider.read().user?.type === 1 ? 2 : 1)],
  [notices, 'GET /v3/push/doctor_account/:kind/:state', () => switchNotices('sound')],
  [notices, 'GET /v3/push/doctor_account/:kind/:state', () => switchNotices('mp')],
  [
    companyNotices,
    'PUT /v3/push/company_account/disturb_time',
    () => employerPushSettingsProvider.holder.setDisturbTime(next() % 24, 23),
  ],
]);
