import { expect, test } from 'vitest';
import { people } from '../server/people/data.ts';
import { keepAttachment } from '../server/resumes/attachments.ts';
import { reading } from '../server/resumes/parsing.ts';
import { onTop, useApp } from './app.ts';

const app = useApp();
const PDF = Buffer.from('%PDF-1.4');

test('an uploaded resume is read, and what it says goes into the online resume', async () => {
  const { db } = app.server.service;
  reading(db).seconds = 0;
  const page = await app.open('/my');
  const button = (name: string | RegExp) => onTop(page).getByRole('button', { name, exact: typeof name === 'string' });
  await button(/^附件简历/).tap();
  await button('上传附件简历').tap();
  await button('手机文件上传').tap();
  const [picker] = await Promise.all([page.waitForEvent('filechooser'), button('开启解析').tap()]);
  await picker.setFiles({ name: '林晓雨2026.pdf', mimeType: 'application/pdf', buffer: PDF });
  await page.getByText('文件上传成功，正在智能解析').waitFor();
  await button(/^林晓雨2026/).waitFor();

  await button(/项信息待你确认$/).tap();
  const advantage = page.getByRole('article', { name: '个人优势' });
  await advantage.getByRole('button', { name: '编辑后采用' }).tap();
  await page.getByRole('textbox', { name: '个人优势' }).fill('七年临床护理，能独立带教');
  await button('确认').tap();
  await advantage.getByText('✓ 将采用').waitFor();
  await button('提交').tap();
  await page.getByText('已应用 1 项').waitFor();
  await button('撤销：个人优势').waitFor();
  await page.goBack();
  await button('上传附件简历').waitFor();
  await page.goBack();
  await button(/在线简历/)
    .first()
    .tap();
  await page.getByText('七年临床护理，能独立带教').waitFor();
});

test('a file that came by WeChat is noticed; one that could not be deleted stays', async () => {
  const { service } = app.server;
  const page = await app.open('/my/resume/attachment_list');
  const button = (name: string | RegExp) => onTop(page).getByRole('button', { name, exact: typeof name === 'string' });
  await button(/^林晓雨_护士/).waitFor();
  await button('上传附件简历').tap();
  await button(/^微信文件上传/).tap();
  keepAttachment(service.db, people(service.db)[0]!, '微信里的简历.pdf', PDF);
  const comeBack = async () => {
    await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
    return page.getByText('文件上传成功！').count();
  };
  await expect.poll(comeBack).toBe(1);

  const remove = async () => {
    await button('更多操作：微信里的简历.pdf').tap();
    await button('删除').tap();
    await button('确定').tap();
  };
  service.answerNext('POST /v3/app/resume/attachment/delete', { status: 500, msg: '暂时无法删除' });
  await remove();
  await page.getByText('暂时无法删除').waitFor();
  await remove();
  await page.getByText('删除成功').waitFor();
  await button(/^微信里的简历/).waitFor({ state: 'detached' });
});

test('a file that could not be shared says so', async () => {
  const page = await app.open('/my/resume/attachment_list');
  const button = (name: string | RegExp) => onTop(page).getByRole('button', { name });
  await page.evaluate(() => {
    navigator.canShare = () => true;
    navigator.share = () => Promise.reject(new DOMException('refused', 'NotAllowedError'));
  });
  await button(/^林晓雨_护士/).tap();
  await button('分享').tap();
  await page.getByText('分享失败').waitFor();
});
