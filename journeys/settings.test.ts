/*
 * Goes through the settings of somebody signed in: theme, cache, signing out and removing the
 * account, and then how pages take touches while they open or close. The tests share one pair of
 * helpers, of which tap keeps to the page on top while shown searches the whole document, messages
 * outside that page included. Answers of the service are prepared just before the tap that asks
 * for them.
 */
import { expect, test } from 'vitest';
import { type Page, standStill } from '../scripts/browser.ts';
import { onTop, useApp } from './app.ts';

const app = useApp();

const tools = (page: Page) => ({
  tap: (name: string | RegExp) => onTop(page).getByRole('button', { name }).last().tap(),
  shown: (text: string | RegExp) => page.getByText(text).and(page.locator(':visible')).first().waitFor(),
});

test('from the own corner to the settings: another theme, an empty cache, and out', async () => {
  const page = await app.open('/doctor');
  const { tap, shown } = tools(page);
  await tap('我的');
  // A screen reader says where one is, however late a page's code arrives.
  await page.route('**/assets/*.js', async (route) => {
    await page.waitForTimeout(800);
    await route.continue();
  });
  await tap('设置');
  await page.getByRole('group', { name: '设置' }).and(page.locator(':focus')).waitFor();
  // Waits for handlers still in their delay, so none of them reaches into the steps that follow.
  await page.unrouteAll({ behavior: 'wait' });
  await tap('切换主题');
  await page.getByRole('switch', { name: '黑夜模式' }).tap();
  await page.locator('html[data-theme=dark]').waitFor();
  // Tapping the theme in use must not switch it off: one switch stays checked, and the page is
  // still dark after the reload at the end.
  await page.getByRole('switch', { name: '黑夜模式' }).tap();
  expect(await page.getByRole('switch', { checked: true }).count()).toBe(1);
  await page.goBack();

  await tap(/^清除缓存/);
  await shown('缓存清除成功');
  await tap('退出登录');
  await tap('取消');
  await tap('退出登录');
  await tap('确定');
  await page.waitForURL('**/login');
  // A session only forgotten in memory would come back with the reload.
  await page.reload();
  await page.waitForURL('**/login');
  await page.locator('html[data-theme=dark]').waitFor();
});

test('an account is only removed after two questions and the consent of the service', async () => {
  const page = await app.open('/my/setting');
  const { tap, shown } = tools(page);
  await tap('账号管理');
  await tap('注销账号');
  app.server.service.answerNext('DELETE /v3/user/account/remove', { status: 400, msg: '您有未处理完毕的投诉' });
  await tap('已慎重考虑，确认注销账号');
  await tap('确认注销');
  await shown('您有未处理完毕的投诉');
  // The session ends with the account, and something else may hear of that first.
  app.server.service.answerNext('DELETE /v3/user/account/remove', { delay: 3000 });
  app.server.service.answerAlways('POST /v2/user/index', { status: 403 });
  await tap('确认注销');
  // With the removal unanswered for three seconds, each round closes one layer, from the question
  // down to the settings. standStill comes first so that a step back does not fall into a running
  // transition. The success message must appear although the page that asked is gone.
  for (const _ of ['question', 'removal', 'account', 'settings']) {
    await standStill(page);
    await page.goBack();
  }
  await shown('注销账号申请已提交成功');
  await page.waitForURL('**/login');
});

test('the second touch of a double tap reaches neither what opens nor what appears below a page that closes', async () => {
  const page = await app.open('/my/setting');
  const { tap, shown } = tools(page);
  /** What a second touch would hit at once. */
  const hitNext = (name: string) =>
    onTop(page)
      .getByRole('button', { name, exact: true })
      .evaluate(async (button: HTMLElement) => {
        // The place is measured before the click, as the button may move or vanish with it. A
        // button at 20, 600 that is 100 wide and 40 high is probed at 70, 620, two frames later;
        // null means that the point hits nothing inside an entry.
        const { x, y, width, height } = button.getBoundingClientRect();
        button.click();
        for (let frames = 0; frames < 2; frames++) await new Promise(requestAnimationFrame);
        return document.elementFromPoint(x + width / 2, y + height / 2)?.closest('.entry') ?? null;
      });
  expect(await hitNext('退出登录')).toBeNull();
  await tap('取消');
  await tap('切换主题');
  await shown('黑夜模式');
  expect(await hitNext('返回')).toBeNull();
  await tap('账号管理');
  await page.getByRole('heading', { name: '账号管理' }).waitFor();
});
