import { expect, test, vi } from 'vitest';
import { useAppPhone } from '../../../server/appPhone.ts';
import { resumeDetailProvider } from '../../net/index.ts';
import { awardEditorProvider } from './AwardEditorController.ts';

const phone = useAppPhone();

const awards = () => resumeDetailProvider.read().data?.award_list?.map(({ name, gain_time }) => `${name} ${gain_time}`);

async function open(id?: number) {
  const provider = awardEditorProvider(id);
  const close = provider.watch(() => {});
  await vi.waitFor(() => expect(resumeDetailProvider.read().data).not.toBeNull());
  return { editor: provider.holder, close };
}

test('an award is added, changed and deleted, and the resume shows it each time', async () => {
  await phone.start({ role: 'candidate' });
  const added = await open();
  expect(added.editor.state.award).toBeNull();
  added.editor.setName('护理技能大赛二等奖');
  added.editor.setGainTime('2025-11');
  expect(await added.editor.save()).toBe(true);
  added.close();
  await vi.waitFor(() => expect(awards()).toEqual(['护理技能大赛二等奖 2025-11', '院级优秀护士 2024-05']));

  const known = await open(3801);
  expect(known.editor.state.award).toMatchObject({ name: '院级优秀护士', gain_time: '2024-05' });
  known.editor.setGainTime('2024-06');
  await known.editor.save();
  await vi.waitFor(() => expect(awards()).toContain('院级优秀护士 2024-06'));
  expect(await known.editor.delete()).toBe(true);
  known.close();
  await vi.waitFor(() => expect(awards()).toEqual(['护理技能大赛二等奖 2025-11']));
});

test('what was entered outlives a failed save and a resume that is loaded meanwhile', async () => {
  await phone.start({ role: 'candidate' });
  const { editor, close } = await open(3801);
  editor.setName('市级优秀护士');
  phone.service.answerNext('POST /v3/app/resume/award/save', { status: 500, msg: '保存失败，请重试' });
  expect(await editor.save()).toBe(false);
  expect(editor.state).toMatchObject({ award: { name: '市级优秀护士' }, error: { message: '保存失败，请重试' } });
  await resumeDetailProvider.holder.load();
  expect(editor.state.award?.name).toBe('市级优秀护士');
  expect(await editor.save()).toBe(true);
  close();
});
