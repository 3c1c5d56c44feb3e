import type { Page } from '../scripts/browser.ts';

/** Drags the piece to its place, as a person would, or to where it doesn't belong. */
export async function passCaptcha(page: Page, { misses = false } = {}): Promise<void> {
  // One that was just closed may still be on its way out.
  const frame = page.locator('iframe[title=安全验证]').last().contentFrame();
  const slider = frame.getByRole('slider');
  await slider.and(frame.locator(':enabled')).waitFor();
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
