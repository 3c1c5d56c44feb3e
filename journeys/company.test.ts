/*
 * Walks through one long day of a recruiter who changes the hospital's short name, introduction,
 * benefits, photos and work address, and then opens the company as a candidate to read the result.
 * The steps share one page and one service, so each starts from the screen the step before it left
 * behind. Refused and lost answers are planted with answerNext right before the tap that sends the
 * request.
 */
import { expect, test } from 'vitest';
import type { Page } from '../scripts/browser.ts';
import { onTop, useApp } from './app.ts';
import { tapNeighbours, tapTwice } from './finger.ts';

const app = useApp();

const tap = (page: Page, name: string | RegExp) => onTop(page).getByRole('button', { name }).last().tap();

/** A page that was opened with an id, as after a reload. */
async function openCompany(id: number): Promise<Page> {
  const page = await app.open('/about');
  // The id travels in the history entry and not in the address. Replacing the entry loads nothing
  // by itself, so the reload has to follow it.
  await page.evaluate((extra) => history.replaceState({ app: 'shown', extra }, '', '/company/detail'), id);
  await page.reload();
  return page;
}

test('what a recruiter tells of the hospital is what candidates read', async () => {
  const page = await app.open('/company', 'employer');
  await tap(page, '我的');
  await tap(page, '单位信息');
  await tap(page, /^基本信息/);
  await tap(page, /^单位简称/);
  await onTop(page).getByLabel('单位简称').fill('仁和总院');
  await tap(page, '保存');
  await onTop(page).getByText('仁和总院').waitFor();

  // What was refused stays in front of the recruiter.
  app.server.service.answerNext('PUT /v3/company/companies/:id', { status: 400, msg: '含有敏感词' });
  await tap(page, /^单位介绍/);
  await onTop(page).getByLabel('单位介绍').fill('全国第一的医院。');
  await tap(page, '确定');
  await page.getByText('含有敏感词').waitFor();
  expect(await onTop(page).getByLabel('单位介绍').inputValue()).toBe('全国第一的医院。');
  await onTop(page).getByLabel('单位介绍').fill('一家综合医院。');
  await tap(page, '确定');
  await page.getByText('保存成功').waitFor();

  await tap(page, /^福利待遇/);
  // A quick thumb means both of two that lie close together.
  const benefit = (name: string) => onTop(page).getByRole('button', { name, exact: true });
  await tapNeighbours(page, benefit('餐补'), benefit('高温补贴'));
  await tap(page, '+自定义');
  await onTop(page).getByLabel('福利名称').fill('子女入托');
  // The first tap stores the typed benefit, the second the list as a whole.
  await tap(page, '保存');
  await tap(page, '保存');
  await onTop(page).getByText('已添加8项').waitFor();

  await tap(page, /已添加3张/);
  // The next photo comes to the place of the first, and isn't taken with it.
  await tapTwice(page, onTop(page).getByLabel('删除照片').first());
  await tap(page, '添加照片');
  // Listening begins before the tap and is awaited after it; otherwise the chooser could open
  // before anybody waits for it.
  const picker = page.waitForEvent('filechooser');
  await tap(page, '从相册选取');
  await (await picker).setFiles(
    ['a', 'b'].map((name) => ({ name: `${name}.png`, mimeType: 'image/png', buffer: Buffer.from(name) })),
  );
  // Three photos, less one deleted, plus two picked make 4. Had the second quick tap deleted one
  // as well, this would read 3/10.
  await onTop(page).getByText('4/10').waitFor();
  // The photos are stored, but the answer gets lost.
  app.server.service.answerNext('POST /v3/company/albums', { lost: true });
  await tap(page, '保存');
  await onTop(page).getByRole('button', { name: '保存', disabled: true }).waitFor();
  await page.goBack();
  await onTop(page).getByText('已添加4张').waitFor();
  await page.goBack();

  await tap(page, '设置');
  await tap(page, '工作地点管理');
  await tap(page, /^文澜路66号/);
  await onTop(page).getByRole('switch').tap();
  await tap(page, '保存');
  await onTop(page)
    .getByRole('button', { name: /^文澜路66号.+默认/ })
    .waitFor();
  // The mark has moved to the other address and was not added to a second one.
  expect(await onTop(page).getByText('默认').count()).toBe(1);
  app.errors.length = 0;

  const candidate = await openCompany(4001);
  await candidate.getByRole('heading', { name: '仁和总院' }).waitFor();
  await candidate.getByText('文澜路66号仁和医院西院区门诊楼2楼').waitFor();
});
