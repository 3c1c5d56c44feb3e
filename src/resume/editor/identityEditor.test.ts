import { expect, test, vi } from 'vitest';
import { useAppPhone } from '../../../server/testing/appPhone.ts';
import { identityEditorProvider } from './IdentityEditorController.ts';

const phone = useAppPhone();
const SAVE = 'POST /v3/app/resume/save_identity';

test('the identity goes to the other one and back; a refused switch keeps the date', async () => {
  await phone.start({ role: 'candidate' });
  const close = identityEditorProvider.watch(() => {});
  const editor = identityEditorProvider.holder;
  await vi.waitFor(() => expect(editor.state).toMatchObject({ identity: 2, target: 1 }));
  const { workTime } = editor.state;

  editor.setGraduationTime('2027-06');
  phone.service.answerNext(SAVE, { status: 400, msg: '请稍后再试' });
  await expect(editor.switchIdentity()).rejects.toThrow('请稍后再试');
  expect(editor.state).toMatchObject({ identity: 2, graduationTime: '2027-06' });
  await editor.switchIdentity();
  expect(phone.service.requests.find(({ path }) => path.endsWith('save_identity'))?.body).toMatchObject({
    identity_type: 1,
    graduation_time: '2027-06',
    work_time: workTime,
  });
  await vi.waitFor(() => expect(editor.state).toMatchObject({ identity: 1, target: 2, workTime }));

  // Told that it failed, the person would try again, and switch back.
  phone.service.answerNext(SAVE, { lost: true });
  await editor.switchIdentity();
  await vi.waitFor(() => expect(editor.state).toMatchObject({ identity: 2, target: 1 }));
  close();
});
