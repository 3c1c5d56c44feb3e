/*
 * Follows one job from the recruiter's home through its form, into the list and onto the home, and
 * then offline. The steps build on each other in a single page, and going back is how the test
 * returns to the list and the home. At the end the log of requests shows how often a job was
 * posted.
 */
import { expect, test } from 'vitest';
import type { Page } from '../scripts/browser.ts';
import { onTop, useApp } from './app.ts';

const app = useApp();

/** Taps one after the other, as the pages and wheels come and go. */
async function tap(page: Page, ...names: (string | RegExp)[]) {
  // Names given as strings match parts of a label. Of several matches the last in the document is
  // taken.
  for (const name of names) await onTop(page).getByRole('button', { name }).last().tap();
}

test('a recruiter posts a job from the home, sees it there, and takes it offline', async () => {
  const page = await app.open('/', 'employer');
  await tap(page, '职位管理', '发布新职位', /^职位名称/);
  await onTop(page).getByLabel('职位名称').fill('助产');
  // A suggested title knows what it is filed under.
  await tap(page, /^助产士$/, '经验要求', '确定', '最低学历', '确定', '薪资要求', '确定');
  await tap(page, /^职位描述/, 'AI帮写描述', '填到内容区', '保存');
  await tap(page, /^工作地址/, /仁和路18号/, '保存', '保存');
  await onTop(page).getByText('职位管理').waitFor();
  await tap(page, /^助产士.*招聘中/);
  await onTop(page).getByText('岗位职责').waitFor();
  await page.goBack();
  await onTop(page).getByText('职位管理').waitFor();
  await page.goBack();
  await onTop(page).getByRole('tab', { name: '助产士' }).waitFor();

  await tap(page, '职位管理', /^助产士.*招聘中/, '下线该职位', '确定');
  await onTop(page).getByRole('button', { name: '再次发布' }).waitFor();
  await page.goBack();
  await onTop(page)
    .getByRole('button', { name: /^助产士.*已下线/ })
    .waitFor();
  const { requests } = app.server.service;
  // Taking the job offline must not post it again, so the whole journey leaves one such request.
  expect(requests.filter(({ method, path }) => method === 'POST' && path === '/v1/employer/jobs')).toHaveLength(1);
});
