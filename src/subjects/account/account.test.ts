import { expect, test } from 'vitest';
import { sendCode, sentCodes } from '../../../server/people/signInCodes.ts';
import { useAppPhone } from '../../../server/testing/appPhone.ts';
import { loadStoredLoginUser, loginUserProvider } from '../../net/index.ts';
import { AppStorage } from '../../platform/AppStorage.ts';
import { accountInfoProvider } from './AccountInfoNotifier.ts';
import { draftOf } from './drafts.ts';
import { setUserType } from './userType.ts';

const phone = useAppPhone();

function codeFor(account: string): string {
  sendCode(phone.service.db, account);
  return sentCodes(phone.service.db).get(account)!.code;
}

async function open() {
  await phone.start({ role: 'candidate' });
  const close = accountInfoProvider.watch(() => {});
  return { account: accountInfoProvider.holder, close };
}

test('a new number and address are the ones that sign in from now on', async () => {
  const { account, close } = await open();
  await expect(account.bindMobile('13800000002', codeFor('13800000002'))).rejects.toThrow('该手机号已绑定其他账号');
  await account.bindMobile('19900000001', codeFor('19900000001'));
  await account.bindEmail('lin@new.example', codeFor('lin@new.example'));
  const bound = { mobile: '19900000001', email: 'lin@new.example' };
  expect(loadStoredLoginUser()).toMatchObject({ id: 1001, ...bound, email_valid: true, mobile_valid: true });
  expect(AppStorage.getString('account')).toBe(bound.mobile);
  expect((await account.fresh()).data?.user).toMatchObject(bound);
  close();
});

test('who signs out while a change is on its way stays signed out', async () => {
  const { account, close } = await open();
  const code = codeFor('lin@late.example');
  for (const route of ['PUT /v2/user/type', 'POST /v2/user/email_bind'])
    phone.service.answerNext(route, { delay: 100 });
  const changes = [setUserType(2), account.bindEmail('lin@late.example', code)];
  const leaving = loginUserProvider.holder.logout();
  await Promise.allSettled([...changes, leaving]);
  expect([loginUserProvider.read().user, loadStoredLoginUser()]).toEqual([null, null]);
  close();
});

test('what somebody has typed is kept for them while somebody else uses the phone, and when the app is updated', async () => {
  const signIn = (role: 'candidate' | 'employer', drafts = AppStorage.getString('drafts')) =>
    phone.start({ role, drafts });
  // As the versions wrote it that kept the drafts of one person only.
  await signIn('candidate', JSON.stringify({ user: 1001, parts: { letter: 'from before' } }));
  draftOf('note').write('from the nurse');
  await signIn('employer');
  expect(draftOf('note').read()).toBeUndefined();
  draftOf('note').write('from the recruiter');
  await signIn('candidate');
  expect(['note', 'letter'].map((name) => draftOf(name).read())).toEqual(['from the nurse', 'from before']);
});

test('WeChat is let go and bound again; an answer that binds nothing is a failure', async () => {
  const { account, close } = await open();
  expect((await account.fresh()).data?.wechatapp?.nickname).toBe('林晓雨');
  await account.unbindWechat();
  expect((await account.fresh()).data?.wechatapp).toBeNull();

  phone.service.answerNext('POST /v3/user/account/bind_wechat_app', { status: 400, msg: '该微信已绑定其他账号' });
  await expect(account.bindWechat('wechat-new.1')).rejects.toThrow('该微信已绑定其他账号');
  phone.service.answerNext('POST /v3/user/account/bind_wechat_app', { data: null });
  await expect(account.bindWechat('wechat-new.2')).rejects.toThrow();
  await account.bindWechat('wechat-new.3');
  expect(account.state.data?.wechatapp?.nickname).toBe('林晓雨');
  close();
});
