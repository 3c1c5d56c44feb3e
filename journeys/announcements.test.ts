import { createCipheriv } from 'node:crypto';
import { expect, test } from 'vitest';
import { subscriptions } from '../server/announcements/data.ts';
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
  subscriptions(app.server.service.db).clear();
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

async function openAnnouncementOf(html: string) {
  const cipher = createCipheriv('aes-256-cbc', config.announcementContentKey, config.announcementContentIv);
  const content = Buffer.concat([cipher.update(html), cipher.final()]).toString('base64');
  const page = await openRecruitment();
  app.server.service.answerNext('POST /v3/gonggao/detail', { data: { detail: { id: 1, title: '外来文字', content } } });
  await page.getByRole('article').first().getByRole('button').first().tap();
  return { page, text: page.locator('.html-text') };
}

test('text from outside is shown without what could do harm, and its own links lead through it', async () => {
  const { page, text } = await openAnnouncementOf(HOSTILE);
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

const inks = ['#fff', 'yellow', '#0f0', '#f00', '#222', 'navy'];
const PIXEL = 'data:image/gif;base64,R0lGODlhAQABAIAAAAAAAP///yH5BAEAAAAALAAAAAABAAEAAAIBRAA7';
const PASTED = `${inks.map((ink) => `<p style="background:#c00;color:${ink}">截止</p>`).join('')}
<center>公告</center><img src="${PIXEL}"><img src="data:image/svg+xml,<svg/>">`;

/** How well each coloured text stands out from the card that it lies on. */
const contrasts = () => {
  const canvas = document.createElement('canvas').getContext('2d', { willReadFrequently: true })!;
  const light = (colour: string) => {
    canvas.fillStyle = colour;
    canvas.fillRect(0, 0, 1, 1);
    const [r, g, b] = [...canvas.getImageData(0, 0, 1, 1).data].map((part) => {
      const share = part / 255;
      return share > 0.04045 ? ((share + 0.055) / 1.055) ** 2.4 : share / 12.92;
    });
    return 0.2126 * r! + 0.7152 * g! + 0.0722 * b! + 0.05;
  };
  const ground = light(getComputedStyle(document.querySelector('.html-text')!.parentElement!).backgroundColor);
  return [...document.querySelectorAll('.html-text .ink')].map((text) => {
    const ink = light(getComputedStyle(text).color);
    return Math.max(ink, ground) / Math.min(ink, ground);
  });
};

test('a pasted text can be read in both themes, whatever its colours, and keeps its pictures', async () => {
  const { page, text } = await openAnnouncementOf(PASTED);
  await text.getByText('公告').waitFor();
  for (const theme of ['light', 'dark']) {
    await page.evaluate((name) => document.documentElement.setAttribute('data-theme', name), theme);
    const found = await page.evaluate(contrasts);
    expect(found).toHaveLength(inks.length);
    expect(Math.min(...found), theme).toBeGreaterThan(4.5);
  }
  expect(await text.getByText('公告').evaluate((element) => getComputedStyle(element).textAlign)).toBe('center');
  expect(await text.locator('img').evaluateAll((images) => images.map((one) => one.getAttribute('src')))).toEqual([
    PIXEL,
  ]);
  expect(await text.getByText('图片加载失败').count()).toBe(1);
});

test('a poster arrives in the album, and says so in plain words when its code could not be had', async () => {
  const page = await openRecruitment();
  await page.getByRole('article').first().getByRole('button').first().tap();
  const makePoster = async () => {
    await onTop(page).getByRole('button', { name: '分享' }).tap();
    await onTop(page).getByRole('button', { name: '生成图片' }).tap();
  };
  app.server.service.answerNext('GET /cdn/code/:text', { httpStatus: 404, reason: 'Not Found' });
  await makePoster();
  await page.getByText('小程序码获取失败，请稍后重试').waitFor();
  const [picture] = await Promise.all([page.waitForEvent('download'), makePoster()]);
  expect(picture.suggestedFilename()).toBe('岚岫通.png');
  await page.getByText('图片已保存到相册').waitFor();
});
