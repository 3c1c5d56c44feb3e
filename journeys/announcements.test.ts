import { createCipheriv } from 'node:crypto';
import { expect, test } from 'vitest';
import { config } from '../src/platform/config.ts';
import { onTop, useApp } from './app.ts';

const app = useApp();

const openRecruitment = async () => {
  const page = await app.open();
  await page.getByText('公开招聘', { exact: true }).last().tap();
  await page.getByRole('article').first().waitFor();
  return page;
};

test('an announcement is found, read and kept; its institution joins the subscriptions, and leaves them again', async () => {
  const page = await openRecruitment();
  const button = (name: string) => onTop(page).getByRole('button', { name, exact: true });
  await button('更多筛选').tap();
  await button('三甲').tap();
  await button('确定').tap();
  await button('更多筛选(1)').waitFor();

  const card = page.getByRole('article').filter({ hasText: '三甲' }).first();
  const title = (await card.locator('.line-clamp-2').textContent())?.replace('推荐', '').trim() ?? '';
  await card.getByRole('button').first().tap();
  await page.getByRole('heading', { name: title }).waitFor();
  await button('收藏').tap();
  await page.getByRole('button', { name: '收藏', pressed: true }).waitFor();
  const origin = (await page.getByText('发布单位：').locator('xpath=following-sibling::*').textContent()) ?? '';
  await button('+ 订阅').tap();
  await button('暂不接收').tap();
  await button('已订阅').waitFor();
  await page.goBack();

  await button('订阅设置').tap();
  await button(`取消订阅${origin}`).tap();
  await button('确定').tap();
  await button(`取消订阅${origin}`).waitFor({ state: 'detached' });

  await page.goto(new URL('/my/collection', app.server.url).href);
  await page.getByRole('tab', { name: '招聘公告' }).tap();
  await page.getByRole('article').filter({ hasText: title }).getByRole('button', { name: '更多操作' }).tap();
  await page.getByText('取消收藏公告').tap();
  await page.getByRole('article').filter({ hasText: title }).waitFor({ state: 'detached' });
});

const HOSTILE = `
<script>window.harmed = 1</script><img src="x:y" onerror="window.harmed = 2"><svg onload="window.harmed = 3"></svg>
<p onclick="window.harmed = 4" style="position:fixed;inset:0">正文<a href="javascript:window.harmed=5">链接</a></p>
<iframe src="https://foreign.example"></iframe><form action="https://foreign.example"><input name="password"></form>
<p><a href="#end">到末尾</a></p><table><tr><th>岗位</th></tr><tr><td>${'护士'.repeat(30)}</td></tr></table>
<div style="height:1px"></div>${'<p>条件</p>'.repeat(80)}<h3 id="end">末尾</h3>`;

test('text from outside is shown without what could do harm, and its own links lead through it', async () => {
  const cipher = createCipheriv('aes-256-cbc', config.announcementContentKey, config.announcementContentIv);
  const content = Buffer.concat([cipher.update(HOSTILE), cipher.final()]).toString('base64');
  const page = await openRecruitment();
  app.server.service.answerNext('POST /v3/gonggao/detail', { data: { detail: { id: 1, title: '外来文字', content } } });
  await page.getByRole('article').first().getByRole('button').first().tap();

  const text = page.locator('.html-text');
  await text.getByText('正文').tap();
  await text.getByText('链接').tap();
  expect(await text.locator('script, svg, iframe, form, input, [onclick], [href^=javascript]').count()).toBe(0);
  expect(await text.getByText('正文').evaluate((element) => getComputedStyle(element).position)).toBe('static');
  expect(await page.evaluate(() => 'harmed' in window)).toBe(false);

  const end = text.getByRole('heading', { name: '末尾' });
  const isInSight = () => end.evaluate((element) => element.getBoundingClientRect().top < window.innerHeight);
  expect(await isInSight()).toBe(false);
  await text.getByText('到末尾').tap();
  await expect.poll(isInSight).toBe(true);
});
