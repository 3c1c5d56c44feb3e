import type { Locator } from 'playwright-core';
import { type Page, standStill } from '../scripts/browser.ts';

type Place = Locator | [x: number, y: number];

/** Puts a finger down, in the middle of what is there or at a point, as soon as touches count. */
export async function putFinger(page: Page, where: Place) {
  await standStill(page);
  let [x, y] = Array.isArray(where) ? where : await middleOf(where);
  const devtools = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd') =>
    devtools.send('Input.dispatchTouchEvent', { type, touchPoints: type === 'touchEnd' ? [] : [{ x, y }] });
  await touch('touchStart');
  return {
    async move(right: number, down: number) {
      const steps = 10;
      for (let step = 1; step <= steps; step++) {
        x += right / steps;
        y += down / steps;
        await touch('touchMove');
      }
    },
    lift: () => touch('touchEnd'),
  };
}

/** The finger rests before it lets go, so that nothing glides on. */
export async function draw(page: Page, from: Place, right: number, down: number): Promise<void> {
  const finger = await putFinger(page, from);
  await finger.move(right, down);
  await page.waitForTimeout(100);
  await finger.move(0, 0);
  await finger.lift();
}

/** As quick as an impatient thumb, and apart from whatever else is tapped. */
export async function tapTwice(page: Page, where: Locator): Promise<void> {
  await standStill(page);
  const [x, y] = await middleOf(where);
  for (const pause of [300, 80]) {
    await page.waitForTimeout(pause);
    await page.touchscreen.tap(x, y);
  }
  await page.waitForTimeout(300);
}

/** As quickly, at the lower end of one and the upper end of the next below it. */
export async function tapOneAfterTheOther(page: Page, upper: Locator, lower: Locator): Promise<void> {
  await standStill(page);
  const [x, y] = await middleOf(upper);
  const [, below] = await middleOf(lower);
  const between = (y + below) / 2;
  await page.touchscreen.tap(x, between - 8);
  await page.waitForTimeout(80);
  await page.touchscreen.tap(x, between + 8);
}

async function middleOf(found: Locator): Promise<[x: number, y: number]> {
  const box = await found.boundingBox();
  if (!box) throw new Error(`${found} is not in sight`);
  return [box.x + box.width / 2, box.y + box.height / 2];
}
