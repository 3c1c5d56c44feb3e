import { expect, test, vi } from 'vitest';
import { seedSession } from '../../server/people/sessions.ts';
import { useAppPhone } from '../../server/testing/appPhone.ts';
import { AskerGoneError, loginUserProvider } from '../net/index.ts';
import { LoginResult } from '../records/account.ts';
import { AttachmentFile, ResumeBasics, ResumeDetail } from '../records/resume.ts';
import { formatJobSalary } from '../records/salaryRange.ts';
import { GreetStartedEvent } from '../state/events.ts';
import { EventBus, PageStatus } from '../state/index.ts';
import { CandidateCollectionApi } from '../subjects/applications/CandidateCollectionApi.ts';
import { CastingApi } from '../subjects/applications/CastingApi.ts';
import { CandidateChatApi } from '../subjects/chats/CandidateChatApi.ts';
import { CompanyAddressApi } from '../subjects/company/CompanyAddressApi.ts';
import { EmployerJobApi } from '../subjects/jobs/EmployerJobApi.ts';
import { guestIntentionProvider } from '../subjects/jobs/GuestIntentionNotifier.ts';
import { JobApi } from '../subjects/jobs/JobApi.ts';
import { ApplyFlow, type ApplyQuestions } from './ApplyFlow.ts';
import { CandidateCompanyApi } from './CandidateCompanyApi.ts';
import { companyDetailProvider } from './CompanyDetailNotifier.ts';
import { findResume } from './findResume.ts';
import { guestJobDetailProvider } from './GuestJobDetailNotifier.ts';
import { jobDetailControllerProvider } from './JobDetailController.ts';
import { GuestSearchRequest, jobSearchResultsProvider, pendingGuestSearch } from './JobSearchResultsController.ts';

const phone = useAppPhone();
const { open, sent } = phone;
const { dataFetchState, errorState } = PageStatus;
const JOB = 5002;

const willing: ApplyQuestions = { fillGaps: async () => true, chooseAttachment: async () => null };

test('a job whose first load failed comes with the retry; what is on show survives every later failure', async () => {
  await phone.start({ role: 'candidate' });
  phone.service.answerNext('GET /v3/jobs/:id', { drop: true });
  const job = await open(jobDetailControllerProvider(JOB));
  expect(job.read()).toMatchObject({ status: errorState, data: null });
  await job.holder.load();
  expect(job.read()).toMatchObject({ status: dataFetchState, isOnline: true, canApply: true, isFavourite: false });
  await vi.waitFor(() => expect(job.read().chatted).toBe(true));

  phone.service.answerNext('POST /v3/collection/doctor/job', { status: 500, msg: '收藏失败' });
  await expect(job.holder.addFavourite()).rejects.toThrow('收藏失败');
  phone.service.answerNext('GET /v1/candidate/im/chat/job', { drop: true });
  await job.holder.refreshChatStatus();
  expect(job.read()).toMatchObject({ status: dataFetchState, chatted: true, isFavourite: false });
});

test('a greeting to its recruiter changes the job at once, one to somebody else does not', async () => {
  await phone.start({ role: 'candidate' });
  phone.service.answerAlways('GET /v1/candidate/im/chat/job', { drop: true });
  const job = await open(jobDetailControllerProvider(6010));
  const recruiter = job.read().data?.job?.user_id;
  EventBus.fire(new GreetStartedEvent('tovaruneHospitalImUser1', 6010));
  await Promise.resolve();
  expect(job.read().chatted).toBe(false);
  EventBus.fire(new GreetStartedEvent(`tovaruneHospitalImUser${recruiter}`, 6010));
  await Promise.resolve();
  expect(job.read().chatted).toBe(true);
});

test('a job without an id asks for nothing', async () => {
  await phone.start({ role: 'candidate' });
  for (const provider of [jobDetailControllerProvider(0), guestJobDetailProvider(-1)]) {
    expect((await open(provider)).read().status).toBe(errorState);
  }
  expect(phone.service.requests.filter(({ path }) => path.startsWith('/v3/jobs'))).toEqual([]);
});

test('a favourite goes on and off, once for two taps', async () => {
  await phone.start({ role: 'candidate' });
  const job = await open(jobDetailControllerProvider(JOB));
  const company = await open(companyDetailProvider(4001));
  const { favourite, unfavourite } = company.holder;
  for (const [add, remove, isOn] of [
    [job.holder.addFavourite, job.holder.removeFavourite, () => job.read().isFavourite],
    [favourite, unfavourite, () => Boolean(company.read().data?.collection)],
  ] as const) {
    await Promise.all([add(), add()]);
    expect(isOn()).toBe(true);
    await remove();
    expect(isOn()).toBe(false);
  }
  expect(sent('/v3/collection/doctor/job')).toHaveLength(1);

  await job.holder.addFavourite();
  phone.service.answerNext('DELETE /v3/collection/doctor/job/:id', { lost: true });
  await job.holder.removeFavourite();
  expect(job.read().isFavourite).toBe(false);
});

test('an application is sent once, and the job says so', async () => {
  await phone.start({ role: 'candidate' });
  const job = await open(jobDetailControllerProvider(JOB));
  expect(await job.holder.apply({ ...willing, fillGaps: async () => false })).toBe(true);

  const other = await open(jobDetailControllerProvider(5001));
  phone.service.answerNext('POST /v3/castings', { status: 500, msg: '投递失败' });
  await expect(other.holder.apply(willing)).rejects.toThrow('投递失败');
  expect(await Promise.all([other.holder.apply(willing), other.holder.apply(willing)])).toEqual([true, false]);
  expect(await other.holder.apply(willing)).toBe(false);
  expect(sent('/v3/castings').map(({ body }) => [body.job_id, body.attachment_id])).toEqual([
    [JOB, 0],
    [5001, 0],
    [5001, 0],
  ]);
  await other.holder.load();
  expect(other.read()).toMatchObject({ canApply: false, applying: false, data: { casting: [{ job_id: 5001 }] } });
});

test('who leaves while an application is on its way finds it so, and hears how it ended', async () => {
  await phone.start({ role: 'candidate' });
  const provider = jobDetailControllerProvider(6010);
  const leave = provider.watch(() => {});
  const { holder } = provider;
  await vi.waitFor(() => expect(holder.state.status).toBe(dataFetchState));
  phone.service.answerNext('POST /v3/castings', { delay: 50, status: 500, msg: '投递失败' });
  const sending = holder.apply(willing);
  leave();
  await new Promise((done) => setTimeout(done, 10));
  expect([provider.holder === holder, provider.read().applying]).toEqual([true, true]);
  await expect(sending).rejects.toThrow('投递失败');
});

test('an application counts as sent when only its answer was lost, and when it was sent elsewhere', async () => {
  await phone.start({ role: 'candidate' });
  const other = await open(jobDetailControllerProvider(6012));
  phone.service.answerNext('POST /v3/castings', { drop: true });
  await expect(other.holder.apply(willing)).rejects.toThrow();
  phone.service.answerNext('POST /v3/castings', { lost: true });
  expect([await other.holder.apply(willing), other.read().canApply]).toEqual([true, false]);

  const job = await open(jobDetailControllerProvider(6010));
  await CastingApi.apply(6010, 0);
  expect([await job.holder.apply(willing), job.read().canApply]).toEqual([true, false]);
});

test("an application under way when the phone passes to somebody else is sent in nobody's name", async () => {
  await phone.start({ role: 'candidate' });
  const job = await open(jobDetailControllerProvider(6013));
  phone.service.answerNext('POST /v3/app/resume/detail', { late: 60 });
  const asked = sent('/v3/app/resume/detail').length;
  const applying = job.holder.apply(willing);
  await vi.waitFor(() => expect(sent('/v3/app/resume/detail').length).toBeGreaterThan(asked));
  await loginUserProvider.holder.logout();
  const next = seedSession(phone.service, 'new-candidate');
  loginUserProvider.holder.saveLogin(LoginResult.fromJson(JSON.parse(next.loginUser)));
  await expect(applying).rejects.toThrow(AskerGoneError);
  expect(sent('/v3/castings')).toEqual([]);
  await vi.waitFor(() => expect(job.read()).toMatchObject({ status: dataFetchState, canApply: true, applying: false }));
});

test('with several attachments the candidate chooses; closing the question sends nothing', async () => {
  await phone.start({ role: 'candidate' });
  const resume = new ResumeDetail({
    resume: new ResumeBasics({ description: '六年重症监护经验，熟悉呼吸机与血液净化护理，能带教' }),
    attachment_list: [new AttachmentFile({ id: 1 }), new AttachmentFile({ id: 3401 })],
  });
  phone.service.answerAlways('POST /v3/app/resume/detail', { data: resume });
  expect(await ApplyFlow.start(5001, { ...willing, chooseAttachment: async () => undefined })).toBe(false);
  expect(sent('/v3/castings')).toEqual([]);
  const choose = async ({ attachment_list }: ResumeDetail) => attachment_list![1];
  phone.service.answerNext('POST /v3/castings', { data: {} });
  expect(await ApplyFlow.start(5001, { ...willing, chooseAttachment: choose })).toBe(true);
  expect(sent('/v3/castings')[0]?.body.attachment_id).toBe(3401);
});

test('who has no resume is told so, before an application and before a chat', async () => {
  await phone.start({ role: 'new-candidate' });
  const job = await open(jobDetailControllerProvider(JOB));
  await expect(job.holder.apply(willing)).rejects.toMatchObject({ status: 2001 });
  expect(await findResume()).toBe('none');
  phone.service.answerNext('POST /v3/app/resume/detail', { status: 500, msg: '请稍后再试' });
  await expect(findResume()).rejects.toMatchObject({ message: '请稍后再试' });
  await phone.start({ role: 'candidate' });
  expect(await findResume()).toBe('resume');
});

test('an employer recovers from a failed first load; its jobs follow the last chosen category', async () => {
  await phone.start({ role: 'candidate' });
  phone.service.answerNext('POST /v3/doctor/company/info', { status: 500, msg: '请稍后再试' });
  const company = await open(companyDetailProvider(9001));
  expect(company.read()).toMatchObject({ status: errorState, data: null });
  await company.holder.pages.refresh();
  const { data, jobs } = company.read();
  expect(data?.categories?.reduce((sum, { count }) => sum + (count ?? 0), 0)).toBe(data?.jobs_count);
  await company.holder.pages.loadMore();
  expect(company.read().jobs.length).toBe(Math.min(data?.jobs_count ?? 0, jobs.length + 20));

  const [one, two] = data!.categories!;
  phone.service.answerNext('POST /v3/doctor/company/jobs', { delay: 60 });
  const late = company.holder.selectCategory(one!.id!);
  await vi.waitFor(() => expect(sent('/v3/doctor/company/jobs').at(-1)?.body.category_id).toBe(one!.id));
  await company.holder.selectCategory(two!.id!);
  await late;
  expect(company.read()).toMatchObject({ category: two!.id, status: PageStatus.noMoreDataState });
  expect(company.read().jobs.length).toBe(two!.count);
});

test("a guest's list begins with the search, then with what the guest looks for", async () => {
  await phone.start();
  const { holder } = jobSearchResultsProvider;
  const queries = () => sent('/v3/jobs').map(({ query: { keywords, job_area } }) => [keywords, job_area]);
  const hangzhou = { id: 330100, name: '杭州' };
  pendingGuestSearch.holder.setState(GuestSearchRequest.fromJson({ keyword: '护士', area: hangzhou }));
  await holder.load();
  expect(holder.state.jobs.length).toBe(20);
  pendingGuestSearch.holder.setState(new GuestSearchRequest({ keyword: '药师' }));
  await holder.load();
  guestIntentionProvider.holder.setExpectedPosition('药剂师');
  await holder.clearKeyword();
  expect(queries()).toEqual([
    ['护士', '330100'],
    ['药师', '330100'],
    ['药剂师', '330100'],
  ]);

  const job = await open(guestJobDetailProvider(holder.state.jobs[0]?.id ?? JOB));
  expect(job.read()).toMatchObject({ status: dataFetchState, detail: { casting: [], collection: null } });
  phone.service.answerNext('GET /v3/jobs/:id', { status: 403, msg: '请先登录' });
  await job.holder.load();
  expect(job.read().error?.constructor.name).toBe('ResponseError');
});

test('whoever reads of a job reads the pay that its recruiter offers', async () => {
  await phone.start({ role: 'employer' });
  const { data } = await EmployerJobApi.create({
    ...{ title: '产后病房护士', category_ids: [10079], category_labels: ['护师/护士'], address_id: 4051 },
    ...{ job_desc: '负责母婴同室的日常护理与哺乳指导，参与夜班轮转和带教。', education: 3, experience: 3 },
    ...{ salary_start: 9000, salary_end: 14_000, salary_type: 4 },
  });
  const [id, recruiter] = [data!.id!, data!.user_id!];
  const isIt = (job: { id: number | null }) => job.id === id;
  const texts: Record<string, unknown> = {
    managed: (await EmployerJobApi.list(1)).data?.list?.find(isIt)?.salary,
    chosen: formatJobSalary((await EmployerJobApi.getOnlineJobs()).data?.list?.find(isIt)),
  };

  await phone.start({ role: 'candidate' });
  texts.opened = formatJobSalary((await JobApi.getJobDetail(id)).data?.job);
  texts.found = (await JobApi.searchJobs({ keywords: '产后病房护士' })).data?.list?.find(isIt)?.salary;
  texts.atCompany = (await CandidateCompanyApi.getCompanyJobs(4001, 0, 1)).data?.list?.find(
    ({ job_id }) => job_id === id,
  )?.job_salary;
  await CandidateCollectionApi.addFavouriteJob(id);
  texts.kept = formatJobSalary((await CandidateCollectionApi.favouriteJobs(1)).data?.list?.[0]?.list?.[0]);
  await CandidateChatApi.startGreeting(recruiter, id);
  texts.talkedAbout = (await CandidateChatApi.getChatDetail(recruiter)).data?.job?.salary;
  expect(texts).toEqual(Object.fromEntries(Object.keys(texts).map((place) => [place, '9-14K/月'])));
});

test('a job is found where it is done, also when its employer is in another city', async () => {
  await phone.start({ role: 'employer' });
  const branch = { province_id: 330000, city_id: 330200, area_id: 330203, is_default: 0, detail: '望潮路9号' };
  const address_id = (await CompanyAddressApi.add(branch)).data!.id!;
  const { data } = await EmployerJobApi.create({
    ...{ title: '海港院区护士', category_ids: [10079], category_labels: ['护师/护士'], address_id },
    ...{ job_desc: '负责海港院区病房的日常护理与健康宣教，参与夜班轮转和带教。', education: 3, experience: 3 },
    ...{ salary_start: 9000, salary_end: 14_000, salary_type: 4 },
  });
  const id = data!.id!;

  await phone.start({ role: 'candidate' });
  await CandidateCollectionApi.addFavouriteJob(id);
  const isIt = (job: { id?: number | null; job_id?: number | null }) => (job.job_id ?? job.id) === id;
  const cities = {
    opened: (await JobApi.getJobDetail(id)).data?.address?.city_name,
    found: (await JobApi.recommendedJobs({ job_area: 330200 })).data?.list?.find(isIt)?.city_name,
    atCompany: (await CandidateCompanyApi.getCompanyJobs(4001, 0, 1)).data?.list?.find(isIt)?.job_city,
    kept: (await CandidateCollectionApi.favouriteJobs(1)).data?.list?.[0]?.list?.find(isIt)?.city_name,
  };
  expect(cities).toEqual({ opened: '宁波', found: '宁波', atCompany: '宁波', kept: '宁波' });
});
