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
  const place = await middleOf(where);
  await tapQuickly(page, place, place);
}

/** Two that lie close together: one at its lower end, the next below it at its upper end. */
export async function tapNeighbours(page: Page, upper: Locator, lower: Locator): Promise<void> {
  await standStill(page);
  const [x, y] = await middleOf(upper);
  const [, below] = await middleOf(lower);
  const between = (y + below) / 2;
  await tapQuickly(page, [x, between - 8], [x, between + 8]);
}

const BETWEEN_TAPS = 80;

async function tapQuickly(page: Page, ...places: [x: number, y: number][]): Promise<void> {
  const devtools = await page.context().newCDPSession(page);
  await page.waitForTimeout(300);
  // Each says when it happened, and nobody waits for an answer between them: a busy machine would make a slow thumb of
  // this one.
  const begun = Date.now();
  const touches = places.map(async ([x, y], index) => {
    await page.waitForTimeout(index * BETWEEN_TAPS);
    const timestamp = (begun + index * BETWEEN_TAPS) / 1000;
    const touch = (type: 'touchStart' | 'touchEnd', touchPoints: { x: number; y: number }[]) =>
      devtools.send('Input.dispatchTouchEvent', { type, touchPoints, timestamp });
    await Promise.all([touch('touchStart', [{ x, y }]), touch('touchEnd', [])]);
  });
  await Promise.all(touches);
  await page.waitForTimeout(300);
}

async function middleOf(found: Locator): Promise<[x: number, y: number]> {
  const box = await found.boundingBox();
  if (!box) throw new Error(`${found} is not in sight`);
  return [box.x + box.width / 2, box.y + box.height / 2];
}
