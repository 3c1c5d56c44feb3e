/*
 * Checks what the app does by itself around a start: asking for a new release, registering the
 * device for push messages and downloading a package. A test sets the release with offer before it
 * opens the app, so the new version is there when the app asks. Recorded requests and console
 * lines then show what happened, or that nothing did.
 */
import { expect, test } from 'vitest';
import { pushDevices } from '../server/settings/push.ts';
import { release } from '../server/settings/upgrades.ts';
import { useApp } from './app.ts';

const app = useApp();
const PACKAGE = 'GET /cdn/release/lanxiutong.apk';

/**
 * Changes the record in place; the spread comes last, so a test could also override version_code.
 */
const offer = (changes: object) => Object.assign(release(app.server.service.db), { version_code: 2, ...changes });
const sent = (path: string) => app.server.service.requests.filter((request) => request.path === path);

test('before anybody has agreed, the phone is not reported anywhere', async () => {
  offer({ force: true });
  const page = await app.open('/', 'none');
  await page.waitForURL('**/launch_privacy');
  // Something that must not happen can't be waited for, so the app gets four seconds to do it.
  await page.waitForTimeout(4000);
  expect(await page.getByRole('alertdialog').count()).toBe(0);
  expect(app.server.service.requests).toEqual([]);
});

test('a forced upgrade leaves no way past it, and installs what it has checked', async () => {
  offer({ force: true });
  const page = await app.open();
  // Listens before the tap that starts the installation, so the line can't slip by; it is awaited
  // further down.
  const installed = page.waitForEvent('console', (line) => line.text().startsWith('[host] installs'));
  const dialog = page.getByRole('alertdialog', { name: '发现新版本' });
  await dialog.waitFor();
  await expect.poll(() => pushDevices(app.server.service.db)).toMatchObject([{ user_id: 1001, role: 'candidate' }]);
  await page.goBack();
  await page.touchscreen.tap(20, 20);
  await page.keyboard.press('Escape');
  await page.waitForTimeout(500);
  await dialog.getByText('立即更新').tap();
  await installed;
  await dialog.getByText('退出应用').tap();
  await page.waitForURL('about:blank');
});

test('closing the dialog ends its download', async () => {
  offer({ force: false });
  app.server.service.answerNext(PACKAGE, { delay: 4000 });
  const page = await app.open('/', 'employer');
  const lines: string[] = [];
  page.on('console', (line) => lines.push(line.text()));
  const dialog = page.getByRole('alertdialog', { name: '发现新版本' });
  await dialog.getByText('立即更新').tap();
  await dialog.getByText('0%').waitFor();
  await dialog.getByText('以后再说').tap();
  await dialog.waitFor({ state: 'detached' });
  // Longer than the delay of 4000, so a download that went on would have finished or failed by
  // now.
  await page.waitForTimeout(4500);
  // Shows that the download had begun; otherwise the missing lines below would prove nothing.
  expect(sent('/cdn/release/lanxiutong.apk').length).toBeGreaterThan(0);
  expect(lines.filter((line) => /installs|下载失败|download failed/.test(line))).toEqual([]);
  expect(await page.getByText('下载失败，请重试').count()).toBe(0);
});
