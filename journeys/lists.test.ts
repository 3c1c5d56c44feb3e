/*
 * Tries how lists load, refresh and keep their place, mostly on the job feed. Requests to the feed
 * are counted to tell one load from several or none, and positions on the screen tell where a list
 * stands. Scrolling is done with the wheel and pulling with a finger, because the pull depends on
 * a touch that is held and then released.
 */
import { expect, test } from 'vitest';
import { type Page, settle } from '../scripts/browser.ts';
import { useApp } from './app.ts';
import { putFinger } from './finger.ts';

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
  // The wheel acts on what lies under the mouse, so the mouse has to be over the list first.
  await page.mouse.move(200, 600);
  await expect
    .poll(
      async () => {
        await page.mouse.wheel(0, 4000);
        const [found] = await words(page, text).all();
        // A text that isn't there yet counts as infinitely far down, which keeps the poll
        // scrolling.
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
  // Counted after the failure has shown, so what is added later comes from the tap and the
  // scrolling that follows it.
  const before = asked();
  await words(page, '加载失败！点击重试！').tap();
  await scrollTo(page, '没有更多数据了!');
  expect(asked()).toBeGreaterThan(before);
  expect(await cards(page).count()).toBeLessThan(40);
});

test('low entries fill the screen before anybody scrolls', async () => {
  const page = await app.open('/my/member/assets');
  await page.getByRole('tab', { name: '使用记录' }).tap();
  const uses = page.getByText(/^-\d+$/).filter({ visible: true });
  await uses.first().waitFor();
  await settle(page);
  // Nothing has been scrolled here; the entries must reach down this far by themselves.
  expect((await uses.last().boundingBox())?.y).toBeGreaterThan(780);
});

test('a list can be pulled down, also by a row in it that scrolls sideways', async () => {
  const page = await openFeed();
  const before = asked();
  // The finger starts on a row that scrolls sideways, and the downward move must still reach the
  // list.
  const finger = await putFinger(page, words(page, '宁波'));
  await finger.move(0, 300);
  // The finger stays down until the list says that letting go will refresh it.
  await words(page, '松开刷新').waitFor();
  await finger.lift();
  await words(page, '加载成功').waitFor();
  // Exactly one request: the pull neither goes unanswered nor asks twice.
  expect(asked()).toBe(before + 1);
});

test('a list that is new begins at its beginning, also one behind another tab', async () => {
  const page = await openFeed();
  const tab = (name: string) => page.getByRole('tab', { name, exact: true }).filter({ visible: true }).tap();
  /** How far the first job stands below what is pinned above it. */
  const beginning = async () => {
    // The gap between the lower edge of the bar and the upper edge of the first card. With the bar
    // at 100, 30 high, and the card at 180, it is 180 - 100 - 30 = 50.
    const [bar, job] = await Promise.all([words(page, '宁波').boundingBox(), cards(page).first().boundingBox()]);
    return Math.round((job?.y ?? 0) - (bar?.y ?? 0) - (bar?.height ?? 0));
  };
  const scrollOn = async () => {
    await cards(page).first().waitFor();
    await page.mouse.move(200, 600);
    await page.mouse.wheel(0, 3000);
    // Uses unmoved, which is measured further down; scrollOn must not be called before that.
    await expect.poll(beginning).not.toBe(unmoved);
    // The wheel glides on for a moment, and would draw a new list along.
    await settle(page);
  };
  const unmoved = await beginning();
  await tab('门诊护士');
  await scrollOn();
  await tab('护师/护士');
  // Both positions are now scrolled, so the change of place has to reset the one in sight and the
  // hidden one.
  await scrollOn();
  await words(page, '宁波').tap();
  await expect.poll(beginning).toBe(unmoved);
  await expect.poll(() => cards(page).first().textContent()).toContain('宁波');
  await tab('门诊护士');
  await expect.poll(beginning).toBe(unmoved);
  await expect.poll(() => cards(page).first().textContent()).toContain('宁波');
});
