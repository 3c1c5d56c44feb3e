/*
 * Reads resumes as a recruiter: one that was sent in, and others from the home that cost something
 * to open. Each test goes into a resume and back, and checks that the page behind has kept or
 * renewed what it shows. The service is used both to prepare answers and to look up what was asked
 * for. Late in the second test an application is written straight into its database, as if the
 * candidate had just applied.
 */
import { expect, test } from 'vitest';
import type { Page } from '../scripts/browser.ts';
import { applications } from '../server/jobs/ownLists.ts';
import { resumeOf } from '../server/resumes/data.ts';
import { onTop, useApp } from './app.ts';

const app = useApp();

/**
 * Takes the first visible match, as buttons that are out of sight can share the name.
 */
const tap = (page: Page, name: string | RegExp) =>
  onTop(page).getByRole('button', { name }).filter({ visible: true }).first().tap();

test('a recruiter reads an application, invites the nurse, and finds the list as it was', async () => {
  const page = await app.open('/', 'employer');
  await onTop(page).getByText('我的', { exact: true }).last().tap();
  await tap(page, /投递$/);
  const cards = onTop(page).locator('button:has(b)');
  const first = cards.first();
  await first.getByText('新', { exact: true }).waitFor();
  await first.tap();

  await page.getByText('联系方式').waitFor();
  await tap(page, '收藏');
  await onTop(page).getByRole('button', { name: '收藏', pressed: true }).waitFor();
  await tap(page, '邀请面试');
  // Days that can't be chosen are disabled. The last enabled one is taken, whatever today's date
  // is.
  await onTop(page).locator('button[aria-label*="月"]:enabled').last().tap();
  await tap(page, '确定');
  await tap(page, '发送面试邀请');
  await onTop(page).getByText('已邀请面试').waitFor();

  await page.goBack();
  await first.waitFor();
  // The count doesn't wait for anything, so the card has to be back before it is taken.
  expect(await first.getByText('新', { exact: true }).count()).toBe(0);
});

test('a recruiter without kesto is led to the wallet; with some, the resume opens, and one that was sent is free', async () => {
  const page = await app.open('/', 'employer');
  const BUY = 'POST /v1/employer/resume/download/buy';
  // Refuses a single purchase. After the visit to the wallet the same button is answered normally.
  app.server.service.answerNext(BUY, { status: 402, msg: '岫贝余额不足，请先充值' });
  // By name: what is drawn of a list changes as it scrolls.
  const cards = onTop(page).locator('button:has(b)').filter({ visible: true });
  await cards.nth(3).waitFor();
  const names = await cards.evaluateAll((all) => all.map((one) => one.querySelector('b')!.textContent!));
  const card = cards.filter({ hasText: names[2] });
  await card.tap();
  await tap(page, '下载简历（20岫贝）');
  await tap(page, '立即充值');
  await onTop(page).getByText('岫贝').first().waitFor();
  await page.goBack();
  await tap(page, '下载简历（20岫贝）');
  await page.getByText('联系方式').waitFor();
  await tap(page, '立即沟通');
  await onTop(page).getByRole('heading', { name: names[2] }).waitFor();
  await page.goBack();
  await onTop(page).getByRole('button', { name: '继续沟通' }).waitFor();

  // Whoever is quicker than the news of that conversation goes on with it, and begins no other.
  await page.goBack();
  // The delay leaves the page without news of the conversation when the button is tapped below.
  app.server.service.answerAlways('GET /v1/employer/im/chat/job', { delay: 1500 });
  await card.tap();
  await tap(page, '立即沟通');
  await onTop(page).getByRole('log').waitFor();
  // Covers both taps on 立即沟通 for this person: the second one joined the conversation that the
  // first had begun.
  expect(app.server.service.requests.filter(({ path }) => path.endsWith('/greet/start'))).toHaveLength(1);
  app.server.service.clear();
  await page.goBack();
  await onTop(page).getByRole('button', { name: '继续沟通' }).waitFor();

  await page.goBack();
  await cards.filter({ hasText: names[3] }).tap();
  await onTop(page).getByRole('button', { name: '下载简历（20岫贝）' }).waitFor();
  await tap(page, '立即沟通');
  await onTop(page).getByRole('log').waitFor();
  const { db, requests } = app.server.service;
  // The page shows no id, so it is taken from the latest request to view a resume.
  const resume_id = Number(requests.findLast(({ path }) => path.endsWith('/resume/view'))?.body.id);
  const { user_id } = resumeOf(db, { resume_id })!.resume;
  const applied = { id: 48_000, user_id, resume_id, job_id: 5002, attachment_id: 0, at: Date.now(), read_at: null };
  // Happens while the chat lies over the resume. On the way back the resume has to notice the
  // application and offer an interview instead of the purchase.
  applications(db).push(applied);
  await page.goBack();
  await onTop(page).getByRole('button', { name: '邀请面试' }).waitFor();
});
