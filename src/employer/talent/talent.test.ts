/*
 * Drives the talent list, the online jobs and three lists of people through their providers, and
 * checks two plain functions by table. The provider tests share `phone` and start it as an
 * employer, then wait with `vi.waitFor`, because what they read arrives later. A reply given to
 * `answerNext` is for the next request of that route, so it is set before the step that sends the
 * request. What went out is read back from `phone.service.requests`.
 */
import { expect, test, vi } from 'vitest';
import { useAppPhone } from '../../../server/testing/appPhone.ts';
import { EmployerJobsChanged } from '../../state/events.ts';
import { EventBus, PageStatus } from '../../state/index.ts';
import { certificationNotice } from '../../subjects/company/myCompanyIndex.ts';
import { MyCompanyIndex } from '../../subjects/company/records.ts';
import { onlineJobsProvider } from '../../subjects/jobs/onlineJobs.ts';
import { toggleChoice } from './ChoiceGroup.tsx';
import { employerTalentListProvider } from './EmployerTalentListNotifier.ts';
import { viewedResumesProvider, whoFavouritedMyJobsProvider, whoViewedMyJobsProvider } from './interactions.ts';
import { TalentFilterQuery } from './records.ts';

const phone = useAppPhone();
const EMERGENCY_JOB = 5002;
const SEARCH = 'POST /v3/company/resume/index';

async function openList() {
  await phone.start({ role: 'employer' });
  const list = employerTalentListProvider(EMERGENCY_JOB);
  list.read();
  // Ends on whatever status follows the busy one, a failed load included, so it is the callers'
  // checks on the data that tell whether the list came.
  await vi.waitFor(() => expect(list.read().status).not.toBe(PageStatus.busyState));
  return list;
}
/**
 * Compared by its ending because `SEARCH` begins with the method, while a recorded request keeps
 * its path without it. The bodies stay in the order in which they were sent.
 */
const searches = () => phone.service.requests.filter(({ path }) => SEARCH.endsWith(path)).map(({ body }) => body);

test('a list of hundreds goes on without anybody twice', async () => {
  const { holder } = await openList();
  // `openList` has brought page 1, so five more pages of 20 make 120 people.
  for (let page = 2; page <= 6; page++) await holder.pages.loadMore();
  // Two new people came in front: the last two of the sixth page begin the seventh.
  const again = holder.state.talents.slice(-2).map((talent) => talent.toJson());
  // Two of these three are already in the list and one is new, so 120 people become 121, not 123.
  phone.service.answerNext(SEARCH, { data: { page: 7, page_size: 3, total: 400, list: [...again, { id: 1 }] } });
  await holder.pages.loadMore();
  const ids = holder.state.talents.map(({ id }) => id);
  expect(ids).toHaveLength(121);
  // The length alone would not show a repeated person making up for a lost one; the set of ids
  // does.
  expect(new Set(ids).size).toBe(121);
  expect(searches().map(({ page }) => page)).toEqual([1, 2, 3, 4, 5, 6, 7]);
});

test('the filter finds those who were asked for, and the same order is asked for once', async () => {
  const { holder } = await openList();
  const everybody = holder.state.total;
  await holder.applyQuery(new TalentFilterQuery({ education: [4, 5], experience: [5], salary: [6], sex: 2 }));
  const { talents, total } = holder.state;
  expect(total).toBeLessThan(everybody);
  expect(talents.map(({ real_name }) => real_name)).toContain('林晓雨');
  for (const { education, service_year, job_salary, sex } of talents) {
    expect([4, 5]).toContain(education);
    // `parseInt` takes the leading digits of a text, so '5年' counts as 5. Choice 5 of experience
    // begins at five years.
    expect(Number.parseInt(service_year!, 10)).toBeGreaterThanOrEqual(5);
    expect([job_salary, sex]).toEqual([6, 2]);
  }

  // Forgets the filter's own request, so that `searches()` counts only what the sorting sends.
  phone.service.clear();
  holder.sortBy(1);
  // The order is already 1 by now, so this call must not send a second request.
  holder.sortBy(1);
  await vi.waitFor(() => expect(holder.state.talents.length).toBeGreaterThan(0));
  // The signature and the token are taken off first, since `toEqual` below compares the whole rest
  // of the body. There the lists have become text, [4, 5] being sent as '4,5', while `sex` stays a
  // number.
  const { sign: _, token: __, ...asked } = searches()[0]!;
  expect(searches()).toHaveLength(1);
  expect(asked).toEqual({
    ...{ salary: '6', education: '4,5', experience: '5', sex: 2, new: 1, page: 1, page_size: 20 },
    job_id: EMERGENCY_JOB,
  });
});

test("another company's job shows nobody", async () => {
  await phone.start({ role: 'employer' });
  const list = employerTalentListProvider(6001);
  list.read();
  // A refusal by the service ends up in the state's `error` and does not throw from `read()`.
  await vi.waitFor(() => expect(list.read().error?.message).toBe('职位不存在或已删除'));
});

test('online jobs that failed can be asked for again, and a change brings the new ones', async () => {
  const ONLINE = 'GET /v3/company/jobs/all_online';
  // Set before the start, so that the very first load of the online jobs meets the failure.
  phone.service.answerNext(ONLINE, { status: 500, msg: '请稍后再试' });
  await phone.start({ role: 'employer' });
  const status = () => onlineJobsProvider.read().status;
  await vi.waitFor(() => expect(status()).toBe(PageStatus.errorState));
  await onlineJobsProvider.holder.load();
  expect(onlineJobsProvider.read()).toMatchObject({ status: PageStatus.dataFetchState, error: null });

  phone.service.answerNext(ONLINE, { data: { list: [{ id: 7, title: '助产士' }] } });
  EventBus.fire(new EmployerJobsChanged());
  // The jobs already in sight stay while the new ones are fetched: the status does not go back to
  // busy.
  expect(status()).toBe(PageStatus.dataFetchState);
  await vi.waitFor(() => expect(onlineJobsProvider.read().jobs.map(({ id }) => id)).toEqual([7]));

  phone.service.answerNext(ONLINE, { drop: true });
  await onlineJobsProvider.holder.load();
  // After a dropped connection the error stands beside job 7, which is not thrown away.
  expect(onlineJobsProvider.read()).toMatchObject({ jobs: [{ id: 7 }], error: { message: expect.any(String) } });
});

test.each([
  ['who keeps a job', whoFavouritedMyJobsProvider],
  ['who looked at a job', whoViewedMyJobsProvider],
  ['whose resume was read', viewedResumesProvider],
])('%s: page after page, the latest first', async (_, provider) => {
  await phone.start({ role: 'employer' });
  const { pages } = provider.holder;
  await vi.waitFor(() => expect(provider.read().people).toHaveLength(20));
  while (provider.read().footer !== 'noMore') await pages.loadMore();
  const { people } = provider.read();
  const times = people.map(({ created_at }) => created_at);
  expect(people.length).toBeGreaterThan(20);
  // Compared as text, which gives the order of time only while the times are written in a form
  // that sorts that way.
  expect(times).toEqual([...times].sort().reverse());
  expect(people.every(({ real_name, resume_id, job_title }) => real_name && resume_id && job_title)).toBe(true);
});

// The columns are what is chosen, what is tapped, whether only one may be chosen, and what is
// chosen then. `null` clears the choice while 0 is a value like the others, and tapping the only
// choice again keeps it.
test.each([
  ['one more', [4], 5, false, [4, 5]],
  ['no longer', [4, 5], 4, false, [5]],
  ['everything', [4, 5], null, false, []],
  ['salary by agreement is a choice', [], 0, false, [0]],
  ['one instead of the other', [1], 2, true, [2]],
  ['the same once more', [2], 2, true, [2]],
])('a tapped choice: %s', (_, chosen, value, single, next) => {
  expect(toggleChoice(chosen, value, single)).toEqual(next);
});

// Whether the company is complete matters only at status 2: with status 1 an incomplete company is
// still told 'pending'. A missing `complete` does not count as false, as the last row shows.
test.each([
  [null, 'missing'],
  [{}, 'missing'],
  [{ company_auth: { status: 1 }, complete: false }, 'pending'],
  [{ company_auth: { status: 3 } }, 'refused'],
  [{ company_auth: { status: 2 }, complete: false }, 'incomplete'],
  [{ company_auth: { status: 2 }, complete: true }, null],
  [{ company_auth: { status: 2 } }, null],
])('what the company %j is told', (company, notice) => {
  expect(certificationNotice(company && MyCompanyIndex.fromJson(company))).toBe(notice);
});
