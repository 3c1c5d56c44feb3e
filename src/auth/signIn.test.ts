/*
 * Checks signing in from the service's reply down to what is stored on the phone, along with the
 * readers and validators on that way. The first two tests run against the test service, whose next
 * answer can be replaced for one path; the others call pure functions with tables of input. Much
 * of it concerns failures: they must leave no user, no token and no remains of an earlier attempt.
 */
import { expect, test } from 'vitest';
import { useAppPhone } from '../../server/testing/appPhone.ts';
import { loginUserProvider } from '../net/index.ts';
import { AppStorage } from '../platform/AppStorage.ts';
import { readCaptchaMessage } from './captchaMessage.ts';
import { LoginApi } from './LoginApi.ts';
import { LoginPageState, loginPageProvider } from './LoginPageNotifier.ts';
import { AccountCheckReply, CaptchaResult, LoginReply } from './records.ts';
import { signIn } from './signIn.ts';
import { isMobileOrEmail, isValidMobileOrEmail } from './validation.ts';

const phone = useAppPhone();
/**
 * Equal to what the captcha reader makes of the passing message further down, so the table can
 * compare against it.
 */
const captcha = new CaptchaResult({ ticket: 't', randstr: 'r' });

test('a reply that names nobody signs nobody in, whatever its status says', async () => {
  // The account stored at the start differs from the one that is tried, which shows whether a
  // failed attempt overwrites it.
  await phone.start({ account: '13800000001' });
  const passwordLogin = () =>
    signIn({
      caption: '登录中...',
      request: () => LoginApi.passwordLogin('13900000000', 'secret', captcha),
      done: '登录成功',
      account: '13900000000',
    });
  // None of these has an `id`, and the last one names only a WeChat account. Each must be rejected
  // although the reply doesn't report an error.
  for (const data of [null, {}, [], { openid: 'o' }]) {
    phone.service.answerNext('POST /v2/login/password_login', { data });
    await expect(passwordLogin()).rejects.toMatchObject({ message: '登录失败' });
  }
  expect(loginUserProvider.read().user).toBeNull();
  expect(AppStorage.getString('jwtToken')).toBe('');
  expect(AppStorage.getString('account')).toBe('13800000001');
  // The password typed above must not turn up in the logs.
  expect(phone.logs.join()).not.toContain('secret');
});

test('a failed exchange leaves nothing of the one before', async () => {
  await phone.start();
  const notifier = loginPageProvider.holder;
  // An unknown WeChat account is a successful exchange: it yields the data needed for binding, but
  // no user.
  const unbound = await notifier.wechatLogin('wechat-somebody.1');
  expect(unbound).toMatchObject({ bound: false, authData: { unionid: 'wechat-somebody' }, loginUser: null });
  phone.service.answerNext('POST /v3/login/wechat_app/auth', { status: 400, msg: '微信授权已失效' });
  expect(await notifier.wechatLogin('wechat-linxiaoyu.2')).toBeNull();
  // Compared with a fresh state, so `authData` of the first exchange can't linger and be bound
  // later by mistake.
  expect(notifier.state).toEqual(new LoginPageState());
  expect(await notifier.wechatLogin('wechat-linxiaoyu.3')).toMatchObject({ bound: true, loginUser: { id: 1001 } });
});

test('sign-in replies are read from one flat object', () => {
  const read = (data: unknown) => LoginReply.fromJson({ status: 200, msg: '', data }).data;
  expect(read({ id: 7, openid: 'o' })).toMatchObject({
    loginUser: { id: 7 },
    authData: { openid: 'o', unionid: null },
  });
  // Absent or malformed data is read as a user without an id instead of throwing; `signedInUser`
  // then turns that into a failure.
  for (const data of [undefined, null, 3, []]) expect(read(data)).toMatchObject({ loginUser: { id: null } });
  // `msg` is required, unlike `data`, and the error names the member at fault.
  expect(() => LoginReply.fromJson({ status: 200, msg: null })).toThrow('msg');
  expect(AccountCheckReply.fromJson({ data: 2.0 }).data).toBe(2);
});

const passed = { ret: 0, ticket: 't', randstr: 'r' };

// Passing takes the number 0 as `ret`, a ticket that isn't empty and a `randstr` that is present,
// though it may be empty. The text '0' doesn't count. Broken JSON, a list and a ticket that can't
// become text end as "not passed" and never throw.
test.each([
  [JSON.stringify(passed), { result: captcha }],
  [JSON.stringify({ ...passed, randstr: '' }), { result: captcha.with({ randstr: '' }) }],
  [JSON.stringify({ ...passed, ret: '0' }), { result: null }],
  [JSON.stringify({ ...passed, ret: 2 }), { result: null }],
  [JSON.stringify({ ...passed, ticket: '' }), { result: null }],
  [JSON.stringify({ ret: 0, ticket: 't' }), { result: null }],
  ['[]', { result: null }],
  ['no JSON', { result: null }],
  [JSON.stringify({ ...passed, ticket: { toString: 0 } }), { result: null }],
  ['{"type":"status","event":"ready"}', { event: 'ready', detail: null }],
])('the security check says %s', (text, message) => {
  expect(readCaptchaMessage(text)).toEqual(message);
});

// Eleven digits pass, while ten, twelve or a country code don't. An address needs a dot in its
// host with something after it.
test.each([
  ['13800000001', true],
  ['a.b-c+d@mail.example', true],
  ['1380000000', false],
  ['138000000011', false],
  ['+8613800000001', false],
  ['name@host', false],
  ['name@host.', false],
  ['护士@mail.example', false],
  ['', false],
])('"%s" is an account: %s', (text, isAccount) => {
  expect(isMobileOrEmail(text)).toBe(isAccount);
  // This check ignores spaces around the text; the stricter one refuses even a valid account with
  // a space before it.
  expect(isValidMobileOrEmail(` ${text} `)).toBe(isAccount);
  expect(isMobileOrEmail(` ${text}`)).toBe(false);
});
