import type { Locator } from 'playwright-core';
import { type Page, standStill } from '../scripts/browser.ts';

/** Puts a finger down, in the middle of what is there or at a point, as soon as touches count. */
export async function putFinger(page: Page, where: Locator | [x: number, y: number]) {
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
    /** Without a rest before it, what the finger has moved glides on. */
    lift: () => touch('touchEnd'),
  };
}

export async function draw(page: Page, from: [x: number, y: number], right: number, down: number): Promise<void> {
  const finger = await putFinger(page, from);
  await finger.move(right, down);
  await finger.lift();
}

async function middleOf(found: Locator): Promise<[x: number, y: number]> {
  const box = await found.boundingBox();
  if (!box) throw new Error(`${found} is not in sight`);
  return [box.x + box.width / 2, box.y + box.height / 2];
}
