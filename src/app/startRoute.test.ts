import { expect, test } from 'vitest';
import type { Answer } from '../../server/http/service.ts';
import { useAppPhone } from '../../server/testing/appPhone.ts';
import { workExperienceStepProvider } from '../onboarding/steps/EntryListEditor.ts';
import { AppStorage } from '../platform/AppStorage.ts';
import { PageStatus } from '../state/index.ts';
import { myCompanyIndexProvider } from '../subjects/company/myCompanyIndex.ts';
import { resumeDetailProvider } from '../subjects/resume/resumeDetail.ts';
import { decideStartRoute } from './startRoute.ts';

const phone = useAppPhone();
const RESUME = 'POST /v3/app/resume/detail';
const COMPANY = 'POST /v3/app/mycompany/index';
const FACE = 'GET /v1/employer/face-verify/status';

const user = (fields: object) => JSON.stringify({ jwt_token: 'j', token: 't', ...fields });

test.each([
  ['nobody has agreed to anything', {}, '/launch_privacy', 0],
  ['the terms are agreed to', { agreeLicense: true }, '/login', 0],
  ['the stored login has no id', { agreeLicense: true, loginUser: user({ type: 1 }) }, '/login', 0],
  ["the stored login can't be read", { loginUser: '{"id":' }, '/launch_privacy', 0],
  ['no role was ever chosen', { loginUser: user({ id: 7, type: 0 }) }, '/doctor', 1],
  ['the role is that of the phone', { loginUser: user({ id: 7 }), userType: 2 }, '/company', 2],
  ['the role is that of the login', { loginUser: user({ id: 7, type: 1 }), userType: 2 }, '/doctor', 1],
  ['the role is unknown', { loginUser: user({ id: 7, type: 3 }), userType: 2 }, '/login', 2],
])('when %s', async (_, stored, location, userType) => {
  await phone.start(stored);
  phone.service.answerAlways(RESUME, { status: 500 });
  phone.service.answerAlways(COMPANY, { status: 500 });
  expect([await decideStartRoute(), AppStorage.getInt('userType')]).toEqual([location, userType]);
});

const place = [{ id: 1, pid: 0, name: '浙江', level: 1 }];
const whole = { job_search_status: 2, job_intention_data: place, job_area: place, job_salary: 0 };
const resume = (changes: object, education_list: unknown = [{}]): Answer => ({
  data: { resume: { ...whole, ...changes }, education_list },
});

test.each<[string, Answer, string]>([
  ['is complete', resume({}), '/doctor'],
  ['has no search status', resume({ job_search_status: null }), '/register/doc/one'],
  ['has a search status below 2', resume({ job_search_status: 1 }), '/register/doc/one'],
  ['has no intention', resume({ job_intention_data: [] }), '/register/doc/one'],
  ['has no area', resume({ job_area: null }), '/register/doc/one'],
  ['has no salary', resume({ job_salary: null }), '/register/doc/one'],
  ['has no education', resume({}, []), '/register/doc/one'],
  ['has no basics', { data: { education_list: [{}] } }, '/register/doc/one'],
  ['is empty', { data: null }, '/register/doc/one'],
  ['does not exist', { status: 2001, msg: '请先填写' }, '/register/doc/one'],
  ['is refused', { status: 500, msg: '请稍后再试' }, '/doctor'],
  ['is refused with data', { status: 201, data: {} }, '/doctor'],
  ['needs a new login', { status: 403 }, '/doctor'],
  ["can't be had", { httpStatus: 502, body: '<html>' }, '/doctor'],
  ['never arrives', { drop: true }, '/doctor'],
])('a candidate whose resume %s', async (_, answer, location) => {
  await phone.start({ role: 'candidate' });
  phone.service.answerAlways(RESUME, answer);
  expect(await decideStartRoute()).toBe(location);
});

test('a candidate who was writing down a job goes on with it, until it is saved', async () => {
  await phone.start({ role: 'candidate' });
  phone.service.answerAlways(RESUME, resume({}));
  workExperienceStepProvider.holder.changeEntry(0, { company_name: '岚山区人民医院' });
  expect(await decideStartRoute()).toBe('/register/doc/one');
  workExperienceStepProvider.holder.discard();
  expect(await decideStartRoute()).toBe('/doctor');
});

const company = (data: object): Answer => ({ data });

test.each<[string, Answer, Answer, string]>([
  ['with jobs and a certification', company({ job: [{ id: 1 }], company_auth: { status: 2 } }), {}, '/company'],
  ['with an empty job list', company({ job: [], company_auth: { status: 1 } }), {}, '/company'],
  ['without a job list', company({ company_auth: { status: 2 } }), {}, '/register/company/job'],
  ['without a company', { data: null }, {}, '/register/company/one'],
  ['whose company was not created', { status: 5001 }, {}, '/register/company/one'],
  ['refused', { status: 500 }, {}, '/company'],
  ['offline', { drop: true }, {}, '/company'],
  [
    'refused its certification, to show a face',
    company({ job: [], company_auth: { status: '3' } }),
    { data: { required: true } },
    '/register/company/face-verify',
  ],
  [
    'refused its certification',
    company({ job: [], company_auth: { status: 3 } }),
    { data: { required: false } },
    '/register/company/auth',
  ],
  ['never certified', company({ job: [] }), { data: {} }, '/register/company/auth'],
  ['never certified, the question refused', company({ job: [] }), { status: 500 }, '/register/company/auth'],
  ['never certified, the question lost', company({ job: [] }), { drop: true }, '/register/company/auth'],
])('an employer %s', async (_, index, face, location) => {
  await phone.start({ role: 'employer' });
  phone.service.answerAlways(COMPANY, index);
  phone.service.answerAlways(FACE, face);
  expect(await decideStartRoute()).toBe(location);
});

test.each([
  ['candidate', resumeDetailProvider, RESUME, { resume: { ...whole, real_name: '林晓雨' }, education_list: [{}] }],
  ['employer', myCompanyIndexProvider, COMPANY, { job: [], company_auth: { status: 2 }, chat: 7 }],
] as const)(
  'what the start of a %s has fetched is there at once, and is not asked for again',
  async (role, provider, call, data) => {
    await phone.start({ role });
    phone.service.answerNext(call, { data });
    await decideStartRoute();
    const fetched = { status: PageStatus.dataFetchState, data };
    expect(provider.read()).toMatchObject(fetched);
    await new Promise((done) => setTimeout(done, 800));
    expect(provider.read()).toMatchObject(fetched);
    expect(phone.service.requests).toHaveLength(1);
  },
);
