/*
 * Turns the wheels of the place picker with a finger and a key, and compares what they show with
 * what the form receives. Each wheel is found as a slider by its name, and its aria-valuetext
 * tells the row in sight. Confirming hands the rows over, cancelling leaves the form as it was.
 */
import { expect, test } from 'vitest';
import type { Page } from '../scripts/browser.ts';
import { useAppInWriting } from './app.ts';
import { draw } from './finger.ts';

const open = useAppInWriting();

const wheel = (page: Page, name: string) => page.getByRole('dialog').getByRole('slider', { name, exact: true });

/** The first pixels only tell that the finger means to scroll. */
const turn = (page: Page, name: string, rows: number) =>
  draw(page, wheel(page, name), 0, -Math.sign(rows) * 15 - rows * 40);

test('a turned wheel sets the ones beside it, and what is in sight is what the form gets', async () => {
  const page = await open('/gallery?pickers');
  const field = page.getByRole('button', { name: '工作地点' });
  await field.tap();
  // One row is a draw of -15 - 40 = -55 pixels, two rows are -95.
  await turn(page, '省份', 1);
  await expect.poll(() => wheel(page, '省份').getAttribute('aria-valuetext')).toBe('广西');
  // Nobody touched this wheel: it followed the province.
  expect(await wheel(page, '区县').getAttribute('aria-valuetext')).toBe('兴宁区');
  await turn(page, '城市', 2);
  await expect.poll(() => wheel(page, '城市').getAttribute('aria-valuetext')).toBe('桂林市');
  await page.getByText('确定').tap();
  await expect.poll(() => field.innerText()).toContain('广西 桂林市 秀峰区 450000 450300 450302');

  await page.getByRole('dialog').waitFor({ state: 'detached' });
  await field.tap();
  await wheel(page, '省份').press('ArrowUp');
  await expect.poll(() => wheel(page, '省份').getAttribute('aria-valuetext')).toBe('湖南省');
  await page.getByText('取消').tap();
  await page.getByRole('dialog').waitFor({ state: 'detached' });
  expect(await field.innerText()).toContain('广西');
});
