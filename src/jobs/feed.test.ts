import { expect, test, vi } from 'vitest';
import { useAppPhone } from '../../server/testing/appPhone.ts';
import { RegionNode } from '../records/resume.ts';
import { PageStatus } from '../state/index.ts';
import { blockCompany } from '../subjects/resume/resumeChanges.ts';
import { resumeDetailProvider } from '../subjects/resume/resumeDetail.ts';
import { feedTabsProvider, jobListProvider } from './JobListController.ts';
import { JobListFilter } from './JobListFilter.ts';
import { recommendedJobsProvider } from './RecommendedJobsController.ts';

const phone = useAppPhone();
const FEED = 'GET /v3/jobs';
const OUTPATIENT_NURSE = 10165;

const place = (id: number, level: number, name: string) => new RegionNode({ id, pid: 0, name, level });
const hangzhou = place(330100, 2, '杭州');

async function openFeed(area: RegionNode | undefined, intention = OUTPATIENT_NURSE) {
  await phone.start({ role: 'candidate' });
  resumeDetailProvider.holder.take({ data: null });
  jobListProvider.holder.setFilter(new JobListFilter({ job_area: area }));
  const feed = recommendedJobsProvider(intention);
  const close = feed.watch(() => {});
  await vi.waitFor(() => expect(feed.read().status).not.toBe(PageStatus.busyState));
  return { feed, close };
}

const asked = () =>
  phone.service.requests.filter(({ path }) => path === '/v3/jobs').map(({ query }) => `${query.scope}/${query.page}`);

test.each([
  ['a district', place(330106, 3, '西湖区'), '杭州', '浙江省', ['0/1', '1/1', '2/1']],
  ['a city', place(330200, 2, '宁波'), null, '浙江省', ['0/1', '1/1']],
  ['a province', place(530000, 1, '云南省'), null, '全国', ['0/1', '1/1']],
])('what runs short in %s goes on around it', async (_, area, first, second, requests) => {
  const { feed, close } = await openFeed(area);
  if (feed.read().widenedFrom === null) await feed.holder.pages.loadMore();
  const { jobs, widenedFrom, firstScopeTitle, secondScopeTitle } = feed.read();
  expect([firstScopeTitle, secondScopeTitle]).toEqual([first, second]);
  expect(asked()).toEqual(requests);
  expect(widenedFrom).toBeLessThan(20);
  expect(jobs.slice(widenedFrom ?? 0).length).toBe(20);
  expect(new Set(jobs.map(({ id }) => id)).size).toBe(jobs.length);

  await feed.holder.pages.loadMore();
  expect(asked().at(-1)).toBe(requests.at(-1)?.replace('/1', '/2'));
  await feed.holder.pages.renew();
  expect(feed.read()).toMatchObject({ widenedFrom, firstScopeTitle: first, secondScopeTitle: second });
  await feed.holder.pages.refresh();
  expect(feed.read()).toMatchObject({ widenedFrom: null, firstScopeTitle: null, secondScopeTitle: null });
  close();
});

test('a city without further jobs is not named above those of its province', async () => {
  const page = (scope: string, list: object[]) => ({ data: { page: 1, page_size: 20, scope, list } });
  for (const reply of [page('', [{ id: 1 }]), page('杭州', []), page('浙江省', [{ id: 2 }])])
    phone.service.answerNext(FEED, reply);
  const { feed, close } = await openFeed(place(330106, 3, '西湖区'));
  await feed.holder.pages.loadMore();
  expect(feed.read()).toMatchObject({ widenedFrom: 1, firstScopeTitle: null, secondScopeTitle: '浙江省' });
  close();
});

test('the whole country has nothing around it', async () => {
  phone.service.answerNext(FEED, { data: { page: 1, page_size: 20, list: [{ id: 1 }] } });
  const { feed, close } = await openFeed(undefined);
  expect(feed.read()).toMatchObject({ status: PageStatus.noMoreDataState, footer: 'noMore' });
  close();
});

test('a failure is no empty feed, and its retry works', async () => {
  phone.service.answerNext(FEED, { status: 500, msg: '请稍后再试' });
  const { feed, close } = await openFeed(hangzhou);
  expect(feed.read()).toMatchObject({ status: PageStatus.errorState, error: { message: '请稍后再试' } });
  await feed.holder.pages.refresh();
  expect(feed.read()).toMatchObject({ status: PageStatus.dataFetchState, error: null });
  close();
});

test('after a start without a network, one retry also brings the resume that the feed follows', async () => {
  await phone.start({ role: 'candidate' });
  phone.service.answerNext('POST /v3/app/resume/detail', { drop: true });
  await vi.waitFor(() => expect(feedTabsProvider.read()).toMatchObject([{ id: 0 }]));
  const feed = await phone.open(recommendedJobsProvider(0));
  await vi.waitFor(() => expect(feedTabsProvider.read()?.map(({ name }) => name)).toEqual(['护师/护士', '门诊护士']));
  await vi.waitFor(() => expect(feed.read().status).toBe(PageStatus.dataFetchState));
});

test('another area starts the feed anew, and the answer for the old one is dropped', async () => {
  const { feed, close } = await openFeed(hangzhou, 10079);
  phone.service.answerNext(FEED, { delay: 100, data: { page: 1, page_size: 20, list: [{ id: 1, title: '旧' }] } });
  void feed.holder.pages.refresh();
  await vi.waitFor(() => expect(asked()).toHaveLength(2));
  jobListProvider.holder.pickArea(place(110100, 2, '北京'));
  await vi.waitFor(() => expect(feed.read().jobs[0]?.city_name).toBe('北京'));
  await new Promise((done) => setTimeout(done, 150));
  expect(feed.read().jobs.every(({ city_name }) => city_name === '北京')).toBe(true);
  close();
});

test('whom the candidate blocks is recommended no longer', async () => {
  await phone.start({ role: 'candidate' });
  await resumeDetailProvider.holder.fresh();
  const feed = await phone.open(recommendedJobsProvider(OUTPATIENT_NURSE));
  const employers = () => feed.read().jobs.map(({ short_name }) => short_name);
  const [employer] = employers();
  await blockCompany(employer!);
  await vi.waitFor(() => expect(employers().length).toBeGreaterThan(0));
  expect(employers()).not.toContain(employer);
});

test('tabs and chips follow the resume, also one that comes late or says nothing', async () => {
  await phone.start({ role: 'candidate' });
  expect([feedTabsProvider.read(), jobListProvider.read().chips]).toEqual([null, []]);
  await vi.waitFor(() => expect(feedTabsProvider.read()?.map(({ name }) => name)).toEqual(['护师/护士', '门诊护士']));

  const chips = () => jobListProvider.read().chips.map(({ name }) => name);
  expect(chips()).toEqual(['杭州', '宁波']);
  expect(jobListProvider.read().filter?.job_area?.name).toBe('杭州');
  jobListProvider.holder.pickArea(place(110100, 2, '北京'));
  expect(chips()).toEqual(['北京', '杭州', '宁波']);
  jobListProvider.holder.pickArea(hangzhou);
  expect(chips()).toEqual(['杭州', '宁波']);

  await phone.start({ role: 'new-candidate' });
  await vi.waitFor(() => expect(feedTabsProvider.read()).toMatchObject([{ id: 0, name: '最新职位' }]));
});
