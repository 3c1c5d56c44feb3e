/*
 * Uses the home page as a candidate does: choosing a position, filters and a place, recovering
 * from failures, swiping between positions and changing tabs. Most checks read the first card in
 * sight, since its text shows which list has arrived. Where that isn't enough, the last request to
 * the service is looked at, or the position of an element on the screen.
 */
import { expect, test } from 'vitest';
import { type Page, standStill } from '../scripts/browser.ts';
import { onTop, useApp } from './app.ts';
import { draw } from './finger.ts';

const app = useApp();
const FEED = 'GET /v3/jobs';

/**
 * Texts can be in the document more than once, also hidden ones, so what can't be seen is left out
 * and the last of the rest is taken.
 */
const shown = (page: Page, text: string) =>
  onTop(page).getByText(text, { exact: true }).filter({ visible: true }).last();
const cards = (page: Page) => onTop(page).locator('[data-job-card]').filter({ visible: true });
/**
 * Matches the beginning, because a tab's name can be followed by its count, as in '消息6'.
 */
const tab = (page: Page, name: string) =>
  onTop(page)
    .getByRole('button', { name: new RegExp(`^${name}`) })
    .last();
const lastAsked = () => app.server.service.requests.filter(({ path }) => path === '/v3/jobs').at(-1)?.query;

test('from the launch to a job: another position, fewer hospitals, another district', async () => {
  const page = await app.open('/');
  await cards(page).first().waitFor();
  await page.locator('[data-launch-cover]').waitFor({ state: 'detached' });

  await onTop(page).getByRole('tab', { name: '门诊护士' }).tap();
  await expect.poll(() => cards(page).first().textContent()).toContain('门诊护士');

  await shown(page, '筛选').tap();
  await shown(page, '三甲').tap();
  await shown(page, '本科').tap();
  await shown(page, '确定（已选2）').tap();
  await shown(page, '筛选(2)').waitFor();
  await expect.poll(() => cards(page).first().textContent()).toMatch(/本科.*三甲/);

  await shown(page, '杭州').tap();
  await shown(page, '温州').tap();
  // Both filters must go along with the new place. Parameters that aren't named here may be
  // anything.
  await expect.poll(lastAsked).toMatchObject({ job_area: '330300', hospital_level: '1', education: '4' });
  await expect.poll(() => cards(page).first().textContent()).toContain('温州');

  await cards(page).first().tap();
  await page.waitForURL(/\/job\/detail\?is_ad=\d&keyword=%E9%97%A8/);
  await page.goBack();
  await shown(page, '筛选(2)').waitFor();
});

test('a feed that fails says why, and goes on when it is asked again; so does one without a network', async () => {
  // Planted before the app opens, since the first request for the feed is the one that should
  // fail.
  app.server.service.answerNext(FEED, { status: 500, msg: '服务器开小差了' });
  const page = await app.open('/doctor');
  await shown(page, '服务器开小差了').waitFor();
  await shown(page, '刷新').tap();
  await cards(page).first().waitFor();

  await page.context().setOffline(true);
  // The place is changed while there is no network, so the refresh below has to ask for 宁波 and not
  // for the place before it.
  await shown(page, '宁波').tap();
  await shown(page, '网络异常，请稍后重试').waitFor();
  await page.context().setOffline(false);
  await shown(page, '刷新').tap();
  await expect.poll(() => cards(page).first().textContent()).toContain('宁波');
  app.errors.length = 0;
});

test('a finger draws the next position in, and the title bar makes room while the list goes down', async () => {
  const page = await app.open('/doctor');
  await cards(page).first().waitFor();
  const isSelected = (name: string) => onTop(page).getByRole('tab', { name, selected: true }).waitFor();
  const title = onTop(page).locator('header').first();
  // The title bar stays in the document when it gives way; that it is inert tells that it is gone
  // for the user.
  const isTitleInert = () => title.evaluate((header) => (header as HTMLElement).inert);

  // A little slanted, as thumbs are: 260 sideways and 5 down must still count as a sideways move.
  await draw(page, [320, 600], -260, 5);
  await isSelected('门诊护士');
  await draw(page, [60, 600], 260, 5);
  await isSelected('护师/护士');

  await draw(page, [200, 700], 0, -550);
  await expect.poll(isTitleInert).toBe(true);
  // Who taps what still moves would scroll to it first.
  await standStill(page);

  // A list that begins anew does so below the bar that stays, and the next position's begins there too.
  for (const place of ['宁波', '杭州']) {
    await shown(page, place).tap();
    await expect.poll(() => cards(page).first().textContent()).toContain(place);
  }
  await onTop(page).getByRole('tab', { name: '门诊护士' }).tap();
  await isSelected('门诊护士');
  // Above the upper edge of the screen: the heading has been scrolled past, although this
  // position's list was only just opened.
  expect((await onTop(page).getByText('急聘岗位').boundingBox())!.y).toBeLessThan(0);

  // Nor do the tabs move under the thumb when the other position's list was left nearer to its beginning.
  await draw(page, [200, 700], 0, -300);
  await standStill(page);
  await onTop(page).getByRole('tab', { name: '护师/护士' }).tap();
  await isSelected('护师/护士');
  // The state is read once after a pause. A poll would be content with the first moment at which
  // the bar is inert, and miss it coming back.
  await page.waitForTimeout(100);
  expect(await title.evaluate((header) => (header as HTMLElement).inert)).toBe(true);
  // A short way back up, 60 points, is enough to bring the title bar back.
  await draw(page, [200, 400], 0, 60);
  await expect.poll(isTitleInert).toBe(false);
});

test('the tabs count what is new, and keep their pages', async () => {
  const page = await app.open('/doctor');
  await cards(page).first().waitFor();
  await expect.poll(() => tab(page, '公开招聘').textContent()).toMatch(/^公开招聘[1-9]/);
  await expect.poll(() => tab(page, '消息').textContent()).toMatch(/^消息[1-9]/);

  await onTop(page).getByRole('tab', { name: '门诊护士' }).tap();
  await tab(page, '我的').tap();
  // Counts visible cards, so a page that is kept but hidden gives 0.
  await expect.poll(() => cards(page).count()).toBe(0);
  await tab(page, '首页').tap();
  await onTop(page).getByRole('tab', { name: '门诊护士', selected: true }).waitFor();
});
