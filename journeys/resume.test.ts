/*
 * Edits a stored resume through its rows, then buys a layout and has the resume printed in it. The
 * first test makes one save fail and checks which text is shown afterwards, in the editor and
 * after leaving it. The second follows the purchase up to the saved file. Both share one app, so
 * prepared answers are cleared after each test.
 */
import { afterEach, expect, test } from 'vitest';
import { onTop, useApp } from './app.ts';

const app = useApp();
afterEach(() => app.server.service.clear());

test('a text that could not be saved stays in front of the person, and no old one comes back; an award comes and goes', async () => {
  const page = await app.open('/my/resume');
  const button = (name: string | RegExp) => onTop(page).getByRole('button', { name, exact: typeof name === 'string' });
  app.server.service.answerNext('POST /v3/app/resume/save_professional', { status: 500, msg: '保存失败，请稍后再试' });
  await button(/^专业技能/).tap();
  await page.getByRole('textbox').fill('体外膜肺氧合护理');
  await button('确定').tap();
  await page.getByText('保存失败，请稍后再试').waitFor();
  // The failed save must leave the editor open with the new text in it, ready for another try.
  expect(await page.getByRole('textbox').inputValue()).toBe('体外膜肺氧合护理');
  await button('返回').tap();
  await button('离开').tap();
  // After leaving, the row and the editor show the stored text again. The text given up must not
  // look saved.
  await button(/^专业技能.*呼吸机管理/).tap();
  expect(await page.getByRole('textbox').inputValue()).toMatch(/^呼吸机管理/);
  await page.getByRole('textbox').fill('体外膜肺氧合护理');
  await button('确定').tap();
  await button(/专业技能.*体外膜肺氧合护理/).waitFor();

  await button('添加获奖情况').tap();
  // Saving an empty award is refused with a message, and the form stays open to be filled in.
  await button('保存').tap();
  await page.getByText('请填写获奖名称').waitFor();
  await button(/^获奖名称/).tap();
  await page.getByRole('textbox').fill('市级技术能手');
  await button('确定').tap();
  await button(/^获奖时间/).tap();
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap();
  await button('保存').tap();
  await button(/^市级技术能手/).tap();
  await button('删除').tap();
  // The first question is declined, so the award has to survive it and the second tap has to ask
  // again.
  await button('取消').tap();
  await button('删除').tap();
  // The last dialog is the current one, even if the declined one is still on its way out.
  await page.getByRole('alertdialog').last().getByRole('button', { name: '确定' }).tap();
  await page.getByText('删除成功').waitFor();
  await button(/^市级技术能手/).waitFor({ state: 'detached' });
  await button(/^院级优秀护士/).waitFor();
});

test('a layout is bought, and the resume printed in it', async () => {
  // Drawing takes long; the PDF is drawn for real.
  const picture = Buffer.from('<svg xmlns="http://www.w3.org/2000/svg"/>');
  // The answer is a drawing without content or size, so the height measured below comes from the
  // page's own layout.
  app.server.service.answerAlways('POST /v1/candidate/resume_templates/:id/preview', { body: picture });
  const page = await app.open('/my/resume');
  const button = (name: string | RegExp) => onTop(page).getByRole('button', { name, exact: typeof name === 'string' });
  await button('简历模板').tap();
  const layout = button(/^晴空蓝/);
  // People choose by the picture.
  expect((await layout.locator('span').first().boundingBox())?.height).toBeGreaterThan(150);
  await layout.tap();
  await button('立即购买').tap();
  await button(/^单购此模板 ¥6/).tap();
  await button('微信支付').tap();
  await button('确认支付').tap();
  await page.getByText('购买成功').waitFor();
  await button('使用此模板').tap();
  await page.getByText('简历 PDF 已生成').waitFor();
  await button('保存到本地').tap();
  // The digits at the end of the name differ from run to run, hence the pattern.
  await page.getByText(/^已保存：.*\/resume_pdf\/resume_1001_\d+\.pdf$/).waitFor();
});
