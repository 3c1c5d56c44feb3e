import { type Page, standStill } from '../scripts/browser.ts';
import { onTop } from './app.ts';

/** Drags the piece to its place, as a person would, or to where it doesn't belong. */
export async function passCaptcha(page: Page, { misses = false } = {}): Promise<void> {
  const frame = onTop(page).locator('iframe[title=安全验证]').contentFrame();
  const slider = frame.getByRole('slider');
  await slider.and(frame.locator(':enabled')).waitFor();
  await standStill(page);
  const view = (await frame.locator('#piece svg').getAttribute('viewBox')) ?? '';
  const left = Number(view.split(' ')[0]) + (misses ? -30 : 0);
  const { x, y, width, height } = (await slider.boundingBox())!;
  const thumb = 56;
  const at = (value: number) => x + thumb / 2 + (value / 240) * (width - thumb);
  await page.mouse.move(at(0), y + height / 2);
  await page.mouse.down();
  await page.mouse.move(at(left), y + height / 2, { steps: 4 });
  await page.mouse.up();
}
