import { expect, test } from 'vitest';
import { onTop, useAppInWriting } from './app.ts';

const open = useAppInWriting();

test('two cities and three positions, picked with a thumb', async () => {
  const page = await open('/gallery?catalogues', { width: 360, height: 640 });
  const button = (name: string) => page.getByRole('button', { name, exact: true });
  const row = (title: string) => page.getByRole('button', { name: title });
  const closed = (action: string) => button(action).waitFor({ state: 'detached' });
  const topOf = async (name: string) => (await button(name).boundingBox())?.y;

  await row('意向城市 杭州,宁波').tap();
  await button('广州').tap();
  await button('四川省').tap();
  await button('绵阳').tap();
  await button('确定').tap();
  await closed('确定');
  await row('意向城市 杭州,宁波,广州,绵阳').waitFor();

  await row('意向职位 护师/护士,门诊护士').tap();
  await button('呼吸内科').tap();
  // The picks fill another line above the list; what lies under the thumb stays there.
  const before = await topOf('神经内科');
  await button('神经内科').tap();
  await button('移除 神经内科').waitFor();
  expect(await topOf('神经内科')).toBe(before);
  await onTop(page).getByLabel('搜索职位').fill('理疗');
  await page.getByRole('listitem').filter({ hasText: '康复理疗师' }).tap();
  await page.getByText('已选（5/5）').waitFor();
  await button('血液内科').tap();
  await page.getByText('最多选择5个').waitFor();
  await button('保存').tap();
  await closed('保存');
  await row('意向职位 护师/护士,门诊护士,呼吸内科,神经内科,康复理疗师').waitFor();

  // What is picked and not saved is gone the next time.
  await row('意向职位').tap();
  await button('移除 呼吸内科').tap();
  await page.getByText('已选（4/5）').waitFor();
  await page.goBack();
  await closed('保存');
  await row('意向职位').tap();
  await page.getByText('已选（5/5）').waitFor();
  // Departments that aren't laid out yet are as high as they will be: nothing moves under the thumb.
  const heightOf = () =>
    onTop(page)
      .getByRole('heading', { level: 2 })
      .last()
      .evaluate((last) => {
        let box = last.parentElement;
        while (box && getComputedStyle(box).overflowY !== 'auto') box = box.parentElement;
        return box?.scrollHeight ?? 0;
      });
  const height = await heightOf();
  await page.addStyleTag({ content: '* { content-visibility: visible !important }' });
  expect(await heightOf()).toBe(height);
});
