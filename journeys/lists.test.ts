import { expect, test } from 'vitest';
import type { Page } from '../scripts/browser.ts';
import { useApp } from './app.ts';

const app = useApp();
const FEED = 'GET /v3/jobs';

const cards = (page: Page) => page.locator('[data-job-card]').filter({ visible: true });
const words = (page: Page, text: string) => page.getByText(text, { exact: true }).filter({ visible: true });
const asked = () => app.server.service.requests.filter(({ path }) => path === '/v3/jobs').length;

async function openFeed() {
  const page = await app.open('/doctor');
  await cards(page).first().waitFor();
  return page;
}

/** Down to what then stands above the home's tabs. */
async function scrollTo(page: Page, text: string) {
  await page.mouse.move(200, 600);
  await expect
    .poll(
      async () => {
        await page.mouse.wheel(0, 4000);
        const [found] = await words(page, text).all();
        return (await found?.boundingBox())?.y ?? Number.POSITIVE_INFINITY;
      },
      { timeout: 20_000 },
    )
    .toBeLessThan(750);
}

test('a list goes on by itself, waits for a tap after a failure, and says when it has ended', async () => {
  const page = await openFeed();
  app.server.service.answerNext(FEED, { status: 500, msg: '服务器开小差了' });
  await scrollTo(page, '加载失败！点击重试！');
  const before = asked();
  await words(page, '加载失败！点击重试！').tap();
  await scrollTo(page, '没有更多数据了!');
  expect(asked()).toBeGreaterThan(before);
  expect(await cards(page).count()).toBeLessThan(40);
});

test('a list can be pulled down, also by a row in it that scrolls sideways', async () => {
  const page = await openFeed();
  const before = asked();
  const devtools = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', y?: number) =>
    devtools.send('Input.dispatchTouchEvent', { type, touchPoints: y === undefined ? [] : [{ x: 200, y }] });
  const { y } = (await words(page, '宁波').boundingBox())!;
  await touch('touchStart', y);
  for (let way = 0; way <= 300; way += 30) await touch('touchMove', y + way);
  await words(page, '松开刷新').waitFor();
  await touch('touchEnd');
  await words(page, '加载成功').waitFor();
  expect(asked()).toBe(before + 1);
});
