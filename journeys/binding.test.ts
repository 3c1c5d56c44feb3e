import { expect, test } from 'vitest';
import { linkedAccounts, noticeReaders } from '../server/people/bindings.ts';
import { sendCode, sentCodes } from '../server/people/signInCodes.ts';
import { onTop, useApp } from './app.ts';
import { passCaptcha } from './captcha.ts';

const app = useApp();

test('a new address is bound with the code that went to it', async () => {
  const page = await app.open('/my/change_email');
  const shown = (text: string | RegExp) => page.getByText(text).and(page.locator(':visible')).first().waitFor();
  const tap = (name: string | RegExp) => onTop(page).getByRole('button', { name }).last().tap();
  const address = page.getByPlaceholder('请输入邮箱');

  await tap('保存');
  await shown('请输入邮箱');
  await address.fill('lin@new');
  await tap('获取验证码');
  await shown('请输入正确的邮箱');
  await address.fill('lin@new.example');
  await tap('获取验证码');
  await passCaptcha(page);
  await shown('验证码发送成功');
  await shown(/^[1-6]?\ds后重新获取/);
  // A clock that is put back doesn't let anybody wait an hour for the next one.
  await page.clock.setFixedTime(Date.now() - 3_600_000);
  await shown('获取验证码');

  const code = page.getByPlaceholder('请输入验证码');
  await code.fill('none');
  await tap('保存');
  await shown('验证码错误');
  await code.fill(sentCodes(app.server.service.db).get('lin@new.example')!.code);
  app.server.service.answerNext('POST /v2/user/email_bind', { drop: true });
  await tap('保存');
  await shown('网络异常，请稍后重试');
  app.errors.length = 0;
  await tap('保存');
  await shown('邮箱修改成功');
  await page.goto(new URL('/my/change_email', app.server.url).href);
  await shown('当前邮箱: lin@new.example');
});

test('who leaves while a new address is saved reads that it is done above the new one', async () => {
  const page = await app.open('/doctor');
  const shown = (text: string | RegExp) => page.getByText(text).and(page.locator(':visible')).first().waitFor();
  const tap = (name: string | RegExp) => onTop(page).getByRole('button', { name }).last().tap();
  await tap('我的');
  await tap('个人信息');
  await tap(/^邮箱/);
  await page.getByPlaceholder('请输入邮箱').fill('lin@later.example');
  sendCode(app.server.service.db, 'lin@later.example');
  await page.getByPlaceholder('请输入验证码').fill(sentCodes(app.server.service.db).get('lin@later.example')!.code);
  app.server.service.answerNext('POST /v2/user/email_bind', { delay: 1500, lost: true });
  await tap('保存');
  await page.goBack();
  await shown('邮箱修改成功');
  await onTop(page)
    .getByRole('button', { name: /^邮箱.*lin@later\.example/ })
    .waitFor({ timeout: 1000 });
  app.errors.length = 0;
});

test('WeChat is bound by whoever agrees there; who refuses is told so, and reads of no success', async () => {
  const { db } = app.server.service;
  linkedAccounts(db).delete('wechat-linxiaoyu');
  noticeReaders(db).add(1001);
  const page = await app.open('/my/setting');
  const tap = (name: string | RegExp) => onTop(page).getByRole('button', { name }).last().tap();
  await tap('账号管理');
  await tap(/^微信绑定.*未绑定/);
  await tap('微信：拒绝授权');
  await page.getByText('授权登录失败，请重试').waitFor();
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));

  await tap(/^微信绑定.*未绑定/);
  expect(await page.getByText('绑定微信成功').count()).toBe(0);
  await tap('微信：林晓雨（已绑定）');
  await tap('小程序：直接返回');
  await page.getByText('绑定微信成功').waitFor();
  await tap(/^微信绑定.*林晓雨/);
});
