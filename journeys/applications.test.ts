import { expect, test } from 'vitest';
import { onTop, useApp } from './app.ts';
import { tapTwice } from './finger.ts';

const app = useApp();

test('an application from an old visit stands on top of the records, with its progress', async () => {
  const page = await app.open('/my/history');
  const tab = (name: string) => onTop(page).getByRole('tab', { name, exact: true });
  const jobs = onTop(page).locator('button:visible:has(.truncate)');
  await tab('我看过').tap();
  const title = (await jobs.first().locator('.truncate').first().textContent()) ?? '';
  await jobs.first().tap();
  await tapTwice(page, onTop(page).getByRole('button', { name: '投递简历' }));
  await onTop(page).getByRole('button', { name: '查看投递进度' }).waitFor();
  await page.goBack();
  await tab('投递').tap();
  await expect.poll(() => jobs.first().textContent()).toContain(title);
  await jobs.first().tap();
  await onTop(page).getByRole('button', { name: '查看投递进度' }).tap();
  await page.getByText('已投递简历，等待回复').waitFor();
});

test('a favourite that is given up on its own page is gone from the list behind it', async () => {
  const page = await app.open('/my/collection');
  const jobs = onTop(page).locator('button:visible:has(.truncate)');
  const removed = await jobs.first().textContent();
  await jobs.first().tap();
  await onTop(page).getByRole('button', { name: '收藏', pressed: true }).tap();
  await page.getByText('已取消收藏').waitFor();
  await page.goBack();
  await expect.poll(() => jobs.first().textContent()).not.toBe(removed);
});

test('a notice in the messages leads to who looked at the resume; what was seen is no news any more', async () => {
  const page = await app.open();
  await page.getByText('消息', { exact: true }).tap();
  await page.getByText('看过你的简历').tap();
  await page.getByText('简历被查看').waitFor();
  await page.getByText('查看了你').first().waitFor();
  const withNews = page.getByRole('tab', { name: /(看过我|对我感兴趣).*有新消息/ });
  await expect.poll(() => withNews.allTextContents()).toEqual(['对我感兴趣']);
});
