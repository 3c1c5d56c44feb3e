import { expect, test } from 'vitest';
import { charges } from '../server/billing/cashier.ts';
import { onTop, useApp } from './app.ts';

const app = useApp();

test('a pack of uses: thought better of, then bought once, and there afterwards', async () => {
  const page = await app.open('/my/member/assets');
  const button = (name: string) => onTop(page).getByRole('button', { name, exact: true });
  await page.getByText('剩余 0 次').first().waitFor();
  await button('购买').first().tap();
  await onTop(page)
    .getByRole('button', { name: /^30 次/ })
    .tap();
  for (const answer of ['取消支付', '确认支付']) {
    await button('支付 ¥25/30次').tap();
    await button('支付宝支付').tap();
    await page.getByText('¥25.00').waitFor();
    await button(answer).tap();
    await page.getByText(answer === '取消支付' ? '已取消支付' : '次数已到账').waitFor();
  }
  await page.getByText('剩余 30 次').waitFor();
  expect(charges(app.server.service.db)).toMatchObject([{ amount: 2500 }]);
  await page.getByRole('tab', { name: '到账记录' }).tap();
  await page.getByText('购买AI 诊断/润色 30 次').waitFor();
});

test('a membership: its benefits looked at, bought from one of them, and seen where it counts', async () => {
  const page = await app.open('/');
  await page.getByText('我的', { exact: true }).tap();
  await page.getByText('去开通').tap();
  await page.getByRole('button', { name: /投递透视.*查看权益/ }).tap();
  await page.getByRole('button', { name: '查看更多权益详情' }).tap();
  await page.getByRole('heading', { name: '权益介绍' }).waitFor();
  await page
    .getByRole('button', { name: /^月度会员/ })
    .last()
    .tap();
  await page.getByRole('button', { name: '支付 19.90，月度 VIP 会员' }).tap();
  await page.getByRole('button', { name: '微信支付' }).tap();
  await page.getByRole('button', { name: '确认支付' }).tap();
  await page.getByText('VIP · 剩余 30 天').waitFor();

  await page.getByRole('button', { name: '返回' }).last().tap();
  await page.getByText(/^剩余 30 天 · .* 到期$/).tap();
  await page.getByRole('heading', { name: '专属数据报告' }).waitFor();
  await page.getByText('已等').first().tap();
  await page.getByText('这家单位处理简历的节奏').waitFor();
});

test('who leaves the app while they pay is told what became of it, and pays for the next month anew', async () => {
  const page = await app.open('/my/vip');
  const buyMonth = async (answer: string) => {
    await page.getByRole('button', { name: /^月度会员/ }).tap();
    await page.getByRole('button', { name: /19.90 \/ 月度 VIP 会员$/ }).tap();
    await page.getByRole('button', { name: '微信支付' }).tap();
    await page.getByRole('button', { name: answer }).tap();
  };
  const money = charges(app.server.service.db);
  money.length = 0;
  app.server.service.answerAlways('GET /v1/candidate/vip/orders/:number', { delay: 10_000 });
  await buyMonth('支付，但应用收不到结果');
  await expect.poll(() => money.length).toBe(1);
  app.server.service.clear();
  await page.goto(new URL('/my/vip', app.server.url).href);
  await page.getByRole('alertdialog').getByText('上次的订单已支付，会员已开通').waitFor();
  await page.getByRole('button', { name: '知道了' }).tap();

  await buyMonth('确认支付');
  await page.getByText('开通成功').waitFor();
  expect(money).toHaveLength(2);
});

test('who leaves the page while the money is on its way finds the uses in the list as soon as they are there', async () => {
  const page = await app.open('/my/member/assets');
  const button = (name: string | RegExp) => onTop(page).getByRole('button', { name });
  const uses = onTop(page)
    .getByText(/^剩余 \d+ 次$/)
    .first();
  const before = await uses.textContent();
  const { service } = app.server;
  service.answerAlways('POST /v1/candidate/orders/status', { data: { status: 'PENDING' } });
  await button('购买').first().tap();
  await button(/^支付 .+次$/).tap();
  await button('支付宝支付').tap();
  await button('确认支付').tap();
  await expect.poll(() => service.requests.at(-1)?.path).toBe('/v1/candidate/orders/status');
  // The list loads anew when it is in sight again, and that is too early.
  service.answerAlways('GET /v1/candidate/member/assets', { status: 500 });
  await page.goBack();
  await onTop(page).getByRole('heading', { name: '我的道具' }).waitFor();
  expect(await uses.textContent()).toBe(before);
  service.clear();
  await page.getByText('次数已到账').waitFor();
  await expect.poll(() => uses.textContent()).not.toBe(before);
});

test('who looks back into the app before they pay is told of it on the next return', async () => {
  const page = await app.open('/my/benefit');
  const button = (name: string) => onTop(page).getByRole('button', { name, exact: true });
  const comeBack = () => page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await button('立即购买').tap();
  await button('微信支付').tap();
  await button('确认支付').waitFor();
  await comeBack();
  await page.getByText('支付结果确认超时').waitFor();
  await button('确认支付').tap();
  await comeBack();
  await page.getByRole('alertdialog').getByText('上次的订单已支付，次数已到账').waitFor();
});
