/*
 * Covers the first steps on a phone: the agreement, the choice between seeking work and hiring,
 * looking around as a guest, and changing that role later. Most steps are checked twice, by the
 * page that opens and by the values kept in the browser's storage, since a choice has to outlast
 * the page it was made on. The registration and the legal texts are visited the same way.
 */
import { expect, test } from 'vitest';
import type { Page } from '../scripts/browser.ts';
import { onTop, useApp } from './app.ts';

const app = useApp();
const SET_TYPE = 'PUT /v2/user/type';

const uncovered = (page: Page) => page.locator('[data-launch-cover]').waitFor({ state: 'detached' });
const tap = (page: Page, text: string) => onTop(page).getByText(text, { exact: true }).last().tap();
/**
 * A key that was never written comes back as null, so a test can tell "not decided" from false.
 */
const stored = (page: Page) =>
  page.evaluate(() =>
    Object.fromEntries(
      ['agreeLicense', 'browseMode', 'guestMode', 'userType'].map((key) => [
        key,
        JSON.parse(localStorage.getItem(`app.${key}`) ?? 'null'),
      ]),
    ),
  );

async function newPhone(): Promise<Page> {
  const page = await app.open('/', 'none');
  await page.waitForURL('**/launch_privacy');
  await uncovered(page);
  return page;
}

test('reads what is asked, agrees, says what for, and comes to the sign-in', async () => {
  const page = await newPhone();
  await tap(page, '不同意');
  await tap(page, '《用户服务协议》');
  await page.getByText('十九、法律的适用和管辖').waitFor();
  await page.goBack();
  await tap(page, '同意并开启基础功能');
  await page.waitForURL('**/guest/identity');
  await tap(page, '我要招人');
  await page.waitForURL('**/login');
  // Agreeing and choosing to hire leaves only these two values; the modes for looking around stay
  // unset.
  expect(await stored(page)).toEqual({ agreeLicense: true, browseMode: null, guestMode: null, userType: 2 });
  const upgradeChecks = () => app.server.service.requests.filter(({ path }) => path.endsWith('/version/check')).length;
  // The check for upgrades comes some time after the agreement, so it gets up to ten seconds.
  await expect.poll(upgradeChecks, { timeout: 10_000 }).toBe(1);
});

test('looks around without agreeing, and is asked again before hiring', async () => {
  const page = await newPhone();
  await tap(page, '不同意');
  await tap(page, '“选择进入浏览模式”');
  await page.waitForURL('**/guest/identity');
  await tap(page, '我要找工作');
  await page.waitForURL('**/guest/search');
  await page.goBack();
  await page.waitForURL('**/guest/identity');
  await tap(page, '我要招人');
  await tap(page, '取消');
  // The cancelled wish to hire leaves no trace: userType is still unset, and the guest can go on
  // looking around.
  expect(await stored(page)).toEqual({ agreeLicense: null, browseMode: true, guestMode: true, userType: null });
  await tap(page, '我要招人');
  await tap(page, '去授权');
  await page.waitForURL('**/launch_privacy');
  // Going to the agreement ends the guest mode, but consent is not recorded before it is really
  // given.
  expect(await stored(page)).toMatchObject({ agreeLicense: null, guestMode: false });
});

test('declines and leaves the app', async () => {
  const page = await newPhone();
  await tap(page, '不同意');
  await tap(page, '不同意并退出');
  await page.waitForURL('about:blank');
});

test('the table of contents leads to its section', async () => {
  const page = await app.open('/privacy/privacy', 'guest');
  await uncovered(page);
  const section = page.getByRole('heading', { name: '六、您的权利' });
  await page.getByRole('link', { name: '六、您的权利' }).tap();
  // The page scrolls to the section, so its place is polled until it comes to rest 68 pixels from
  // the top; rounding takes care of fractions.
  await expect.poll(async () => Math.round((await section.boundingBox())?.y ?? 0)).toBe(68);
  // Tapping the title leads back up, where the first link of the contents lies at 80 again.
  await page.getByRole('heading', { name: '岚岫通隐私协议' }).tap();
  await expect.poll(() => page.getByRole('link', { name: '一、引言' }).boundingBox()).toMatchObject({ y: 80 });
});

test('a refused change of role says why and changes nothing; the next one opens the other home', async () => {
  const page = await app.open('/my/user_type', 'candidate');
  await uncovered(page);
  app.server.service.answerNext(SET_TYPE, { status: 400, msg: '审核期间不能切换身份' });
  await tap(page, '切换至「我要招聘」');
  await page.getByText('审核期间不能切换身份').waitFor();
  // An answer that succeeds but carries no data counts as a failure too, and the old role must
  // still be shown.
  app.server.service.answerNext(SET_TYPE, { data: null });
  await tap(page, '切换至「我要招聘」');
  await page.getByText('切换失败，请稍后重试').waitFor();
  await onTop(page).getByText('求职者 - 我要求职').waitFor();

  await tap(page, '切换至「我要招聘」');
  await page.getByText('切换成功').waitFor();
  // Where the new role leads depends on the account: its home, or a step of the company
  // registration.
  await page.waitForURL(/\/(company|register\/company\/\w+)$/);
  expect(await stored(page)).toMatchObject({ userType: 2 });
});

test('below the registration lie the other role and the way out', async () => {
  const page = await app.open('/register', 'new-candidate');
  await uncovered(page);
  await onTop(page).getByText('我要找工作').waitFor();
  // The step back does not lose the choice of roles; it is used right afterwards.
  await page.goBack();
  await tap(page, '我要找工作');
  await page.waitForURL('**/register/doc/one');
  await page.goBack();
  await page.waitForURL('**/register');
  await tap(page, '我要招人');
  await page.waitForURL('**/register/company/one');

  await page.goBack();
  await page.waitForURL('**/register');
  await tap(page, '退出登录');
  await tap(page, '确定');
  // Either page is a proper end of signing out; what matters is that the stored user is gone.
  await page.waitForURL(/\/(login|launch_privacy)$/);
  expect(await page.evaluate(() => localStorage.getItem('app.loginUser'))).toBeNull();
});
