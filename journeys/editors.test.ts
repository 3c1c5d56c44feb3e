/*
 * Fills in two forms of the resume, one for an existing job and one for a new paper, and checks
 * the entry in the list after saving. Both tests work through the same small set of moves from
 * hand(), which waits for an editor to close before anything else is tapped.
 */
import type { Page } from 'playwright-core';
import { test } from 'vitest';
import { onTop, useApp } from './app.ts';

const app = useApp();

/** What one does with the rows of a form. */
function hand(page: Page) {
  const button = (name: string | RegExp) => onTop(page).getByRole('button', { name, exact: typeof name === 'string' });
  return {
    button,
    // What is expected goes into a regular expression, so special characters in it need escaping.
    // The field may keep less than was typed: 'a3-.5' has to come out as 3.5, and is therefore
    // given '3\\.5' to look for.
    async write(row: string, typed: string, shown = typed) {
      await button(new RegExp(`^${row}`)).tap();
      await page.getByRole('textbox').fill(typed);
      await button('确定').tap();
      await page.getByRole('textbox').waitFor({ state: 'detached' });
      await button(new RegExp(`^${row}.*${shown}`)).waitFor();
    },
    async takeWhatIsOffered(row: string) {
      await button(new RegExp(`^${row}`)).tap();
      await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap();
      await page.getByRole('dialog').waitFor({ state: 'detached' });
    },
  };
}

test('a job on the resume is changed; a slip back loses nothing', async () => {
  const page = await app.open('/my/resume');
  const { button, write, takeWhatIsOffered } = hand(page);
  await button(/^青禾区人民医院/).tap();
  await write('职位名称', '责任护士');
  await button('返回').tap();
  await page.getByText('您还没有保存').waitFor();
  // Cancelling the question stays on the form, and the new title that is found after saving proves
  // that it was kept.
  await button('取消').tap();
  await takeWhatIsOffered('在职时间，结束');
  await button('保存').tap();
  await button(/^青禾区人民医院.*2020.07 ~ 2022.02.*责任护士/).waitFor();
});

test('a paper is added to its kind of journal, with its impact factor', async () => {
  const page = await app.open('/my/resume/thesis_list');
  const { button, write, takeWhatIsOffered } = hand(page);
  await button('添加SCI论文').tap();
  await write('影响因子', 'a3-.5', '3\\.5');
  await write('论文标题', '袋鼠式护理与早产儿体重');
  await write('论文描述', '单中心观察');
  await takeWhatIsOffered('作者排名');
  await button('保存').tap();
  await button(/^袋鼠式护理.*第一作者.*影响因子3\.5/).waitFor();
});
