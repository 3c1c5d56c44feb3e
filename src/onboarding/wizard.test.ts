import { beforeEach, expect, test, vi } from 'vitest';
import { createDice } from '../../server/kit/dice.ts';
import { resumes } from '../../server/resumes/data.ts';
import { useAppPhone } from '../../server/testing/appPhone.ts';
import { loginUserProvider } from '../net/index.ts';
import { AppStorage } from '../platform/AppStorage.ts';
import { IntentionCategory, RegionNode, type ResumeDetail, ResumeWorkExperience } from '../records/resume.ts';
import { jobIntentionProvider } from '../subjects/resume/JobIntentionController.ts';
import { ResumeApi } from '../subjects/resume/ResumeApi.ts';
import { resumeDetailProvider } from '../subjects/resume/resumeDetail.ts';
import { basicInfoProvider } from './answers.ts';
import { resumeWizardProvider } from './ResumeWizardController.ts';
import { NotSentError } from './reasonOf.ts';
import { sendAnswer } from './sendAnswer.ts';
import { educationStepProvider, workExperienceStepProvider } from './steps/EntryListEditor.ts';
import { hasUnfinishedJob, sendKeptAnswers } from './unfinished.ts';

// What stands still on purpose would only take time here.
vi.mock('../platform/host.ts', async (original) => ({ ...(await original<object>()), pause: async () => {} }));

const phone = useAppPhone();
const CREATE = 'POST /v3/app/resume/create';
const SAVE_JOBS = 'POST /v3/app/resume/experience/save_list';

const person = {
  ...{ real_name: '陈晓雯', sex: 2, birth: '1998-04', identity_type: 2, work_time: '2020-07' },
  email: 'chen@mail.example',
};
const school = {
  ...{ school: '岚城医科大学', profess: '护理学', education: 4, diploma: 4, upgrading: 0 },
  ...{ education_type: 1, training_type: 1, start_time: '2016-09', end_time: '2020-06' },
};
const job = {
  ...{ company_name: '岚山区人民医院', job_name: '护士', department: '急诊科', job_content: '分诊与抢救' },
  ...{ start_time: '2020-07', end_time: '2022-01' },
};

function chooseIntention() {
  const { holder } = jobIntentionProvider;
  holder.setJobSearchStatus(4);
  holder.setPositions([new IntentionCategory({ id: 10079, pid: 1, name: '护师/护士', level: 3 })]);
  holder.setAreas([new RegionNode({ id: 330100, pid: 330000, name: '杭州', level: 2 })]);
  holder.setSalary(0);
}

const saves = () =>
  phone.service.requests.map(({ path }) => path.split('/resume/')[1]).filter((call) => call && call !== 'detail');

const storedResume = async () => {
  await resumeDetailProvider.holder.load();
  return resumeDetailProvider.read().data;
};

/** The app freshly opened at the registration, with what was kept on the phone. */
async function register(drafts = '') {
  await phone.start({ role: 'new-candidate', drafts });
  await phone.open(resumeDetailProvider);
  for (const form of [resumeWizardProvider, educationStepProvider, workExperienceStepProvider]) await phone.open(form);
  return resumeWizardProvider.holder;
}
const kept = () => AppStorage.getString('drafts');

beforeEach(() => void resumes(phone.service.db).delete(1003));

test('answers given without a connection follow in their order once there is one', async () => {
  const wizard = await register();
  phone.service.answerAlways(CREATE, { drop: true });
  await expect(wizard.createResume(person)).rejects.toThrow(NotSentError);
  expect(wizard.state.basics?.real_name).toBe('陈晓雯');
  chooseIntention();
  await expect(wizard.answer('hope')).rejects.toThrow(NotSentError);
  educationStepProvider.holder.changeEntry(0, school);
  await expect(educationStepProvider.holder.save()).rejects.toThrow(NotSentError);
  expect(educationStepProvider.read()).toMatchObject([school]);

  phone.service.clear();
  await educationStepProvider.holder.save();
  expect(saves()).toEqual(['create', 'save_hope', 'education/save_list']);
  expect(await storedResume()).toMatchObject({
    resume: { real_name: '陈晓雯', job_search_status: 4, job_salary: 0, job_area: [{ name: '杭州' }] },
    education_list: [school],
  });
});

test('a refused answer is asked for again, and holds up what needs it', async () => {
  const wizard = await register();
  phone.service.answerAlways(CREATE, { status: 400, msg: '姓名含有不支持的文字' });
  const refused = { message: '姓名含有不支持的文字' };
  await expect(wizard.createResume({ real_name: '护士长小陈' })).rejects.toMatchObject(refused);
  await expect(wizard.saveDescription('六年重症监护经验')).rejects.toMatchObject(refused);
  phone.service.clear();
  await wizard.createResume({ real_name: '陈晓雯' });
  expect(saves()).toEqual(['create', 'save_description']);
  expect((await storedResume())?.resume).toMatchObject({ real_name: '陈晓雯', description: '六年重症监护经验' });
});

test('questions about one job, answered faster than they are saved, make one entry', async () => {
  const wizard = await register();
  void wizard.saveBasics({ real_name: '陈晓雯', sex: 2, birth: '1998-04' });
  void wizard.saveBasics({ identity_type: 2, job_search_status: 4 });
  void wizard.saveJobPosition(10079, '护士');
  void wizard.saveCompanyName('岚山区');
  await wizard.settle();
  phone.service.answerNext('POST /v3/app/resume/experience/save', { lost: true });
  void wizard.saveCompanyName('岚山区人民医院');
  void wizard.saveWorkPeriod('2020-7', '2026-12', 1);
  await wizard.saveJobContent('重症监护');
  expect(wizard.state.basics).toMatchObject({ real_name: '陈晓雯', identity_type: 2 });
  const resume = await storedResume();
  expect(resume?.job_history_list).toMatchObject([
    { category: 10079, job_name: '护士', company_name: '岚山区人民医院', job_end_on: 1, job_content: '重症监护' },
  ]);
  expect(resume?.company_black_list).toMatchObject([{ company_name: '岚山区人民医院' }]);
});

test('a question that is answered before the resume has come adds no second job', async () => {
  resumes(phone.service.db).set(1003, {
    resume: { id: 8001, user_id: 1003 },
    job_history_list: [{ ...job, id: 8002 }],
  });
  await phone.start({ role: 'new-candidate' });
  phone.service.answerAlways('POST /v3/app/resume/detail', { delay: 100 });
  await resumeWizardProvider.holder.saveCompanyName('岚城仁和医院');
  expect((await storedResume())?.job_history_list).toMatchObject([{ id: 8002, company_name: '岚城仁和医院' }]);
});

test('answers that wait are not sent as those of the next person', async () => {
  const wizard = await register();
  phone.service.answerNext(CREATE, { delay: 100 });
  sendAnswer(wizard.createResume({ real_name: '陈晓雯' }));
  const sending = wizard.saveDescription('六年重症监护经验');
  await vi.waitFor(() => expect(saves()).toEqual(['create']));
  await loginUserProvider.holder.logout();
  await expect(sending).rejects.toThrow(NotSentError);
  expect(saves()).toEqual(['create']);
});

test('answers that the service lacks are sent when the app is opened again, unless the resume says something newer', async () => {
  const wizard = await register();
  await wizard.createResume({ real_name: '陈晓雯' });
  await wizard.saveJobPosition(10079, '护士');
  phone.service.answerAlways('POST /v3/app/resume/*', { drop: true });
  await expect(wizard.saveJobContent('重症监护')).rejects.toThrow(NotSentError);
  await expect(wizard.saveBasics({ real_name: '陈小雯', birth: '1998-04' })).rejects.toThrow(NotSentError);
  await expect(wizard.saveDescription('会照顾重症病人')).rejects.toThrow(NotSentError);
  chooseIntention();
  await expect(wizard.answer('hope')).rejects.toThrow(NotSentError);
  await expect(wizard.finish()).rejects.toThrow(NotSentError);
  const drafts = kept();

  // Meanwhile, on another phone.
  phone.service.clear();
  await ResumeApi.saveBase({ real_name: '陈晓文', avatar: 'https://img.example/chen.png' });
  await ResumeApi.saveDescription('六年重症监护经验，能独立带教');

  await phone.start({ role: 'new-candidate', drafts });
  await sendKeptAnswers();
  expect(await storedResume()).toMatchObject({
    resume: {
      ...{ real_name: '陈晓文', birth: '1998-04', description: '六年重症监护经验，能独立带教' },
      ...{ initialized: 1, avatar: 'https://img.example/chen.png', job_area: [{ name: '杭州' }] },
    },
    job_history_list: [{ job_name: '护士', job_content: '重症监护' }],
  });
  expect(kept()).not.toContain('重症监护');
});

test('an answer about one job is not added to another that was saved meanwhile', async () => {
  const wizard = await register();
  phone.service.answerAlways('POST /v3/app/resume/*', { drop: true });
  await expect(wizard.saveJobPosition(10079, '护士')).rejects.toThrow(NotSentError);
  const drafts = kept();
  phone.service.clear();
  await ResumeApi.createResume(person);
  await ResumeApi.saveWorkExperience(new ResumeWorkExperience(job));
  await phone.start({ role: 'new-candidate', drafts });
  await sendKeptAnswers();
  expect((await storedResume())?.job_history_list).toMatchObject([{ ...job, category: null }]);
});

test('the app goes on with what was entered before it ended, for the same person only', async () => {
  await register();
  basicInfoProvider.holder.change(person);
  educationStepProvider.holder.changeEntry(0, school);
  workExperienceStepProvider.holder.changeEntry(0, { company_name: '岚山区人民医院' });
  chooseIntention();
  const drafts = kept();

  await register(drafts);
  expect(basicInfoProvider.read()).toMatchObject(person);
  expect(educationStepProvider.holder.isComplete).toBe(true);
  expect(workExperienceStepProvider.read()).toMatchObject([{ company_name: '岚山区人民医院' }]);
  expect(jobIntentionProvider.read()).toMatchObject({ salary: 0, positions: [{ name: '护师/护士' }] });

  await phone.start({ role: 'candidate', drafts });
  await vi.waitFor(() => expect(basicInfoProvider.read()).toMatchObject({ real_name: '林晓雨', sex: 2 }));
});

test.each([
  ['while it is on its way', {}],
  ['when its answer got lost', { lost: true }],
])('a correction is kept, though the resume says by then what was entered first: %s', async (_, answer) => {
  const wizard = await register();
  phone.service.answerNext(CREATE, { delay: 50, ...answer });
  phone.service.answerNext('POST /v3/app/resume/detail', { drop: true });
  const first = wizard.createResume(person).catch(() => {});
  basicInfoProvider.holder.change({ real_name: '陈小雯' });
  await first;
  const drafts = kept();
  phone.service.clear();
  await register(drafts);
  expect(basicInfoProvider.read()).toMatchObject({ ...person, real_name: '陈小雯' });
});

/** What is said of oneself on the way, and where the resume has it. */
const sayings: [say: (text: string) => Promise<void>, stored: (resume: ResumeDetail) => unknown][] = [
  [(real_name) => resumeWizardProvider.holder.createResume({ real_name }), ({ resume }) => resume?.real_name],
  [(text) => resumeWizardProvider.holder.saveDescription(text), ({ resume }) => resume?.description],
  [(text) => resumeWizardProvider.holder.saveCompanyName(text), (resume) => resume.job_history_list?.[0]?.company_name],
  [(text) => resumeWizardProvider.holder.saveSchool(text), (resume) => resume.education_list?.[0]?.school],
  [
    (text) => {
      jobIntentionProvider.holder.setIntentionExtra(text);
      return resumeWizardProvider.holder.answer('hope');
    },
    ({ resume }) => resume?.job_intention_extra,
  ],
];

test.each(Array.from({ length: 30 }, (_, i) => i + 1))(
  'what was said last reaches the service, whatever gets lost and whenever the app ends, %i',
  async (seed) => {
    const { below: roll } = createDice(seed);
    resumes(phone.service.db).set(1003, {
      resume: { ...person, id: 8001, user_id: 1003 },
      job_history_list: [{ ...job, id: 8002 }],
      education_list: [{ ...school, id: 8003 }],
    });
    await register();
    const said = new Map<number, string>();
    for (let step = 1; step <= 6; step++) {
      if (roll(3) === 0) {
        phone.service.clear();
        await register(kept());
      }
      for (let call = 0; call < 3; call++)
        phone.service.answerNext('POST /v3/app/resume/*', [{}, { drop: true }, { lost: true }, { late: 20 }][roll(4)]!);
      const which = roll(sayings.length);
      said.set(which, `第${step}次`);
      const saying = sayings[which]![0](`第${step}次`).catch(() => {});
      if (roll(2) === 0) await saying;
    }
    phone.service.clear();
    await register(kept());
    await sendKeptAnswers();
    const resume = (await storedResume())!;
    expect([...said.keys()].map((which) => sayings[which]![1](resume))).toEqual([...said.values()]);
  },
);

const companies = () => workExperienceStepProvider.read().map(({ company_name }) => company_name);

test('a half-written job comes after the stored ones, until it is saved, emptied or passed over', async () => {
  await register();
  workExperienceStepProvider.holder.changeEntry(0, { company_name: '云溪康宁医院' });
  const drafts = kept();
  await ResumeApi.createResume(person);
  await ResumeApi.saveWorkExperience(new ResumeWorkExperience(job));

  await register(drafts);
  const { holder: jobs } = workExperienceStepProvider;
  expect(companies()).toEqual(['岚山区人民医院', '云溪康宁医院']);
  expect(await hasUnfinishedJob()).toBe(true);
  jobs.changeEntry(1, { company_name: '' });
  expect(await hasUnfinishedJob()).toBe(false);
  jobs.changeEntry(1, { ...job, company_name: '云溪康宁医院' });
  expect(await hasUnfinishedJob()).toBe(true);
  jobs.forget();
  expect(await hasUnfinishedJob()).toBe(false);
  expect(companies()).toEqual(['岚山区人民医院', '云溪康宁医院']);
});

test('a list is saved with what another phone has added meanwhile, once, and told so though the answer got lost', async () => {
  await register();
  await ResumeApi.createResume(person);
  await ResumeApi.saveWorkExperience(new ResumeWorkExperience(job));
  await storedResume();
  const { holder: jobs } = workExperienceStepProvider;
  jobs.add();
  jobs.changeEntry(1, { ...job, company_name: '云溪康宁医院' });
  jobs.changeEntry(0, { department: '重症医学科' });
  await ResumeApi.saveWorkExperience(new ResumeWorkExperience({ ...job, company_name: '岚城仁和医院' }));
  phone.service.answerNext(SAVE_JOBS, { drop: true });
  await expect(jobs.save()).rejects.toThrow(NotSentError);
  expect(companies()).toEqual(['岚城仁和医院', '岚山区人民医院', '云溪康宁医院']);
  phone.service.answerNext(SAVE_JOBS, { lost: true });
  await jobs.save();
  expect((await storedResume())?.job_history_list).toMatchObject([
    { company_name: '岚城仁和医院' },
    { company_name: '岚山区人民医院', department: '重症医学科' },
    { company_name: '云溪康宁医院' },
  ]);
  expect(await hasUnfinishedJob()).toBe(false);
  jobs.remove(0);
  await jobs.save();
  expect((await storedResume())?.job_history_list).toHaveLength(2);
});
