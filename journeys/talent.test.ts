/*
 * Follows a recruiter through the candidate list: filter, scroll to the third page, open somebody,
 * come back, then look at the messages. The position of one card before and after the visit shows
 * whether the list stayed as it was, and the recorded requests show that it was not loaded anew.
 */
import { expect, test } from 'vitest';
import { settle } from '../scripts/browser.ts';
import { onTop, useApp } from './app.ts';

const app = useApp();

test('a recruiter narrows the candidates, reads one far down, and is back in the same place', async () => {
  const page = await app.open('/', 'employer');
  const shown = onTop(page);
  const cards = shown.locator('button:has(b)').filter({ visible: true });
  await cards.first().waitFor();

  await shown.getByRole('button', { name: '更多筛选' }).tap();
  await shown.getByRole('button', { name: '本科' }).tap();
  await shown.getByRole('button', { name: '确定（已选1）' }).tap();
  await page.getByRole('button', { name: '筛选(1)' }).waitFor();
  await cards.first().waitFor();
  expect(await cards.first().textContent()).toContain('本科');

  const asked = () => app.server.service.requests.filter(({ path }) => path === '/v3/company/resume/index');
  await expect
    .poll(
      async () => {
        // Every poll brings the then last card into view, which makes the list ask for more, until
        // the newest request is for page 3.
        await cards.last().evaluate((card) => card.scrollIntoView());
        return asked().at(-1)?.body.page;
      },
      { timeout: 8000 },
    )
    .toBe(3);
  await settle(page);
  // Picks from the cards lying lower than 100 pixels from the top, and by name, so that the card
  // can be found again later.
  const names = await cards.evaluateAll((all) =>
    all.filter((card) => card.getBoundingClientRect().top > 100).map((card) => card.querySelector('b')?.textContent),
  );
  // Looks the card up anew each time, as its element may have been replaced meanwhile.
  const find = () => page.getByRole('button', { name: names[0]! }).filter({ visible: true }).first();
  const place = async () => Math.round((await find().boundingBox())?.y ?? 0);
  const before = await place();
  await find().tap();
  await page.locator('.entry').nth(1).waitFor();
  await page.goBack();
  // The page being closed must be gone before the card is measured.
  await page.locator('.entry').nth(1).waitFor({ state: 'detached' });
  expect(await place()).toBe(before);
  expect(asked().at(-1)?.body).toMatchObject({ education: '4', page: 3 });

  await shown.getByText('消息', { exact: true }).tap();
  await shown.getByRole('tab', { name: '互动' }).tap();
  await shown.getByText('职位被查看').waitFor();
  await shown.getByText('最新查看').first().waitFor();
});
