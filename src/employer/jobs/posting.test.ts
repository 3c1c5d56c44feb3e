import { expect, test, vi } from 'vitest';
import type { Answer } from '../../../server/http/service.ts';
import { useAppPhone } from '../../../server/testing/appPhone.ts';
import { api } from '../../net/index.ts';
import { JobCategoryPick } from '../../pickers/JobCategoryPickerNotifier.ts';
import { CompanyAddress, JobRecord, JobSearchResponse } from '../../records/jobs.ts';
import { keptHolder } from '../../state/index.ts';
import { EmployerJobApi } from '../../subjects/jobs/EmployerJobApi.ts';
import { onlineJobsProvider } from '../../subjects/jobs/onlineJobs.ts';
import { AiJobDescNotifier } from './AiJobDescNotifier.ts';
import { applyAiText, buildAiJobDescPrompt, isLongEnough } from './description.ts';
import { employerJobDetailProvider } from './EmployerJobDetailNotifier.ts';
import { employerJobListProvider } from './EmployerJobListNotifier.ts';
import { categoriesOf, jobEditProvider, jobToEditProvider } from './JobEditNotifier.ts';
import { JobFormState } from './JobForm.ts';
import { jobPostFormProvider } from './JobPostFormNotifier.ts';

const phone = useAppPhone();
const JOBS = '/v1/employer/jobs';
const DETAIL = 'GET /v3/company/jobs/:id';
const sent = (method: string) =>
  phone.service.requests.filter((request) => request.method === method && request.path.startsWith(JOBS));

const entered = {
  title: '早产儿病房护士',
  categories: [new JobCategoryPick({ id: 10079, label: '护师/护士' })],
  description: '负责早产儿的日常护理、喂养与病情观察，参与带教新护士。',
  ...{ experience: 3, education: 3, salaryType: 4, salaryStart: 8000, salaryEnd: 12_000 },
  address: new CompanyAddress({ id: 4051 }),
};

async function foundByCandidates(keywords: string): Promise<(string | null)[]> {
  await phone.start({ role: 'candidate' });
  const { data } = await api.post('/v1/candidate/jobs/search', { keywords }, JobSearchResponse);
  return data?.list?.map(({ title }) => title) ?? [];
}

test('a posted job is found by candidates until it is taken offline', async () => {
  await phone.start({ role: 'employer' });
  const form = jobEditProvider(0).holder;
  form.change({ ...entered, quantity: 2 });
  await form.save();
  expect(sent('POST')[0]?.body).toMatchObject({
    category_ids: [10079],
    category_labels: ['护师/护士'],
    address_id: 4051,
    quantity: 2,
    job_desc: entered.description,
  });
  expect(await foundByCandidates(entered.title)).toContain(entered.title);

  await phone.start({ role: 'employer' });
  await onlineJobsProvider.holder.load();
  const posted = onlineJobsProvider.read().jobs.find(({ title }) => title === entered.title);
  expect(posted).toMatchObject({ city_name: '杭州', area_name: '余杭区' });
  await employerJobDetailProvider(posted!.id!).holder.offline();
  await vi.waitFor(() => expect(onlineJobsProvider.read().jobs.map(({ id }) => id)).not.toContain(posted!.id));
  expect(await foundByCandidates(entered.title)).not.toContain(entered.title);
});

test('a job that could not be loaded is not posted a second time in place of the change', async () => {
  await phone.start({ role: 'employer' });
  phone.service.answerNext(DETAIL, { status: 500, msg: '服务器开小差了' });
  const edit = jobEditProvider(5001);
  const stop = edit.watch(() => {});
  const stored = jobToEditProvider(5001);
  await vi.waitFor(() => expect(stored.read()).toMatchObject({ loading: false, data: null }));
  stored.invalidate();
  await vi.waitFor(() => expect(edit.read()).toMatchObject({ salaryType: 4, address: { id: 4001 } }));

  edit.holder.change({ salaryType: 4, address: new CompanyAddress({ id: 4001 }) });
  expect(edit.holder.isChanged).toBe(false);
  phone.service.answerNext(`PUT ${JOBS}/:id`, { status: 400, msg: '请先完善单位资料' });
  edit.holder.change({ quantity: 7 });
  expect(edit.holder.isChanged).toBe(true);
  await expect(edit.holder.save()).rejects.toThrow('请先完善单位资料');
  expect(edit.read()).toMatchObject({ quantity: 7 });

  jobPostFormProvider.holder.change({ title: '护士' });
  await edit.holder.save();
  expect(jobPostFormProvider.read().title).toBeNull();
  expect(sent('POST')).toEqual([]);
  expect(sent('PUT').map(({ path }) => path)).toEqual([`${JOBS}/5001`, `${JOBS}/5001`]);
  stop();
});

test('a job is offline although the answer got lost, and stays so when publishing was refused', async () => {
  await phone.start({ role: 'employer' });
  const job = await phone.open(employerJobDetailProvider(5001));
  phone.service.answerNext(`POST ${JOBS}/offline`, { lost: true });
  await job.holder.offline();
  phone.service.answerNext(`POST ${JOBS}/online`, { status: 400, msg: '审核未通过' });
  await expect(job.holder.online()).rejects.toThrow('审核未通过');
  expect(job.read().detail?.job?.status).toBe(3);
  await job.holder.online();
  await vi.waitFor(() => expect(job.read().detail?.job?.status).toBe(1));
});

test('each tab lists its jobs to the end, and follows a change', async () => {
  await phone.start({ role: 'employer' });
  const [all, online, offline] = [0, 1, 2].map((tab) => employerJobListProvider(tab));
  const stops = [all, online, offline].map((list) => list!.watch(() => {}));
  await vi.waitFor(() => expect([all, online, offline].map((list) => list!.read().jobs.length)).toEqual([20, 2, 20]));
  await all!.holder.pages.loadMore();
  expect(all!.read().footer).toBe('noMore');
  expect(new Set(all!.read().jobs.map(({ id }) => id)).size).toBeGreaterThan(20);
  expect(new Set(offline!.read().jobs.map(({ status }) => status))).toEqual(new Set([2, 3]));
  expect(
    sent('GET')
      .map(({ query }) => query.status ?? '')
      .sort(),
  ).toEqual(['', '', '[1]', '[2,3]']);

  await employerJobDetailProvider(offline!.read().jobs[3]!.id!).holder.online();
  await vi.waitFor(() => expect(online!.read().jobs).toHaveLength(3));
  for (const stop of stops) stop();
});

test('a job whose answer got lost is posted once; one that never arrived is not taken for another with its title', async () => {
  await phone.start({ role: 'employer' });
  const { holder } = jobEditProvider(0);
  const post = async (changes: Partial<JobFormState>, answer: Answer) => {
    holder.change({ ...entered, title: '新生儿科护士', ...changes });
    phone.service.answerNext(`POST ${JOBS}`, answer);
    await holder.save();
  };
  const posted = async () =>
    (await EmployerJobApi.list(1)).data?.list?.filter(({ title }) => title === '新生儿科护士').length;
  await post({}, { lost: true });
  await post({ salaryEnd: 15_000 }, { lost: true });
  expect(await posted()).toBe(2);
  const elsewhere = { salaryEnd: 15_000, address: new CompanyAddress({ id: 4001 }) };
  await expect(post(elsewhere, { drop: true })).rejects.toThrow();
  await post({ ...elsewhere, quantity: 3 }, {});
  expect(await posted()).toBe(3);
  expect([sent('POST').length, sent('PUT').length]).toEqual([4, 0]);
});

test.each([
  ['7,,10079', '儿科,,护师/护士', ['儿科', '护师/护士']],
  ['7,8', '儿科', ['儿科']],
  ['', '', []],
  [null, null, []],
])('categories "%s" named "%s"', (category_ids, category_labels, labels) => {
  const picks = categoriesOf(new JobRecord({ category_ids, category_labels }));
  expect(picks.map(({ label }) => label)).toEqual(labels);
});

test.each([
  ['', 'appendBelow', '新'],
  [' \n', 'appendBelow', '新'],
  ['旧。\n\n\n', 'appendBelow', '旧。\n\n新'],
  ['旧。', 'replace', '新'],
] as const)('the written text joins "%s" (%s)', (before, mode, after) =>
  expect(applyAiText(before, { text: '新', mode })).toBe(after),
);

test('what is known of a job so far', () => {
  expect(buildAiJobDescPrompt(new JobFormState({ title: '护士' }))).toBe('职位名称: 护士');
  expect(buildAiJobDescPrompt(new JobFormState({ ...entered, education: 0 }))).toBe(
    '职位名称: 早产儿病房护士\n职位科室: 护师/护士\n学历要求: 不限\n工作经验: 1-3年',
  );
  expect(['字'.repeat(20), '字'.repeat(21), ' '.repeat(30)].map(isLongEnough)).toEqual([false, true, false]);
});

test('the writer says what it wrote, that it failed, or that it was stopped', async () => {
  await phone.start({ role: 'employer' });
  const write = () => {
    const about = { title: '急诊科护士', rawText: '学历要求: 大专', currentDesc: '' };
    return keptHolder((ref) => new AiJobDescNotifier(ref, about)).holder;
  };
  const writer = write();
  await writer.generate();
  expect(writer.state).toMatchObject({ generating: false, text: expect.stringContaining('大专及以上学历') });

  phone.service.answerNext(`POST ${JOBS}/ai_write_desc`, { data: { content: null } });
  const silent = write();
  await silent.generate();
  expect(silent.state).toMatchObject({ generating: false, text: '', stopped: false });

  phone.service.answerNext(`POST ${JOBS}/ai_write_desc`, { delay: 50 });
  const stopped = write();
  const running = stopped.generate();
  stopped.stop();
  await running;
  expect(stopped.state).toMatchObject({ generating: false, text: '', stopped: true });
});
