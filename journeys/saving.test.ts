/*
 * Saves parts of a resume while answers are late, refused or lost, and compares the page with the
 * database of the service. Calls are disturbed in two places: by rules of the service, and by a
 * route in the browser that cuts the connection itself. Each disturbance is lifted before the try
 * that should succeed. The service is cleared after each test, so that no rule reaches the next
 * one.
 */
import { afterEach, expect, test } from 'vitest';
import type { Page } from '../scripts/browser.ts';
import { resumes } from '../server/resumes/data.ts';
import { onTop, useApp } from './app.ts';

const app = useApp();
afterEach(() => app.server.service.clear());

/**
 * Looks the resume up at each call, so an expectation sees the state of that moment.
 */
const stored = () => resumes(app.server.service.db).get(1001)!;

function hand(page: Page) {
  const button = (name: string | RegExp) => onTop(page).getByRole('button', { name, exact: typeof name === 'string' });
  return {
    button,
    async write(row: RegExp, text: string) {
      await button(row).tap();
      await onTop(page).getByRole('textbox').fill(text);
      await button('确定').tap();
    },
    async takeWhatIsOffered(row: RegExp) {
      await button(row).tap();
      await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap();
      // A dialog that is still closing could catch the next tap.
      await page.getByRole('dialog').waitFor({ state: 'detached' });
    },
  };
}

test('what one page has saved is not undone by the next, however late the resume is loaded', async () => {
  // An early year, set before the page opens. Confirming the picker unturned must hand back the
  // same month.
  stored().resume.birth = '1961-03';
  const page = await app.open('/my/resume/base');
  const { button, takeWhatIsOffered } = hand(page);
  await takeWhatIsOffered(/^出生年月 ?1961-03/);
  await button(/^出生年月 ?1961-03/).waitFor();
  await button(/^求职身份/).tap();
  await takeWhatIsOffered(/^毕业时间/);
  app.server.service.answerNext('POST /v3/app/resume/save_identity', { status: 400, msg: '请稍后再试' });
  await button('切换为「在校/应届生」').tap();
  await button('确定').tap();
  // The question is still there, for another try.
  await page.getByText('请稍后再试').waitFor();
  // From here on a fresh resume takes twenty seconds. The page has to carry on with what it has
  // just saved itself.
  app.server.service.answerAlways('POST /v3/app/resume/detail', { delay: 20_000 });
  await button('确定').tap();
  await page.getByText('切换成功').waitFor();
  await button(/^求职身份.*应届生/).waitFor();
  await button('保存').tap();
  await page.getByText('保存成功').waitFor();
  // Saving the basics afterwards must not write the former identity back.
  expect(stored().resume.identity_type).toBe(1);
  await expect.poll(() => page.getByRole('heading', { name: '基础信息' }).count()).toBe(0);
});

test('whoever loses the connection finds everything again, and nothing twice', async () => {
  const page = await app.open('/my/resume');
  const { button, write, takeWhatIsOffered } = hand(page);
  const told = page.getByText('网络异常，请稍后重试').last();
  await button('添加获奖情况').tap();
  await write(/^获奖名称/, '市级技术能手');
  await takeWhatIsOffered(/^获奖时间/);
  // The service does what it is asked for, and no answer arrives.
  await page.route('**/relay', async (route) => {
    await route.fetch();
    await route.abort();
  });
  await button('保存').tap();
  await told.waitFor();
  // The resume is still being looked at.
  await page.unrouteAll({ behavior: 'wait' });
  // The award is already stored from the first try. This one must end with the same entry and not
  // add another.
  await button('保存').tap();
  await button(/^市级技术能手/).waitFor();
  expect(stored().award_list.map(({ name }: { name: string }) => name)).toEqual(['市级技术能手', '院级优秀护士']);

  // The next wait for this message would otherwise be met by the old one.
  await told.waitFor({ state: 'detached' });
  // Here the request doesn't reach the service at all, unlike above, where it was carried out
  // first.
  await page.route('**/relay', (route) => route.abort());
  await write(/^专业技能/, '体外膜肺氧合护理');
  await told.waitFor();
  await page.unroute('**/relay');
  await button('确定').tap();
  await button(/^专业技能.*体外膜肺氧合护理/).waitFor();

  // It is done, and nobody can tell: whoever leaves the text finds it on the page below.
  await told.waitFor({ state: 'detached' });
  app.server.service.answerNext('POST /v3/app/resume/save_meeting', { lost: true });
  // The save is carried out without an answer, and the load after it fails too, so the page can't
  // learn at once that the text is stored.
  app.server.service.answerNext('POST /v3/app/resume/detail', { drop: true });
  await write(/^参加会议/, '全国重症护理年会');
  await told.waitFor();
  await page.goBack();
  await button('离开').tap();
  await button(/^参加会议.*全国重症护理年会/).waitFor();
  app.errors.length = 0;
});
