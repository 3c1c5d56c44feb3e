/*
 * Starts the app under many conditions and checks which page comes up: by role, after a reload,
 * with an ended session, without storage, with a slow key store or with a script that fails to
 * load. A full load takes away all that the app kept in memory, so what it shows afterwards comes
 * from the address, the storage and the service. Init scripts and routes are set before the load
 * they are to disturb.
 */
import { expect, test } from 'vitest';
import type { Page } from '../scripts/browser.ts';
import { onTop, useApp } from './app.ts';

const app = useApp();

/**
 * Also fulfilled at once if there was no cover, so it serves first starts and reloads alike.
 */
const uncovered = (page: Page) => page.locator('[data-launch-cover]').waitFor({ state: 'detached' });
/**
 * Reads the location from the page lying on top, which tells more than the address bar: the two
 * could differ.
 */
const shownPage = (page: Page) => onTop(page).getAttribute('data-location');

// The three values of a row fill the %s of the title in order, so the second row reads: a phone of
// "guest" that opens / starts at /login. as const keeps the roles literal for app.open.
test.each([
  ['none', '/', '/launch_privacy'],
  ['guest', '/', '/login'],
  ['guest', '/doctor', '/login'],
  ['candidate', '/', '/doctor'],
  ['employer', '/', '/company'],
] as const)(
  'a phone of "%s" that opens %s starts at %s, and the launch cover goes',
  async (role, address, location) => {
    const page = await app.open(address, role);
    await page.waitForURL(`**${location}`);
    await uncovered(page);
    expect(await page.title()).toBe('岚岫通');
  },
);

test('a reload stays on its page without the cover, and going back closes one page at a time', async () => {
  const page = await app.open('/doctor');
  await uncovered(page);
  await page.reload();
  await uncovered(page);
  expect(await shownPage(page)).toBe('/doctor');
  await page.getByRole('button', { name: '首页' }).waitFor();

  // "/my/resume" lies on "/my", and that on the home.
  await page.goto(new URL('/my/resume', page.url()).href);
  await uncovered(page);
  expect(await shownPage(page)).toBe('/my/resume');
  await page.goBack();
  await page.waitForURL('**/my');
  expect(await shownPage(page)).toBe('/my');
  await page.goBack();
  await page.waitForURL('**/doctor');
  await page.getByRole('button', { name: '首页' }).tap();
});

test('a picker that stands alone after a reload leads to the start when it closes', async () => {
  const page = await app.open('/guest/hope', 'guest');
  await page.getByRole('button', { name: '期望岗位' }).tap();
  await page.waitForURL('**/guest/job_intention');
  // Takes away the form that had opened the picker. The choice has nowhere to go back to, so the
  // guest ends at /login, as in the table above.
  await page.reload();
  await page.getByText('普通内科').first().tap();
  await page.waitForURL('**/login');
  await page.getByRole('button', { name: '密码登录' }).waitFor();
});

test('after a reload nothing is picked before the stored choice is there, and what is picked reaches the form that saves it', async () => {
  app.server.service.answerNext('POST /v3/app/resume/detail', { delay: 2000 });
  const page = await app.open('/my/resume/hope/job_area');
  await page.getByRole('heading', { name: '选择地区' }).waitFor();
  // Asked while the stored choice is still two seconds away: the heading is there, but no city may
  // be offered, or a pick could be lost or overwrite what is stored.
  expect(await page.getByRole('button', { name: '广州', exact: true }).count()).toBe(0);
  await page.getByText('已选（2/5）').waitFor();
  await page.getByRole('button', { name: '广州', exact: true }).tap();
  await page.getByRole('button', { name: '确定', exact: true }).tap();
  // The new city joins the two stored ones instead of replacing them.
  await page.getByRole('button', { name: '意向城市 杭州,宁波,广州' }).waitFor();
  await page.getByRole('button', { name: '保存', exact: true }).waitFor();
});

test('a session that has run out leads to the sign-in, and everything is there again', async () => {
  const page = await app.open('/doctor');
  await uncovered(page);
  const home = page.url();
  // What this page still asks for would end the session before the next start.
  await page.goto('about:blank');
  // Standing refusals, because a start sends several requests and each has to meet the ended
  // session.
  for (const route of ['POST /v*', 'GET /v*']) app.server.service.answerAlways(route, { status: 403 });
  await page.goto(home);
  const messages = page.getByRole('button', { name: '消息' });
  await messages.tap();
  await page.getByRole('button', { name: '登录', exact: true }).tap();
  // Has to come before the sign-in, which would be refused as well.
  app.server.service.clear();
  await page.getByText('一键登录 138****0001').tap();
  await page.waitForURL('**/doctor');
  await page.locator('[data-job-card]').first().waitFor();
  await messages.tap();
  await page.locator('[data-conversation]').first().waitFor();

  // It can also run out while the app is open.
  const own = page.getByRole('button', { name: '我的' });
  await own.tap();
  await page.getByText('完善您的简历').waitFor();
  // One refusal is enough here: it meets the request that the own corner sends when it is opened
  // again.
  app.server.service.answerNext('POST /v2/user/index', { status: 403 });
  await messages.tap();
  await own.tap();
  await page.getByText('登录已失效，点此重新登录').waitFor();
});

test("a phone whose storage can't be opened starts all the same", async () => {
  const page = await app.open('/about', 'candidate');
  // Init scripts run from the next load on, before the page's own code. The getter throws on mere
  // access to localStorage, so the app can't even test for it; it then starts like a phone where
  // nobody has agreed.
  await page.addInitScript(() => {
    Object.defineProperty(window, 'localStorage', {
      get() {
        throw new DOMException('denied', 'SecurityError');
      },
    });
  });
  await page.goto(new URL('/', page.url()).href);
  await page.waitForURL('**/launch_privacy');
  await uncovered(page);
});

test('a phone that takes seconds to open its key store keeps its owner signed in', async () => {
  const page = await app.open('/about');
  const keepsSecret = () => page.evaluate(() => localStorage.getItem('app.jwtToken')?.includes('sealed:'));
  // Only a token stored in its sealed form makes the next start depend on the key store.
  await expect.poll(keepsSecret).toBe(true);
  await page.addInitScript(() => {
    // Catches handlers assigned as onsuccess and runs them 2.5 seconds after the real event,
    // without passing the event on. The start must wait that long instead of taking its owner for
    // signed out.
    Object.defineProperty(IDBOpenDBRequest.prototype, 'onsuccess', {
      set(run: () => void) {
        this.addEventListener('success', () => setTimeout(run, 2500));
      },
    });
  });
  await page.goto(new URL('/', page.url()).href);
  await page.waitForURL('**/doctor');
});

test('a page whose code did not arrive says so, and opens when it is tried again', async () => {
  const page = await app.open('/about');
  await uncovered(page);
  const code = '**/assets/TextareaInputPage*.js';
  await page.route(code, (route) => route.abort());
  await page.goto(new URL('/common/textarea', page.url()).href);
  const retry = page.getByRole('button', { name: '重新加载' });
  await retry.waitFor();
  await page.unroute(code);
  await retry.tap();
  await page.getByRole('textbox').waitFor();
  // The aborted script was provoked, so its error is dropped at the end.
  app.errors.length = 0;
});
