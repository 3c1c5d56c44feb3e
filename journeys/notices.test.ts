/*
 * Switches on the quiet hours, then notices by WeChat, and switches the latter off again. The
 * service refuses the first attempt to switch off, and the journey goes on from the dialog that is
 * still open.
 */
import { test } from 'vitest';
import { onTop, useApp } from './app.ts';

const app = useApp();

test('notices by WeChat: on with a visit there, off when the service agrees', async () => {
  const page = await app.open('/my/setting');
  const tap = (name: string | RegExp) => onTop(page).getByRole('button', { name }).last().tap();
  const shown = (text: string | RegExp) => page.getByText(text).and(page.locator(':visible')).first().waitFor();
  const quiet = page.getByRole('switch', { name: '消息免打扰' });

  await tap('通知与提醒');
  await tap('消息推送设置');
  await quiet.tap();
  await shown('22:00 - 8:00');
  await page.goBack();
  await shown('推荐开启');

  await tap(/^微信通知/);
  await tap('立即开启');
  await tap('小程序：同意并返回');
  await shown('微信绑定成功');
  await tap(/^微信通知/);
  app.server.service.answerNext('GET /v3/push/doctor_account/mp/disabled', { status: 500, msg: '请稍后再试' });
  // The first tap meets the planted refusal, the second is answered normally.
  await tap('确定');
  await shown('请稍后再试');
  await tap('确定');
  await shown('关闭成功');
  await tap('立即开启');
  await shown('点击关闭');
  await page.goBack();
  // The recommendation seen earlier must be gone, now that notices are on again.
  await page.getByText('推荐开启').waitFor({ state: 'detached' });
});
