/*
 * Covers what can be done from the page of a job: applying, retrying after failures, reading as a
 * guest and sharing a poster. The page needs an id that isn't in its address, which openWith puts
 * into the history entry before a reload. Answers are planted in the service for each case, and
 * the requests it has kept show what was really sent.
 */
import jsQR from 'jsqr';
import { afterEach, expect, test } from 'vitest';
import type { Page, Role } from '../scripts/browser.ts';
import { onTop, useApp } from './app.ts';
import { tapTwice } from './finger.ts';

const app = useApp();

/** As after a reload: the address stays, and with it what the page was given. */
async function openWith(location: string, id: number, role?: Role): Promise<Page> {
  const page = await app.open('/about', role);
  await page.evaluate(([at, extra]) => history.replaceState({ app: 'shown', extra }, '', at), [location, id] as const);
  await page.reload();
  await page.getByRole('main').waitFor();
  return page;
}

// Answers planted with answerAlways stay until they are cleared, and would otherwise reach into
// the next test.
afterEach(() => app.server.service.clear());

const button = (page: Page, name: string) => onTop(page).getByRole('button', { name, exact: true });
const sentTo = (path: string) => app.server.service.requests.filter((request) => request.path === path);

test('an application that was refused can be sent again, and then the job says so', async () => {
  const page = await openWith('/job/detail', 5002);
  app.server.service.answerNext('POST /v3/castings', { status: 500, msg: '投递太频繁，请稍后再试' });
  await button(page, '投递简历').tap();
  await page.getByText('投递太频繁，请稍后再试').waitFor();
  await button(page, '投递简历').tap();
  await page.getByText('投递成功').waitFor();
  await button(page, '查看投递进度').waitFor();
  // After the reload the page starts anew, so the application must be known to the service and not
  // just to the page.
  await page.reload();
  await button(page, '查看投递进度').waitFor();
});

test('what employers look at first is asked for, then the attachment; closing a question sends nothing', async () => {
  const files = [
    { id: 3401, file_origin_name: '护士简历.pdf' },
    { id: 3402, file_origin_name: '护士长简历.pdf' },
  ];
  app.server.service.answerAlways('POST /v3/app/resume/detail', {
    data: { resume: { id: 2001, description: '护士' }, training_cert: { id: 1 }, attachment_list: files },
  });
  app.server.service.answerAlways('POST /v3/castings', { data: {} });
  const page = await openWith('/job/detail', 5001);
  await button(page, '投递简历').tap();
  const next = button(page, '下一步');
  await onTop(page).getByLabel('个人优势').fill('六年重症监护');
  // Six characters are too few. The 21 that are filled in next open the way.
  expect(await next.isDisabled()).toBe(true);
  await onTop(page).getByLabel('个人优势').fill('六年重症监护经验，熟悉呼吸机与血液净化护理');
  await next.tap();
  await page.getByText('选择附件简历').waitFor();
  // Breaks off at the choice of the attachment, when the first question has already been answered.
  await button(page, '关闭').last().tap();
  await button(page, '投递简历').tap();
  await onTop(page).getByLabel('个人优势').fill('六年重症监护经验，熟悉呼吸机与血液净化护理');
  await next.tap();
  await page.getByText('护士长简历.pdf').tap();
  await button(page, '选好了').tap();
  await button(page, '查看投递进度').waitFor();
  // A single request in all shows that breaking off sent nothing, and 3402 that the tapped file
  // was taken and not the first.
  expect(sentTo('/v3/castings').map(({ body }) => body.attachment_id)).toEqual([3402]);
});

test('a job that could not be loaded comes with a tap once the network is back', async () => {
  // Each attempt fails until clear(), so a retry by the app itself can't hide the refresh button.
  app.server.service.answerAlways('GET /v3/jobs/:id', { drop: true });
  const page = await openWith('/job/detail', 5002);
  await button(page, '刷新').waitFor();
  app.server.service.clear();
  app.errors.length = 0;
  await button(page, '刷新').tap();
  await button(page, '收藏').tap();
  await page.getByText('收藏成功').waitFor();
});

test('a guest reads a job, and gets to the sign-in by agreeing to the terms', async () => {
  const page = await openWith('/guest/job_detail', 5002, 'guest');
  await button(page, '立即沟通').tap();
  await button(page, '去授权').tap();
  await button(page, '同意').tap();
  await page.getByText('我要找工作').tap();
  await page.waitForURL('**/login');
});

test('the poster carries a code that a scanner reads, also when the logo is missing', async () => {
  const page = await openWith('/job/detail', 5002);
  await button(page, '分享').waitFor();
  app.server.service.answerAlways('GET /cdn/drawn/:name', { drop: true });
  // Not awaited yet: the promise is fulfilled when the poster is drawn, which takes the taps
  // below.
  const code = page.evaluate(
    () =>
      new Promise<number[]>((done) => {
        // The finished canvas is caught at the moment it would become an image. Its lower right
        // part, 220 by 220 starting 250 above the bottom, is handed over as plain numbers, and the
        // app gets an empty image instead.
        OffscreenCanvas.prototype.convertToBlob = async function () {
          done([...this.getContext('2d')!.getImageData(470, this.height - 250, 220, 220).data]);
          return new Blob();
        };
      }),
  );
  await button(page, '分享').tap();
  await button(page, '微信好友').tap();
  expect(jsQR(new Uint8ClampedArray(await code), 220, 220)?.data).toContain('job?id=5002');
  await button(page, '微信好友').waitFor({ state: 'detached' });
  app.errors.length = 0;
});

test('a sheet whose code is still on its way opens once, whoever taps twice', async () => {
  const page = await openWith('/job/detail', 5002);
  // Holds the sheet's code back for half a second. The second tap comes 80 ms after the first,
  // well within that time.
  await page.route('**/assets/shareJobPoster*', async (route) => {
    await page.waitForTimeout(500);
    await route.continue();
  });
  await tapTwice(page, button(page, '分享'));
  await onTop(page).getByText('朋友圈').waitFor();
  // One step back must lead to the job again; a sheet opened twice would still cover it.
  await page.goBack();
  await button(page, '分享').waitFor();
});
