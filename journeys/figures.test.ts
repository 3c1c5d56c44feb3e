/*
 * Takes a recruiter through the figures of single days and then of weeks. The number of
 * applications read on the page is looked up again in the chart, so both have to agree. The weekly
 * part starts with a dropped request and recovers by a tap on refresh.
 */
import { expect, test } from 'vitest';
import { onTop, useApp } from './app.ts';

const app = useApp();

test('a recruiter looks at yesterday, at the days before it, and at last week without a network', async () => {
  const page = await app.open('/', 'employer');
  const inSight = onTop(page);
  const tap = (name: string | RegExp) => inSight.getByRole('button', { name }).first().tap();
  await page.getByText('我的', { exact: true }).last().tap();
  await tap('招聘数据');
  const explanation = (expanded: boolean) => inSight.getByRole('button', { name: '曝光说明', expanded });
  await explanation(false).tap();
  await explanation(true).waitFor();
  // Going back folds the explanation up and stays on the page.
  await page.goBack();
  await explanation(false).waitFor();

  await tap(/^今日数据/);
  await inSight
    .getByRole('button', { name: /^\d{4}\.\d\d\.\d\d$/ })
    .nth(1)
    .tap();
  const applied = inSight.getByRole('button', { name: /^投递简历 \d+/ });
  await inSight.getByRole('button', { name: /^\d{4}\.\d\d\.\d\d数据/ }).waitFor();
  // Until this is settled, the number could still be that of the day before the choice.
  await inSight.locator('[aria-busy=false]').waitFor();
  // From a label such as '投递简历 12' this takes '12', and the pressed bar must then end in the same
  // number. Without a match, count is undefined and no bar is found.
  const [, count] = /^投递简历 (\d+)/.exec((await applied.getAttribute('aria-label')) ?? '') ?? [];
  await applied.tap();
  // The latest bar is that of the chosen day.
  await inSight.getByRole('button', { name: new RegExp(`投递简历 ${count}$`), pressed: true }).waitFor();
  await tap('关闭');

  app.server.service.answerNext('GET /v1/company/analytics/report/periods', { drop: true });
  await tap('周数据');
  await tap('刷新');
  app.errors.length = 0;
  await inSight.getByRole('heading', { name: '求职者概览' }).waitFor();
  const total = inSight.getByText(/^共\d+人$/);
  const viewers = await total.textContent();
  await inSight.getByRole('tab', { name: '投递' }).tap();
  expect(await total.textContent()).not.toBe(viewers);
});
