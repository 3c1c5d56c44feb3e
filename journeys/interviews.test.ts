/*
 * Plays both sides of an interview on two pages that share one service. The recruiter composes the
 * invitation in the chat and the nurse answers it from the list of interviews, after which the
 * recruiter's page, still open, must show the answer. A second test signs in for an interview that
 * is already agreed.
 */
import { expect, test } from 'vitest';
import type { Page } from '../scripts/browser.ts';
import { onTop, useApp } from './app.ts';

const app = useApp();

/**
 * For a regular expression, exact has no effect; the pattern alone decides what matches.
 */
const button = (page: Page, name: string | RegExp) => onTop(page).getByRole('button', { name, exact: true });

async function openInterviews(): Promise<Page> {
  const page = await app.open();
  await page.getByText('我的', { exact: true }).tap();
  // The count may stand with or without a space, as in '2面试' or '2 面试'.
  await button(page, /^\d+ ?面试$/).tap();
  await page.getByRole('heading', { name: '面试管理' }).waitFor();
  return page;
}

test('a recruiter invites from the chat to another address; the nurse finds the invitation and accepts', async () => {
  const recruiter = await app.open('/', 'employer');
  await recruiter.getByText('消息', { exact: true }).tap();
  await recruiter.getByText('林晓雨', { exact: true }).first().tap();
  await button(recruiter, '更多功能').tap();
  await button(recruiter, '面试邀请').tap();
  const send = button(recruiter, '发送面试邀请');
  await button(recruiter, /^面试地址.*仁和路/).tap();
  await button(recruiter, /文澜路/).tap();
  await button(recruiter, '保存').tap();
  // With the address chosen but no time yet, the invitation can't be sent.
  expect(await send.isDisabled()).toBe(true);
  // The last day that can be chosen.
  await recruiter.locator('button[aria-label*="月"]:enabled').last().tap();
  await button(recruiter, '确定').tap();
  await onTop(recruiter).getByLabel('备注事项').fill('请带护士执业证原件');
  await send.tap();
  await recruiter.getByText('您向对方发送了一个面试邀请').waitFor();

  const nurse = await openInterviews();
  await button(nurse, /岚城仁和医院.*待接受/).tap();
  await nurse.getByText('请带护士执业证原件').waitFor();
  await button(nurse, '接受面试').tap();
  await nurse.getByRole('heading', { name: '待面试' }).waitFor();
  await nurse.goBack();
  await button(nurse, /岚城仁和医院.*待面试/).waitFor();
  // No reload comes before this, so the answer has to reach the open chat by itself.
  await recruiter.getByText('对方已同意面试邀请').first().waitFor();
});

test('a nurse signs in shortly before the interview', async () => {
  const page = await openInterviews();
  await button(page, /待面试/)
    .first()
    .tap();
  await button(page, '面试签到').tap();
  await page.getByText('面试已签到').waitFor();
});
