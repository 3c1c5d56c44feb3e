/*
 * Signs people in by code, password, carrier offer, WeChat and Huawei ID, and follows each way to
 * a home or a registration. The usual path is account, consent, security check, then the code,
 * which the tests read from the service's database instead of a message. refuseNext and loseNext
 * prepare one failing answer and must run before the step that sends the request. The recorded
 * requests prove what was sent, how often, and what was not sent at all.
 */
import { expect, test } from 'vitest';
import { type Page, standStill } from '../scripts/browser.ts';
import { people } from '../server/people/data.ts';
import { sentCodes } from '../server/people/signInCodes.ts';
import { onTop, useApp } from './app.ts';
import { passCaptcha } from './captcha.ts';

const app = useApp();
const KNOWN = '13800000001';

const sent = (path: string) => app.server.service.requests.filter((request) => request.path === path);
/**
 * Needs a code that was already sent to the account; without one, the lookup gives undefined and
 * reading its code throws.
 */
const codeFor = (account: string) => sentCodes(app.server.service.db).get(account)!.code;
const refuseNext = (route: string, msg: string) => app.server.service.answerNext(route, { status: 400, msg });
const loseNext = (route: string) => app.server.service.answerNext(route, { drop: true });
/**
 * The function runs in the browser, where the test's variables don't exist, so the key is passed
 * as an argument. A missing key gives null.
 */
const stored = (page: Page, key: string) =>
  page.evaluate((name) => JSON.parse(localStorage.getItem(`app.${name}`) ?? 'null'), key);
const shown = (page: Page, text: string) =>
  page.getByText(text, { exact: true }).and(page.locator(':visible')).waitFor();
/**
 * Takes the last visible match, whereas shown fails if several elements match at once.
 */
const tap = (page: Page, text: string) =>
  page.getByText(text, { exact: true }).and(page.locator(':visible')).last().tap();
const codeField = (page: Page) => onTop(page).getByLabel('验证码', { exact: true });

async function enterCode(page: Page, account: string) {
  await codeField(page).waitFor();
  // codeFor is evaluated after the wait above; before the field is there, the code may not have
  // been sent yet.
  await codeField(page).fill(codeFor(account));
}

/** On the login page of somebody who has agreed before, with the carrier's offer turned down. */
async function openLogin(location = '/login') {
  const page = await app.open(location, 'guest');
  await tap(page, '其他方式登录');
  await standStill(page);
  // Comes last, after the page's opening is over. It also lifts prepared answers, so a test sets
  // its own after this call.
  app.server.service.clear();
  return page;
}

/**
 * Fits only while consent is still missing, because it waits for the question and taps 同意. Tests
 * that tick the box beforehand go through the steps themselves.
 */
async function requestCode(page: Page, account: string) {
  await page.getByPlaceholder('请输入手机号或邮箱').fill(account);
  await tap(page, '下一步');
  await tap(page, '同意');
  await passCaptcha(page);
  await codeField(page).waitFor();
}

test('a code signs in whoever has an account: once, and after a wrong digit was put right', async () => {
  const page = await app.open('/login', 'none');
  // The spaces around the number must not reach the service: the sign-in request below carries it
  // without them.
  await page.getByPlaceholder('请输入手机号或邮箱').fill(` ${KNOWN} `);
  await tap(page, '下一步');
  await tap(page, '拒绝');
  expect(await page.getByRole('checkbox').isChecked()).toBe(false);
  await tap(page, '下一步');
  await tap(page, '同意');
  await passCaptcha(page, { misses: true });
  await page.frameLocator('iframe').getByText('没有对齐，请再试一次').waitFor();
  // A missed slider is settled inside the check, so no code may have been asked for yet.
  expect(sent('/v2/captcha/send')).toEqual([]);
  await passCaptcha(page);
  await shown(page, `已向您的手机尾号${KNOWN}发送验证码`);

  const code = codeFor(KNOWN);
  // Only the last digit differs, so one Backspace and one key put it right. The remainder keeps it
  // a single digit: 5832 becomes 5833, and 5839 becomes 5830.
  const wrong = `${code.slice(0, 3)}${(Number(code[3]) + 1) % 10}`;
  await codeField(page).fill(wrong);
  await shown(page, '验证码错误');
  // Keeps the check of the right code under way for two seconds, long enough for the extra touch
  // to fall into it.
  app.server.service.answerNext('POST /v2/login/account/check', { delay: 2000 });
  await codeField(page).press('Backspace');
  // Measured before the last digit, because that digit alone sends the code. The touch then goes
  // to bare coordinates, since a locator's tap would wait until the button is enabled.
  const next = (await onTop(page).getByRole('button', { name: '下一步' }).boundingBox())!;
  await codeField(page).press(code[3]!);
  // An impatient finger, while the code is already on its way.
  await page.touchscreen.tap(next.x + 20, next.y + 20);
  await page.waitForURL('**/doctor');
  // One check for the wrong code and one for the right one; the impatient touch adds neither a
  // check nor a second sign-in.
  expect(sent('/v2/login/account/check')).toHaveLength(2);
  expect(sent('/v2/login/code_login')).toMatchObject([{ body: { account: KNOWN, code, type: 1 } }]);
  expect(await stored(page, 'account')).toBe(KNOWN);
  expect(await stored(page, 'agreeLicense')).toBe(true);
});

test('a new address becomes an account of the kind that was chosen before', async () => {
  const page = await app.open('/login', 'none');
  await page.evaluate(() => localStorage.setItem('app.userType', '2'));
  // The choice was written behind the app's back, so it is loaded again to start with it.
  await page.reload();
  await requestCode(page, 'hr@new.example');
  await enterCode(page, 'hr@new.example');
  await page.waitForURL('**/register/company/one');
  // Nobody typed a password here, yet the request has to carry one: ten letters or digits without
  // capital O and without small l and o, which are easily misread.
  expect(sent('/v2/login/code_register').at(-1)?.body).toMatchObject({
    type: 2,
    password: expect.stringMatching(/^[A-NP-Za-km-np-z0-9]{10}$/),
  });
  expect(people(app.server.service.db).at(-1)).toMatchObject({ email: 'hr@new.example', type: 2 });
});

test('a code that could not be sent leaves the page as it was, and says why', async () => {
  const page = await openLogin();
  const field = page.getByPlaceholder('请输入手机号或邮箱');
  await tap(page, '下一步');
  await shown(page, '请填写手机号或邮箱');
  await field.fill('1380000');
  await tap(page, '下一步');
  await shown(page, '请输入正确的手机号或邮箱');
  await field.fill(KNOWN);
  // Consent is given in advance, so no question comes between the button and the security check.
  // force skips Playwright's test of whether the box itself can be touched.
  await page.getByRole('checkbox').check({ force: true });

  refuseNext('POST /v2/captcha/send', '今天的验证码已经用完，请明天再试');
  await tap(page, '下一步');
  await passCaptcha(page);
  await shown(page, '今天的验证码已经用完，请明天再试');
  // A refusal shows the service's own words, while a lost answer has none and gets the app's
  // general message.
  loseNext('POST /v2/captcha/send');
  await tap(page, '下一步');
  await passCaptcha(page);
  await shown(page, '网络异常，请稍后重试');
  app.errors.length = 0;

  await tap(page, '下一步');
  // The third check is left without being solved. The count stays at the two requests from before,
  // and the number is still in the field.
  await onTop(page).getByLabel('返回').and(page.locator(':visible')).last().tap();
  await page.waitForTimeout(400);
  expect(sent('/v2/captcha/send')).toHaveLength(2);
  expect(await field.inputValue()).toBe(KNOWN);
});

test('the security check listens to its own page only, and can be loaded again', async () => {
  const page = await openLogin();
  await page.getByPlaceholder('请输入手机号或邮箱').fill(KNOWN);
  await page.getByRole('checkbox').check({ force: true });
  await page.route('**/web/app-captcha.html', (route) => route.abort());
  await tap(page, '下一步');
  await shown(page, '安全验证加载失败，请检查网络后重试');
  app.errors.length = 0;
  await page.unroute('**/web/app-captcha.html');
  await tap(page, '重新加载');
  await page.frameLocator('iframe').getByRole('slider').waitFor();
  // The first message has the form of a passed check but comes from the app's own window instead
  // of the frame; the second is not even JSON. Neither may end the check or break it.
  await page.evaluate(() => {
    window.postMessage('{"ret":0,"ticket":"forged","randstr":""}', '*');
    window.postMessage('not for anybody', '*');
  });
  await page.waitForTimeout(300);
  await passCaptcha(page);
  await codeField(page).waitFor();
  // The code has to be requested with the ticket from the frame, so passing the check afterwards
  // still counts.
  expect(sent('/v2/captcha/send')[0]?.body.ticket).not.toBe('forged');
});

test('a password opens its account, and a wrong one costs nothing that was typed', async () => {
  const page = await app.open('/password_login', 'guest');
  const [account, password] = [page.getByPlaceholder('请输入手机号或邮箱'), page.getByPlaceholder('请输入密码')];
  await account.fill('13800000002');
  await tap(page, '登录');
  // The empty password is reported before consent or the security check is asked for.
  await shown(page, '请填写密码');
  await password.fill('wrong');
  await password.press('Enter');
  await tap(page, '同意');
  await passCaptcha(page);
  await shown(page, '用户密码不正确');
  expect(await password.inputValue()).toBe('wrong');

  await password.fill('Lanxiu2026');
  loseNext('POST /v2/login/password_login');
  await tap(page, '登录');
  // Each try needs a new security check, while the consent given with the first one holds.
  await passCaptcha(page);
  await shown(page, '网络异常，请稍后重试');
  app.errors.length = 0;
  await tap(page, '登录');
  await passCaptcha(page);
  await page.waitForURL('**/company');
});

test("the carrier's offer signs in the number of the phone's card", async () => {
  const page = await app.open('/login', 'guest');
  refuseNext('POST /v3/one_login/login', '本机号码认证失败');
  await tap(page, '一键登录 138****0001');
  await shown(page, '本机号码认证失败');
  await page.reload();
  await tap(page, '一键登录 138****0001');
  await page.waitForURL('**/doctor');

  // A second phone that has agreed to nothing: the number is unknown, so the choice to hire
  // decides which registration opens.
  const hiring = await app.open('/', 'none');
  await tap(hiring, '同意');
  await tap(hiring, '我要招人');
  await tap(hiring, '一键登录 199****0009（新号码）');
  await hiring.waitForURL('**/register/company/one');
});

test('WeChat signs in its user; a new one binds a number first, and never the ids of an earlier try', async () => {
  const page = await openLogin();
  const askWechat = async (answer: string) => {
    await onTop(page).getByLabel('微信登录').tap();
    await tap(page, answer);
  };
  await onTop(page).getByLabel('微信登录').tap();
  // Consent is asked once. Although WeChat is then cancelled, askWechat can do without that
  // question from here on.
  await tap(page, '同意');
  await tap(page, '取消');
  await askWechat('微信：新用户');
  await page.getByRole('heading', { name: '绑定手机号' }).waitFor();
  await page.goBack();

  // The new user's ids from the try above are still fresh here. A refused authorisation must not
  // fall back on them and open the binding page.
  refuseNext('POST /v3/login/wechat_app/auth', '微信授权已失效，请重新授权');
  await askWechat('微信：林晓雨（已绑定）');
  await shown(page, '微信授权已失效，请重新授权');
  await page.waitForTimeout(500);
  expect(await page.getByRole('heading', { name: '绑定手机号' }).count()).toBe(0);

  await askWechat('微信：新用户');
  await page.getByPlaceholder('请输入手机号码').fill('19900000001');
  await tap(page, '同意协议并绑定');
  await tap(page, '同意');
  await passCaptcha(page);
  await enterCode(page, '19900000001');
  await page.waitForURL('**/register/doc/one');
  // toMatchObject also compares the length of an array, so exactly one binding was sent, with the
  // ids of the last try.
  expect(sent('/v3/login/wechat_app/bind_mobile')).toMatchObject([
    { body: { mobile: '19900000001', openid: 'openid-wechat-new', unionid: 'wechat-new', type: 0 } },
  ]);
});

test('a Huawei ID whose authorisation runs out while a number is bound is renewed without a question', async () => {
  const page = await openLogin('/login?channel=huawei');
  await page.getByRole('checkbox').check({ force: true });
  await onTop(page).getByLabel('华为账号登录').tap();
  await tap(page, '华为账号：登录失败');
  await shown(page, '华为账号登录失败');
  await onTop(page).getByLabel('华为账号登录').tap();
  await tap(page, '华为账号：新用户');
  await page.getByPlaceholder('请输入手机号码').fill('19900000002');
  await tap(page, '同意协议并绑定');
  await tap(page, '同意');
  await passCaptcha(page);
  // Set only now, so that the refusal meets the binding that follows the code.
  refuseNext('POST /v3/huawei_login/bind_mobile', '华为账号授权已过期');
  await enterCode(page, '19900000002');
  await page.waitForURL('**/register/doc/one');
  // The code is entered once, yet two different tokens arrive: the refused one and its
  // replacement. Repeating the old token would leave a set of one.
  const tokens = sent('/v3/huawei_login/bind_mobile').map(({ body }) => body.idToken);
  expect(new Set(tokens).size).toBe(2);
});
