/*
 * Leads a new recruiter through proving their identity, creating a hospital, posting a first job
 * and handing in the licence, with interruptions on the way. Each stage needs the one before it,
 * so they share one long test and one page. Prepared answers of the service stand for a hostile
 * frame, a lost answer and a slow one. The log of requests then shows that the hospital was
 * created once. A second test leaves the registration for the other role.
 */
import { expect, test } from 'vitest';
import type { Page } from '../scripts/browser.ts';
import { onTop, useApp } from './app.ts';
import { tapTwice } from './finger.ts';

const app = useApp();

const tap = (page: Page, name: string | RegExp) => onTop(page).getByRole('button', { name }).last().tap();

test('a new recruiter proves who they are, creates the hospital, and has it certified', async () => {
  const page = await app.open('/', 'new-employer');
  await page.getByText('点击发起实名核验').tap();
  await onTop(page).getByLabel('真实姓名').fill('欧阳静');
  await onTop(page).getByLabel('身份证号').fill('330106199203040026');
  await tap(page, '我已阅读并同意');
  // A page that would take the app's place stays in its frame.
  const certify_url = '<button onclick="top.location=\'/taken\'">离开</button>';
  // Holds for one call: the check that is begun afterwards gets the service's usual page in the
  // frame.
  app.server.service.answerNext('POST /v1/employer/face-verify/initialize', { data: { certify_id: 'x', certify_url } });
  await tap(page, '开始核验');
  const hosted = page.frameLocator('iframe');
  // The button tries to move the whole window to another address. The steps that follow find the
  // app still in place.
  await hosted.getByRole('button', { name: '离开' }).tap();
  // The button that begins a check comes to the same place.
  await tapTwice(page, onTop(page).getByRole('button', { name: '遇到问题，重新核验' }));
  app.errors.length = 0;
  await tap(page, '开始核验');
  // No app opens from this link here, so the message has to appear, and the check can still be
  // done within the frame.
  await hosted.getByRole('link', { name: '在支付宝中刷脸' }).tap();
  await page.getByText('未能打开支付宝，请确认已安装').waitFor();
  await hosted.getByRole('button', { name: '开始刷脸' }).tap();
  await page.getByText('身份核验通过').waitFor();
  await tap(page, '暂不设置，返回');

  await tap(page, '添加头像');
  await tap(page, '使用默认头像');
  await tap(page, '默认头像2');
  await onTop(page).getByLabel('我的职务').last().fill('护理部主任');
  await tap(page, /^我的单位/);
  // Also after a reload the way back leads to the card, as it was.
  await page.reload();
  await onTop(page).getByLabel('单位全称').waitFor();
  await page.goBack();
  // The title was typed before the form for the hospital was opened, and has outlived both the
  // reload and the way back.
  expect(await onTop(page).getByLabel('我的职务').last().inputValue()).toBe('护理部主任');
  await tap(page, /^我的单位/);
  await onTop(page).getByLabel('单位全称').fill('岚城安和康复医院');
  await tap(page, '创建单位');
  await onTop(page).getByLabel('单位简称').fill('安和康复');
  await tap(page, /^单位类型/);
  await tap(page, '民营医院');
  await tap(page, '保存');
  await tap(page, /^单位规模/);
  await tap(page, '200-499人');
  await tap(page, '保存');
  await tap(page, '单位介绍');
  await page.locator('textarea').fill('以神经康复、骨科康复为特色的二级康复专科医院，开放床位三百张。');
  await tap(page, '确定');
  // The answer gets lost: the hospital is there all the same.
  app.server.service.answerNext('POST /v3/company/companies', { lost: true });
  // The service creates the hospital although the page hears nothing of it. The page has to find
  // that out and offer to join.
  await tap(page, '创建单位');

  // Who looks back once more has created it all the same, and doesn't create another.
  await page.getByText('您将加入').waitFor();
  app.errors.length = 0;
  await page.goBack();
  // This second tap must lead to joining the same hospital. The count below would show a further
  // request.
  await tap(page, '创建单位');
  await tap(page, '确认加入');
  await page.waitForURL('**/register/company/one');
  await tap(page, '完成');
  await page.waitForURL('**/register/company/job');
  const created = app.server.service.requests.filter(({ path }) => path === '/v3/company/companies');
  // Counted by path over the whole journey, including the lost answer and the second tap.
  expect(created).toHaveLength(1);

  for (const name of ['发布职位', /^职位名称/]) await tap(page, name);
  await onTop(page).getByLabel('职位名称').fill('助产');
  for (const name of [/^助产士$/, /^职位描述/, 'AI帮写描述', '填到内容区', '保存', '下一步']) await tap(page, name);
  for (const name of ['经验要求', '最低学历', '薪资范围']) {
    await tap(page, name);
    await tap(page, '确定');
  }
  for (const name of [/^工作地址/, '添加地址', /^工作地点/, '确定', /^详细地址/]) await tap(page, name);
  await onTop(page).getByRole('textbox').fill('安和路8号');
  for (const name of ['确定', '保存', '保存']) await tap(page, name);
  // Who goes back while the job is being posted is led on all the same.
  app.server.service.answerNext('POST /v1/employer/jobs', { delay: 10_000 });
  // A pattern for the whole name, since the plain string would also match longer ones such as
  // 发布职位.
  await tap(page, /^发布$/);
  // The answer takes ten seconds, so this happens while the job is still on its way.
  await page.goBack();
  await page.waitForURL('**/register/company/auth');
  // Listening starts before the taps, or the event could pass unseen. It is awaited after the
  // source is chosen, because waiting here would block the tap that causes it.
  const picker = page.waitForEvent('filechooser');
  await tap(page, '点击上传图片');
  await tap(page, '从相册选取');
  await (await picker).setFiles({ name: 'licence.jpg', mimeType: 'image/jpeg', buffer: Buffer.from('licence') });
  await tap(page, '提交认证');
  await page.waitForURL('**/company');
  const certified = app.server.service.requests.findLast(({ path }) => path === '/v1/employer/company-auth');
  // The request names the uploaded file by its path and doesn't carry the content.
  expect(certified?.body).toMatchObject({ auth_type: 1, certificate: expect.stringMatching(/^certificate\/.+\.jpg$/) });
});

test('who began in the wrong role leaves the registration as a candidate', async () => {
  // Starts in the middle of the registration, at the step with the first job.
  const page = await app.open('/register/company/job', 'new-employer');
  await tap(page, '更多操作');
  await tap(page, '切换为「求职者」');
  await page.waitForURL('**/register/doc/one');
});
