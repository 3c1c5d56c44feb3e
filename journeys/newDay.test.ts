/*
 * Leaves the app open over a change of day and wakes it. Days pass by setting the page's clock,
 * and waking is a visibilitychange event sent by hand, so a new date takes effect here in two
 * steps: first the clock, then the event.
 */
import { expect, test } from 'vitest';
import type { Page } from '../scripts/browser.ts';
import { onTop, useApp } from './app.ts';

const app = useApp();
const DAY = 86_400_000;

const wake = (page: Page) => page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
const tap = (page: Page, name: string | RegExp) => onTop(page).getByRole('button', { name }).first().tap();
const asked = (end: string) => app.server.service.requests.filter(({ path }) => path.endsWith(end)).length;

test('an app that wakes on another day names the days anew, and asks again for what is in sight', async () => {
  const page = await app.open('/doctor');
  // Fits '14:05' and '昨天 14:05', the forms of today and yesterday. Nine days later no message may
  // still be written like this.
  const lately = onTop(page).getByText(/^(昨天 )?\d\d:\d\d$/);
  await tap(page, '消息');
  await lately.first().waitFor();
  await onTop(page).getByText('周先生', { exact: true }).tap();
  await page.getByRole('heading', { name: /周先生/ }).waitFor();
  await lately.first().waitFor();
  await page.clock.setFixedTime(Date.now() + 9 * DAY);
  await wake(page);
  await expect.poll(() => lately.count()).toBe(0);
  await page.goBack();
  await onTop(page).getByRole('button', { name: '首页' }).waitFor();
  // The list behind the chat must have renamed its days too.
  await expect.poll(() => lately.count()).toBe(0);

  await tap(page, '我的');
  await tap(page, /^\d+ ?面试$/);
  await onTop(page).getByText('明天').first().waitFor();
  // Waking on the same day comes before the count, so the one request expected below belongs to
  // the change of day.
  await wake(page);
  const before = asked('/interview/date');
  await page.clock.setFixedTime(Date.now() + 10 * DAY);
  await wake(page);
  await expect.poll(() => asked('/interview/date')).toBe(before + 1);
});
