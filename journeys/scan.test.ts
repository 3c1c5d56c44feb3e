/*
 * Puts a phone and a computer of the same app side by side, with the phone's camera fed from a
 * film in a temporary folder. openSite photographs the waiting computer page and makes that
 * picture the film, so a site has to be opened before the phone taps its scan button. Both tests
 * go through a failure first and then repeat the same step on the same pages.
 */
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, expect, test } from 'vitest';
import type { Page } from '../scripts/browser.ts';
import { useApp } from './app.ts';

/**
 * Made while the module loads, because useApp needs the path of the film at once; openSite writes
 * the file itself later.
 */
const folder = mkdtempSync(join(tmpdir(), 'camera-'));
const film = join(folder, 'film.mjpeg');
afterAll(() => rmSync(folder, { recursive: true }));

const app = useApp({ film });
const shown = (page: Page, text: string) =>
  page.getByText(text, { exact: true }).and(page.locator(':visible')).waitFor();

/** A computer whose page waits for a phone; the next camera that is opened looks at it. */
async function openSite(path: string) {
  const site = await app.openSite(path);
  await shown(site, '请用岚岫通 App 扫码');
  const picture = await site.screenshot({ type: 'jpeg', quality: 90 });
  // Motion JPEG is whole JPEG images one after another, so the same picture twice gives a film of
  // two equal frames.
  writeFileSync(film, Buffer.concat([picture, picture]));
  return site;
}

test('the camera reads the code of the upload page, and the phone signs its owner in there', async () => {
  const site = await openSite('upload.html');
  app.server.service.answerNext('SOCKET /web/wss', { status: 500 });
  const phone = await app.open('/my/resume/attachment_upload_computer');
  await shown(phone, '连接失败，请重试');
  app.errors.length = 0;
  const scan = phone.getByRole('button', { name: '点击开始扫码' });
  await scan.tap();
  await shown(phone, '连接失败，请重试');
  await scan.tap();
  await shown(site, '林晓雨，您已登录');
});

test('a login page of the web site lets in whoever scanned it, once they say so', async () => {
  const phone = await app.open('/my');
  const scan = () => phone.getByRole('button', { name: '扫一扫' }).tap();
  await openSite('upload.html');
  await scan();
  await shown(phone, '扫码失败，请重试');
  // The phone itself turns this code down: the failure shows although no request under /v2/qrcode
  // went out.
  expect(app.server.service.requests.filter(({ path }) => path.startsWith('/v2/qrcode'))).toEqual([]);

  const site = await openSite('login.html');
  await scan();
  await shown(site, '已扫码，请在手机上确认');
  // A dropped answer must leave the confirmation open, since the same button is tapped again
  // without another scan.
  app.server.service.answerNext('POST /v2/qrcode/app_authorize', { drop: true });
  const confirm = phone.getByRole('button', { name: '确认登录' });
  await confirm.tap();
  await shown(phone, '网络异常，请稍后重试');
  app.errors.length = 0;
  await confirm.tap();
  await shown(phone, '登录成功');
  await shown(site, '林晓雨，您已登录');
});
