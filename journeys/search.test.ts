/*
 * Walks through the job search of signed-in candidates and of guests, from the typed word over
 * suggestions and filters to a job and back. The helpers look only at the page on top, because
 * pages below it can hold the same texts. What the screen shows is compared with the search
 * requests that the service recorded, and a failure is prepared before the tap that causes the
 * request.
 */
import { expect, test } from 'vitest';
import type { Page } from '../scripts/browser.ts';
import { onTop, useApp } from './app.ts';

const app = useApp();
const SEARCH = 'POST /v1/candidate/jobs/search';

const shown = (page: Page, text: string) => onTop(page).getByText(text, { exact: true }).last();
const button = (page: Page, name: string) => onTop(page).getByRole('button', { name, exact: true });
const cards = (page: Page) => onTop(page).locator('[data-job-card]');
/**
 * Method and path are joined to the form that answerNext takes, so SEARCH serves both for
 * preparing an answer and for finding the requests.
 */
const searches = () => app.server.service.requests.filter(({ method, path }) => `${method} ${path}` === SEARCH);

test('a candidate searches by suggestion, narrows it, reads a job, and finds the word again', async () => {
  const page = await app.open('/doctor');
  await button(page, '搜索职位').tap();
  const field = page.getByRole('searchbox', { name: '搜索职位/单位' });
  // pressSequentially would focus the field itself, so this has to come first: it shows that the
  // page put the focus there.
  await expect.poll(() => field.evaluate((input) => input === document.activeElement)).toBe(true);
  await field.pressSequentially('护士');
  await button(page, '护士长').tap();
  await cards(page).first().waitFor();
  expect(await cards(page).first().textContent()).toContain('护士长');

  await shown(page, '筛选').tap();
  await shown(page, '三甲').tap();
  await shown(page, '确定（已选1）').tap();
  await shown(page, '单位(1)').waitFor();
  await shown(page, '全国').tap();
  await shown(page, '杭州').tap();
  // The request follows the tap a little later, hence the poll on the newest one. The suggested
  // word has to survive both filters, with the level sent as a string and the area as a number.
  await expect
    .poll(() => searches().at(-1)?.body)
    .toMatchObject({ keywords: '护士长', hospital_level: '1', job_area: 330100 });
  // Cards of the former search may still stand there when the request goes out, so the text is
  // polled too.
  await expect.poll(() => cards(page).first().textContent()).toMatch(/护士长.*杭州.*三甲/);

  await cards(page).first().tap();
  await page.waitForURL('**/job/detail?*');
  await page.goBack();
  await cards(page).first().waitFor();

  // The first step back leads to the words, the second one home.
  await button(page, '返回').tap();
  await button(page, '护士长').waitFor();
  await button(page, '清空历史搜索').tap();
  await shown(page, '确定').tap();
  // count() below does not wait, so the dialog has to be gone before the words are counted.
  await page.getByRole('alertdialog').waitFor({ state: 'detached' });
  expect(await button(page, '护士长').count()).toBe(0);
  await button(page, '返回').tap();
  await field.waitFor({ state: 'detached' });
});

test('a failed search says so and can be tried again; one without jobs says that', async () => {
  const page = await app.open('/doctor');
  await button(page, '搜索职位').tap();
  const field = page.getByRole('searchbox', { name: '搜索职位/单位' });
  app.server.service.answerNext(SEARCH, { status: 500 });
  await button(page, '急诊').tap();
  await shown(page, '刷新').tap();
  await cards(page).first().waitFor();
  // These characters have a meaning of their own in URLs and regular expressions; the search must
  // still end in the plain message that nothing was found.
  await field.fill('C++ (');
  await shown(page, '搜索').tap();
  await shown(page, '没有找到相关职位，换个词或放宽筛选试试').waitFor();
});

test('a guest searches in a city, goes back to change the words, and opens a job', async () => {
  const page = await app.open('/guest/search', 'guest');
  const field = page.getByRole('textbox', { name: '搜索职位' });
  await field.pressSequentially('护士');
  await button(page, '护士长').tap();
  await page.waitForURL('**/guest/job_list');
  await cards(page).first().waitFor();
  await button(page, '地区：全国').tap();
  await shown(page, '杭州').tap();
  await button(page, '地区：杭州').waitFor();
  await page.goBack();
  await button(page, '护士长').tap();
  await page.waitForURL('**/guest/search');
  expect(await field.inputValue()).toBe('护士长');
  await button(page, '地区：杭州').waitFor();
  await field.fill('药师');
  await field.press('Enter');
  // One character of the typed word is enough, as a found job need not carry the whole of it.
  await expect.poll(() => cards(page).first().textContent()).toContain('药');
  await cards(page).first().tap();
  await page.waitForURL('**/guest/job_detail');
});
