import { mkdtempSync, writeFileSync } from 'node:fs';
import { rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, expect, test } from 'vitest';
import type { Page } from '../scripts/browser.ts';
import { useApp } from './app.ts';

const folder = mkdtempSync(join(tmpdir(), 'camera-'));
const film = join(folder, 'film.mjpeg');
afterAll(() => rm(folder, { recursive: true }));

const app = useApp({ film });
const sent = (path: string) => app.server.service.requests.filter((request) => request.path === path);
const tap = (page: Page, text: string) =>
  page.getByText(text, { exact: true }).and(page.locator(':visible')).last().tap();

/** The next camera that is opened looks at the page. */
async function pointCameraAt(page: Page) {
  const picture = await page.screenshot({ type: 'jpeg', quality: 90 });
  writeFileSync(film, Buffer.concat([picture, picture]));
}

async function openSite(path: string) {
  const site = await app.openSite(path);
  await site.getByText('请用岚岫通 App 扫码').waitFor();
  await pointCameraAt(site);
  return site;
}

test('the camera reads the code of the upload page, and the phone signs the person in there', async () => {
  const site = await openSite('upload.html');
  const phone = await app.open('/my/resume/attachment_upload_computer');
  await tap(phone, '点击开始扫码');
  await site.getByText('林晓雨，您已登录').waitFor();
  await phone.getByRole('button', { name: '点击开始扫码' }).waitFor();
});
