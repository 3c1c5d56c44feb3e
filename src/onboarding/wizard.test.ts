import { expect, test, vi } from 'vitest';
import { resumes } from '../../server/resumes/data.ts';
import { useAppPhone } from '../../server/testing/appPhone.ts';
import { AppStorage } from '../platform/AppStorage.ts';
import { IntentionCategory, RegionNode } from '../records/resume.ts';
import { JobIntentionState, jobIntentionProvider } from '../subjects/resume/JobIntentionController.ts';
import { saveAvatar } from '../subjects/resume/resumeChanges.ts';
import { resumeDetailProvider } from '../subjects/resume/resumeDetail.ts';
import { saveIntention } from './intention.ts';
import { keepDraft } from './keepDraft.ts';
import { resumeWizardProvider } from './ResumeWizardController.ts';
import { NotSentError } from './reasonOf.ts';
import { sendAnswer } from './sendAnswer.ts';
import { basicInfoProvider } from './steps/BasicInfoEditor.ts';
import { educationStepProvider, workExperienceStepProvider } from './steps/EntryListEditor.ts';

const phone = useAppPhone();
const CREATE = 'POST /v3/app/resume/create';

const person = {
  ...{ real_name: '陈晓雯', sex: 2, birth: '1998-04', identity_type: 2, work_time: '2020-07' },
  email: 'chen@mail.example',
};
const school = {
  ...{ school: '岚城医科大学', profess: '护理学', education: 4, diploma: 4, upgrading: 0 },
  ...{ education_type: 1, training_type: 1, start_time: '2016-09', end_time: '2020-06' },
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

test('answers given without a connection follow in their order once there is one', async () => {
  await phone.start({ role: 'new-candidate' });
  phone.service.answerAlways(CREATE, { drop: true });
  basicInfoProvider.holder.change(person);
  await expect(resumeWizardProvider.holder.createResume(basicInfoProvider.read().fields)).rejects.toThrow(NotSentError);
  expect(resumeWizardProvider.read().basics?.real_name).toBe('陈晓雯');
  chooseIntention();
  await expect(saveIntention()).rejects.toThrow(NotSentError);
  educationStepProvider.holder.changeEntry(0, school);
  await expect(educationStepProvider.holder.save()).rejects.toThrow(NotSentError);
  expect(educationStepProvider.read()).toMatchObject({ entries: [school] });

  phone.service.clear();
  await educationStepProvider.holder.save();
  expect(saves()).toEqual(['create', 'save_hope', 'education/save_list']);
  expect(await storedResume()).toMatchObject({
    resume: { real_name: '陈晓雯', job_search_status: 4, job_salary: 0, job_area: [{ name: '杭州' }] },
    education_list: [school],
  });
});

test('a refused answer is asked for again, and holds up what needs it', async () => {
  await phone.start({ role: 'new-candidate' });
  const wizard = resumeWizardProvider.holder;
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
  await phone.start({ role: 'new-candidate' });
  const wizard = resumeWizardProvider.holder;
  void wizard.saveBasics({ real_name: '陈晓雯', sex: 2, birth: '1998-04' });
  void wizard.saveBasics({ identity_type: 2, job_search_status: 4 });
  void wizard.saveJobPosition(10079, '护士');
  void wizard.saveCompanyName('岚山区');
  await wizard.settle();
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

test('answers that wait are not sent as those of the next person', async () => {
  await phone.start({ role: 'new-candidate' });
  phone.service.answerNext(CREATE, { delay: 100 });
  sendAnswer(resumeWizardProvider.holder.createResume({ real_name: '陈晓雯' }));
  const sending = resumeWizardProvider.holder.saveDescription('六年重症监护经验');
  await vi.waitFor(() => expect(saves()).toEqual(['create']));
  await phone.start({ role: 'candidate' });
  await expect(sending).rejects.toThrow(NotSentError);
  expect(saves()).toEqual(['create']);
});

test('answers that the service lacks are sent when the app is opened again', async () => {
  await phone.start({ role: 'new-candidate' });
  resumes(phone.service.db).delete(1003);
  await resumeWizardProvider.holder.createResume({ real_name: '陈晓雯' });
  await resumeWizardProvider.holder.saveJobPosition(10079, '护士');
  phone.service.answerAlways('POST /v3/app/resume/*', { drop: true });
  await expect(resumeWizardProvider.holder.saveJobContent('重症监护')).rejects.toThrow(NotSentError);
  await expect(resumeWizardProvider.holder.finish()).rejects.toThrow(NotSentError);
  phone.service.clear();
  await saveAvatar('https://img.example/chen.png');
  const drafts = AppStorage.getString('drafts');

  await phone.start({ role: 'new-candidate', drafts });
  expect(resumeWizardProvider.read().latestWorkExperience).toMatchObject({ job_content: '重症监护' });
  await resumeWizardProvider.holder.settle();
  expect(await storedResume()).toMatchObject({
    resume: { initialized: 1, avatar: 'https://img.example/chen.png' },
    job_history_list: [{ job_name: '护士', job_content: '重症监护' }],
  });
  expect(AppStorage.getString('drafts')).not.toContain('重症监护');
});

test('the app goes on with what was entered before it ended, for the same person only', async () => {
  await phone.start({ role: 'new-candidate' });
  basicInfoProvider.holder.change(person);
  educationStepProvider.holder.changeEntry(0, school);
  workExperienceStepProvider.holder.changeEntry(0, { company_name: '岚山区人民医院' });
  keepDraft('hope', jobIntentionProvider.holder, JobIntentionState);
  chooseIntention();
  const drafts = AppStorage.getString('drafts');

  await phone.start({ role: 'new-candidate', drafts });
  expect(basicInfoProvider.read().fields).toMatchObject(person);
  expect(educationStepProvider.holder.isComplete).toBe(true);
  expect(workExperienceStepProvider.read().entries).toMatchObject([{ company_name: '岚山区人民医院' }]);
  keepDraft('hope', jobIntentionProvider.holder, JobIntentionState);
  expect(jobIntentionProvider.read()).toMatchObject({ salary: 0, positions: [{ name: '护师/护士' }] });

  await phone.start({ role: 'candidate', drafts });
  await vi.waitFor(() => expect(basicInfoProvider.read().fields).toMatchObject({ real_name: '林晓雨', sex: 2 }));
});
