/*
 * Follows the message list of a recruiter and of a candidate. The recruiter's journey keeps one
 * running number, the badge on the tab, and checks it after muting, deleting and receiving. It
 * then scrolls down and has a message arrive from the service, to see that the rows in sight keep
 * their place. The candidate's journey opens a notice and comes back to find it read.
 */
import { expect, test } from 'vitest';
import type { Page } from '../scripts/browser.ts';
import { postMessage } from '../server/chats/data.ts';
import { candidateImUid, employerImUid } from '../src/records/imAccounts.ts';
import { useApp } from './app.ts';
import { draw } from './finger.ts';

const app = useApp();

const row = (page: Page, name: string) => page.locator('[data-conversation]').filter({ hasText: name });
/** How far the list has scrolled, and which row stands in the middle of the screen, at what height. */
const placeOf = (page: Page) =>
  page.evaluate(() => {
    // The row is looked up by a point on the screen, so the answer changes as soon as the list
    // moves beneath that point.
    const middle = document.elementFromPoint(120, 400)?.closest('[data-conversation]');
    let frame = middle?.parentElement;
    // Climbs to the nearest ancestor that has been scrolled. In a list at its beginning there is
    // none, and the offset is then reported as 0.
    while (frame && frame.scrollTop === 0) frame = frame.parentElement;
    return { row: middle?.textContent, top: middle?.getBoundingClientRect().top, offset: frame?.scrollTop ?? 0 };
  });

test('a recruiter mutes one chat, deletes another, and reads on while messages come in', async () => {
  const page = await app.open('/company', 'employer');
  await page.getByText('消息', { exact: true }).tap();
  await row(page, '林晓雨').waitFor();
  const badge = page.getByRole('navigation').getByRole('button', { name: '消息' });
  await expect.poll(() => badge.textContent()).toBe('消息6');

  await draw(page, [300, 160], -150, 0);
  await page.getByRole('button', { name: '免打扰' }).nth(1).tap();
  // Muting takes the chat out of the count, 6 to 5, while its row goes on showing that something
  // new is there.
  await expect.poll(() => badge.textContent()).toBe('消息5');
  await row(page, '陈思雨').getByLabel('有新消息').waitFor();

  // 72 below the first swipe, which is the height of one row.
  await draw(page, [300, 232], -150, 0);
  await row(page, '李海燕').first().getByRole('button', { name: '删除' }).tap();
  await page.getByText("确定删除与'李海燕'的聊天记录？").waitFor();
  await page.getByRole('alertdialog').getByRole('button', { name: '删除' }).tap();
  await expect.poll(() => badge.textContent()).toBe('消息4');

  await draw(page, [200, 700], 0, -500);
  await draw(page, [200, 700], 0, -500);
  let place = await placeOf(page);
  // Two polls in a row must find the same offset above 0. As a side effect the last look stays in
  // place, and the comparison below needs exactly that resting position.
  const settled = async () => {
    const last = place.offset;
    place = await placeOf(page);
    return place.offset > 0 && place.offset === last;
  };
  await expect.poll(settled).toBe(true);
  const message = { from: candidateImUid(3050), to: employerImUid(1002), kind: 1, content: { text: '还在招吗' } };
  postMessage(app.server.service.db, message);
  // The list has grown by one row above, and the rows in sight stand still.
  await expect.poll(() => placeOf(page)).toEqual({ ...place, offset: place.offset + 72 });
  // Deleting had left 4, and the new message makes it 5.
  expect(await badge.textContent()).toBe('消息5');
});

test('a notice leads a candidate to the interactions, and is read then', async () => {
  const page = await app.open('/doctor');
  await page.getByText('消息', { exact: true }).tap();
  await row(page, '看过我').getByLabel('1条未读').waitFor();
  await row(page, '看过我').getByRole('button').first().tap();
  await page.getByRole('tab', { name: '互动', selected: true }).waitFor();
  await page.getByRole('tab', { name: '聊天' }).tap();
  await row(page, '看过我').getByLabel('1条未读').waitFor({ state: 'detached' });
});
