/*
 * Sends a guest's report about a job with more pictures than allowed, one of which fails to
 * upload. The report is held back until the failed picture has been sent again by hand. The
 * request that arrives at last is compared with what was entered.
 */
import { expect, test } from 'vitest';
import { onTop, useApp } from './app.ts';

const app = useApp();

const pixel = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
);

test('five pictures of a guest, one of which failed: it goes up with a tap, and the report arrives with all of them', async () => {
  const page = await app.open('/job/report?job_id=5002', 'guest');
  const tap = (name: string) => onTop(page).getByRole('button', { name, exact: true }).tap();
  await page.getByText('职位虚假', { exact: true }).tap();
  await page.getByText('薪资不符').tap();
  await tap('确定');
  await onTop(page).getByLabel('联系方式').fill('13900000000');
  await onTop(page).getByLabel('补充说明').fill('面试时说好的 8K，入职后只肯给 5K');

  // The pattern fits whichever upload comes first, and drops just that one.
  app.server.service.answerNext('PUT /upload/*', { drop: true });
  const [picker] = await Promise.all([page.waitForEvent('filechooser'), tap('添加图片')]);
  // Six files for five places: the surplus one leads to the message below.
  await picker.setFiles(
    Array.from({ length: 6 }, (_, i) => ({ name: `${i}.png`, mimeType: 'image/png', buffer: pixel })),
  );
  await page.getByText('最多选择5张图片').waitFor();
  const uploading = page.getByText('上传中...');
  await uploading.waitFor({ state: 'detached' });
  await tap('提交');
  await page.getByText('部分图片尚未上传完成，请稍候重试').waitFor();
  await tap('重新上传');
  await page.getByRole('button', { name: '重新上传' }).waitFor({ state: 'detached' });
  await uploading.waitFor({ state: 'detached' });
  await tap('提交');
  await page.getByText('提交成功').waitFor();

  const report = app.server.service.requests.findLast(({ path }) => path === '/v1/candidate/job/feedback');
  expect(report?.body).toMatchObject({ job_id: 5002, class: '职位虚假-薪资不符', pics: { length: 5 } });
  // The files have the same content, so five different entries show that none was counted twice.
  expect(new Set(report?.body.pics).size).toBe(5);
  app.errors.length = 0;
});
