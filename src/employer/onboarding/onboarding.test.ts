import { afterEach, expect, test, vi } from 'vitest';
import { useAppPhone } from '../../../server/testing/appPhone.ts';
import { AskerGoneError, loginUserProvider, toApiError } from '../../net/index.ts';
import { config } from '../../platform/config.ts';
import { hostCalls } from '../../platform/host.ts';
import { onAppLink } from '../../platform/hostedPage.ts';
import { relayed } from '../../platform/http.ts';
import { LoginResult } from '../../records/account.ts';
import { FaceVerifyStatus } from '../../records/faceVerify.ts';
import { PageStatus } from '../../state/index.ts';
import { myCompanyIndexProvider } from '../../subjects/company/myCompanyIndex.ts';
import { Company } from '../../subjects/company/records.ts';
import { displayNameFor, FULL_NAME, SURNAME_WITH_TITLE } from '../surname.ts';
import { EmployerOnboardingState, employerOnboardingProvider } from './EmployerOnboardingNotifier.ts';
import { FaceVerifyView, faceVerifyProvider } from './FaceVerifyController.ts';
import { companySaver, newCompanyOf } from './newCompany.ts';
import { isFaceCheckSatisfied, missingOnCard } from './recruiterCard.ts';

const phone = useAppPhone();
const { sent } = phone;
afterEach(() => vi.useRealTimers());

const INDEX = 'POST /v3/app/mycompany/index';
const QUERY = 'POST /v1/employer/face-verify/query';
const passed = new FaceVerifyStatus({ status: 'passed', valid: true, real_name: '欧阳静' });
const expired = passed.with({ valid: false, required: true });

test.each([
  ['欧阳静', 2, '欧阳女士'],
  [' 司马云 ', 1, '司马先生'],
  ['欧静', null, '欧先生'],
  ['静', 2, '静女士'],
])('"%s" of gender %s is shown as %s', (name, gender, shown) => {
  expect(displayNameFor(name, SURNAME_WITH_TITLE, gender)).toBe(shown);
  expect(displayNameFor(name, FULL_NAME, gender)).toBe(name);
});

const full = new EmployerOnboardingState({ company: new Company({ id: 1 }), displayName: '欧阳静', avatar: 'a.png' });
test.each([
  ['a full card', full, '护士长', passed, 'nothing'],
  ['no picture', full.with({ avatar: null }), 'HR', passed, 'avatar'],
  ['neither picture nor company', full.with({ avatar: null, company: null }), 'HR', passed, 'more'],
  ['a position of one character', full, '护', passed, 'more'],
  ['a check that has run out', full, '护士长', expired, 'more'],
  ['an unknown check', full, '护士长', null, 'more'],
])('%s: what is missing', (_, card, post, check, missing) => expect(missingOnCard(card, post, check)).toBe(missing));

test.each([
  [null, true],
  [passed.with({ required: true }), true],
  [expired, false],
  [expired.with({ required: false }), true],
  [new FaceVerifyStatus({ status: 'failed', valid: true, required: true }), false],
])('the company may be certified after the check %#: %s', (check, may) =>
  expect(isFaceCheckSatisfied(check)).toBe(may),
);

test('a new company has a short name, a nature, which may be 0, a size and 20 characters about it', () => {
  const form = { shortName: ' 安和 ', nature: 0, scale: 1, introduction: ` ${'介'.repeat(20)} ` };
  expect(newCompanyOf('安和医院', form)).toEqual({
    name: '安和医院',
    short_name: '安和',
    company_category: 0,
    company_size: 1,
    company_desc: '介'.repeat(20),
  });
  for (const missing of [
    { shortName: '  ' },
    { nature: null },
    { scale: null },
    { introduction: ` ${'介'.repeat(19)}` },
  ])
    expect(newCompanyOf('安和医院', { ...form, ...missing })).toBe(null);
});

test('a hospital whose logo fails while somebody else signs in is not created in their name', async () => {
  await phone.start({ role: 'new-employer' });
  const form = { shortName: '安和', nature: 1, scale: 1, introduction: '介'.repeat(20) };
  const wanted = { ...newCompanyOf('岚城安和医院', form)!, picture: new Uint8Array([1]) };
  phone.service.answerNext('POST /v2/oss/token/public', { delay: 50, status: 500 });
  const creating = companySaver()(wanted);
  await vi.waitFor(() => expect(sent('/token/public')).toHaveLength(1));
  loginUserProvider.holder.saveLogin(new LoginResult({ id: 1003, jwt_token: 'another', token: 'another' }));
  await expect(creating).rejects.toThrow(AskerGoneError);
  expect(sent('/v3/company/companies')).toEqual([]);
});

test('what was chosen while the card still loaded stays, and a refused card names the reason', async () => {
  await phone.start({ role: 'new-employer' });
  phone.service.answerNext(INDEX, { delay: 50, data: { company: { id: 7 }, user: { id: 1004 } } });
  const { holder } = employerOnboardingProvider;
  holder.setCompany(new Company({ id: 4001 }));
  expect([holder.setPost('护士长'), holder.setPost(''), holder.setAvatar('a.png')]).toEqual([true, false, true]);
  await vi.waitFor(() => expect(holder.state.status).toBe(PageStatus.dataFetchState));
  expect(holder.state).toMatchObject({ company: { id: 4001 }, user: { id: 1004 }, post: '护士长' });
  // The app begins anew.
  employerOnboardingProvider.invalidate();
  expect(employerOnboardingProvider.read()).toMatchObject({ company: { id: 4001 }, post: '护士长', avatar: 'a.png' });

  const refusal = toApiError(await employerOnboardingProvider.holder.saveRecruiterCard().catch((failure) => failure));
  expect(refusal).toMatchObject({ code: 7001, message: '请先完成经营者身份核验（人脸核身）' });
  expect(sent('company-user/create')[0]?.body).toMatchObject({ avatar: 'a.png', post: '护士长', company_id: 4001 });

  // Meanwhile the card was saved on another phone.
  phone.service.answerNext(INDEX, { data: { company: { id: 7 }, user: { avatar: 'b.png', post: '护理部主任' } } });
  employerOnboardingProvider.invalidate();
  expect(employerOnboardingProvider.read()).toMatchObject({ company: { id: 4001 }, post: '护士长' });
  await vi.waitFor(() =>
    expect(employerOnboardingProvider.read()).toMatchObject({
      company: { id: 7 },
      post: '护理部主任',
      avatar: 'b.png',
    }),
  );
});

test("a recruiter's new position is shown once it is stored, and the old one stays when it was refused", async () => {
  await phone.start({ role: 'employer' });
  const { holder } = myCompanyIndexProvider;
  await holder.load();
  const late = holder.load();
  await holder.updatePost('护理部主任');
  await late;
  expect(holder.state.data?.user?.post).toBe('护理部主任');
  phone.service.answerNext('PUT /v3/users/person_info/:id', { status: 400, msg: '包含敏感词' });
  await expect(holder.updatePost('……')).rejects.toThrow('包含敏感词');
  expect(holder.state).toMatchObject({ data: { user: { post: '护理部主任' } }, error: null });
});

const CERT_NO = '330106199203040026';
const pass = (certifyId: string) =>
  fetch(relayed(`https://${config.webHost}/face-verify/finish?certify_id=${certifyId}&passed=1`));

test('a check begins only with name, number and consent', async () => {
  await phone.start({ role: 'new-employer' });
  const leave = faceVerifyProvider.watch(() => {});
  const { holder } = faceVerifyProvider;
  for (const [name, certNo, consented, text] of [
    ['  ', CERT_NO, true, '请输入真实姓名'],
    ['欧阳静', CERT_NO.slice(1), true, '请输入 18 位身份证号'],
    ['欧阳静', CERT_NO, false, '请先阅读并同意《人脸核身告知同意书》'],
  ] as const) {
    await expect(holder.startVerification(name, certNo, consented)).rejects.toThrow(text);
  }
  expect(phone.service.requests).toEqual([]);
  leave();
});

test('the result is asked for by itself for a minute, and once more by hand; the number is written nowhere', async () => {
  const store = await phone.start({ role: 'new-employer' });
  const leave = faceVerifyProvider.watch(() => {});
  const { holder } = faceVerifyProvider;
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
  await holder.startVerification(' 欧阳静 ', ` ${CERT_NO} `, true);
  expect(sent('initialize')[0]?.body).toMatchObject({ real_name: '欧阳静', cert_no: CERT_NO, channel: 'pc' });
  expect(holder.state).toMatchObject({ view: FaceVerifyView.verifying, isPolling: true });

  vi.advanceTimersByTime(57_000);
  expect(holder.state.isPolling).toBe(true);
  vi.advanceTimersByTime(3000);
  expect(holder.state).toMatchObject({ view: FaceVerifyView.verifying, isPolling: false });
  await vi.waitFor(() => expect(sent('query')).toHaveLength(1));

  await pass(holder.state.certifyId);
  await vi.waitFor(async () => {
    await holder.queryNow();
    expect(holder.state.view).toBe(FaceVerifyView.result);
  });
  expect(holder.state).toMatchObject({
    isPolling: false,
    result: { status: 'passed', real_name: '欧阳静', cert_no_masked: '330106********0026', gender: 2 },
  });
  expect(phone.logs.join()).not.toContain(CERT_NO);
  expect([...store.stored.values()].join()).not.toContain(CERT_NO);

  // Who has passed is shown the result, and no second check begins.
  holder.restart();
  await holder.startVerification('欧阳静', CERT_NO, true);
  expect(holder.state).toMatchObject({ view: FaceVerifyView.result, result: { status: 'passed' } });
  leave();
});

test('a result that arrives after the check was begun anew is dropped', async () => {
  await phone.start({ role: 'new-employer' });
  const leave = faceVerifyProvider.watch(() => {});
  const { holder } = faceVerifyProvider;
  await holder.startVerification('欧阳静', CERT_NO, true);
  phone.service.answerNext(QUERY, { delay: 50, data: { status: 'failed' } });
  const late = holder.queryResult();
  holder.restart();
  await late;
  expect(holder.state).toMatchObject({ view: FaceVerifyView.form, result: null });
  leave();
});

test('the identity page leads to other apps, and nowhere else', () => {
  const opened: string[] = [];
  const leave = onAppLink((url) => opened.push(url));
  const urls = ['alipays://scan', 'javascript:alert(1)//', 'file:///sdcard/x', 'https://evil.example', undefined];
  for (const url of urls) hostCalls('webView', 'appLink', { url });
  leave();
  expect(opened).toEqual(['alipays://scan']);
});
