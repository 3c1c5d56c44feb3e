import { expect, test } from 'vitest';
import { useAppPhone } from '../../../server/testing/appPhone.ts';
import { feedbackFormProvider } from '../feedback/FeedbackFormNotifier.ts';
import { disturbHourTable, formatDisturbPeriod } from './disturbHours.ts';
import { candidatePushSettingsProvider, employerPushSettingsProvider } from './PushSettingsNotifier.ts';

const phone = useAppPhone();
const SETTINGS = 'GET /v3/push/doctor_account/setting';
const sms = 'GET /v3/push/doctor_account/sms/disabled';

test.each([
  ['00:00', '01:00', '12:00'],
  ['12:00', '13:00', '00:00'],
  ['23:00', '00:00', '11:00'],
])('a quiet time from %s ends between %s and %s', (begin, first, last) => {
  const ends = (disturbHourTable as Map<string, string[]>).get(begin);
  expect([ends?.length, ends?.[0], ends?.at(-1)]).toEqual([12, first, last]);
});

test('each role has settings of its own, and they are there when read again', async () => {
  for (const [role, provider] of [
    ['candidate', candidatePushSettingsProvider],
    ['employer', employerPushSettingsProvider],
  ] as const) {
    await phone.start({ role });
    const close = provider.watch(() => {});
    const settings = provider.holder;
    await settings.load();
    await settings.switchKind('disturb', true);
    await settings.setDisturbTime(22, role === 'candidate' ? 6 : 9);
    await settings.load();
    const { disturb, disturb_begin, disturb_end } = settings.state.data?.setting ?? {};
    expect([disturb, formatDisturbPeriod(disturb_begin, disturb_end)]).toEqual([
      1,
      role === 'candidate' ? '22:00 - 6:00' : '22:00 - 9:00',
    ]);
    close();
  }
});

test('a late reply brings back nothing that was changed after it was asked for', async () => {
  await phone.start({ role: 'candidate' });
  const close = candidatePushSettingsProvider.watch(() => {});
  const settings = candidatePushSettingsProvider.holder;
  const shown = () => [settings.state.data?.setting?.sms, settings.state.data?.setting?.sound];
  await settings.load();
  expect(shown()).toEqual([1, 1]);

  phone.service.answerNext(SETTINGS, { late: 80 });
  phone.service.answerNext(sms, { late: 40 });
  await Promise.all([settings.load(), settings.switchKind('sms', false), settings.switchKind('sound', false)]);
  expect(shown()).toEqual([0, 0]);

  phone.service.answerNext(sms, { status: 500, msg: '请稍后再试' });
  await expect(settings.switchKind('sms', false)).rejects.toThrow('请稍后再试');
  phone.service.answerNext(SETTINGS, { drop: true });
  expect(await settings.load()).toBe(false);
  expect(shown()).toEqual([0, 0]);
  close();
});

test('a feedback stays written until the service has it', async () => {
  await phone.start({ role: 'candidate' });
  const feedback = feedbackFormProvider.holder;
  feedback.setType(2);
  feedback.setContent('列表会跳回顶部');
  const CREATE = 'POST /v3/app/feedback/create';
  phone.service.answerNext(CREATE, { status: 500, msg: '' });
  await expect(feedback.submit()).rejects.toThrow();
  expect(feedback.state.form?.content).toBe('列表会跳回顶部');
  phone.service.answerNext(CREATE, { delay: 30 });
  const earlier = feedback.submit();
  feedback.setContent('还有一件事');
  await earlier;
  expect(feedback.state.form).toMatchObject({ type: 2, content: '还有一件事' });
  feedback.setContent('列表会跳回顶部');
  await feedback.submit();
  expect(feedback.state.form).toMatchObject({ type: null, content: null });
  expect(phone.service.requests.findLast(({ path }) => path === '/v3/app/feedback/create')?.body).toMatchObject({
    type: 2,
    content: '列表会跳回顶部',
    origin: 'android',
    device: expect.stringMatching(/^\{model: .+, brand: .+\}$/),
    contact: '13800000001',
  });
});
