/*
 * Runs the recruiter's lists and the resume page against a test service that can be told to
 * refuse, delay or lose an answer. The tests open providers through the phone, act through their
 * holders and then compare the state, the requests sent and the service's own data. They cover
 * reading an application, filters and paging, paying once, favourites and greetings, and end with
 * how odd values in a reply are read. What follows an event is awaited with vi.waitFor, since no
 * call returns it.
 */
import { expect, test, vi } from 'vitest';
import { balanceOf } from '../../../server/billing/data.ts';
import { applications } from '../../../server/jobs/ownLists.ts';
import { useAppPhone } from '../../../server/testing/appPhone.ts';
import { api } from '../../net/index.ts';
import { GreetStartedEvent } from '../../state/events.ts';
import { EventBus, PageStatus } from '../../state/index.ts';
import { CastingProcessResponse } from '../../subjects/applications/records.ts';
import { downloadedResumesProvider, favouriteResumesProvider, receivedApplicationsProvider } from './lists.ts';
import { resumeViewProvider } from './ResumeViewController.ts';
import { ApplicationQuery, activeFilterCount, DownloadedResumeQuery, downloadedFilterCount } from './records.ts';
import { ResumeViewData } from './resumeRecords.ts';

const phone = useAppPhone();
/**
 * `sent` looks up the requests that went out to a path; the tests take the latest with at(-1).
 */
const { open, sent } = phone;
const NURSE = 2001;
const EMERGENCY_JOB = 5002;

test('an application reaches the recruiter, and the candidate sees that it was read', async () => {
  await phone.start({ role: 'candidate' });
  // Asks for the candidate's own view of the application, so the same question can be put before
  // and after the recruiter reads it.
  const process = () => api.post('/v3/castings/process', { job_id: EMERGENCY_JOB }, CastingProcessResponse);
  const { data } = await api.post(
    '/v3/castings',
    { job_id: EMERGENCY_JOB, attachment_id: 3401 },
    CastingProcessResponse,
  );
  expect((await process()).data?.status).toBe(0);

  await phone.start({ role: 'employer' });
  const list = await open(receivedApplicationsProvider);
  // A function, because the rows are replaced when the list changes; a stored entry would keep its
  // old status.
  const first = () => list.read().days[0]?.entry;
  expect(first()).toMatchObject({ id: data?.id, real_name: '林晓雨', job_id: EMERGENCY_JOB, status: 0 });
  phone.service.answerNext('POST /v3/company/casting/date', { late: 200 });
  // Started but not awaited: this refresh has to be under way while the resume is opened.
  const beforeItWasRead = list.holder.pages.refresh();
  const view = await open(resumeViewProvider({ resumeId: NURSE, castingId: data?.id ?? 0 }));
  // The view has marked the row already, before the delayed refresh has been awaited.
  expect(first()?.status).toBe(1);
  await beforeItWasRead;
  expect(view.read().data).toMatchObject({
    casting: { casting: { id: data?.id }, attachment: { file_type: 'pdf' } },
    contact: { mobile: '13800000001' },
    download: null,
  });
  // Checked once more after the late answer has come in, because a refresh that was asked for
  // before the reading mustn't turn the row back to unread.
  expect(first()?.status).toBe(1);

  await phone.start({ role: 'candidate' });
  // Back on the candidate's side the status has gone from 0 to 1, so the reading reached the
  // server and not just the recruiter's list.
  expect((await process()).data?.status).toBe(1);
});

test('a search, a job and filters narrow the applications; the list goes on to its end', async () => {
  await phone.start({ role: 'employer' });
  const { holder } = await open(receivedApplicationsProvider);
  // Reads holder.state at each call, so it gives the rows after the latest change.
  const people = () => holder.state.days.map(({ entry }) => entry);
  // The body is empty on purpose: loadMore is repeated until it gives a falsy result, which is the
  // end of the list.
  while (await holder.pages.loadMore());
  const everybody = people().length;
  // A Set drops repeated ids, so equal sizes mean that no application was loaded twice.
  expect(new Set(people().map(({ id }) => id)).size).toBe(everybody);

  const query = new ApplicationQuery({ education: [4, 3], sex: 2, ageBegin: 25, ageEnd: 32 });
  await holder.setQuery(query);
  // The list had gone on to its end, yet page is 1 again: a new query starts over. job_id and
  // page_size show that the defaults of the record are sent too.
  expect(sent('/v3/company/casting/date').at(-1)?.body).toMatchObject({
    keywords: '',
    education: '4,3',
    age: '[25,32]',
    sex: 2,
    job_id: 0,
    page: 1,
    page_size: 20,
  });
  // Both bounds are needed. An empty result would pass the loop below without checking anybody,
  // and a full one would mean that the filters did nothing.
  expect(people().length).toBeGreaterThan(0);
  expect(people().length).toBeLessThan(everybody);
  for (const { education, age } of people()) {
    expect([3, 4]).toContain(education);
    // parseInt reads the leading digits and ignores what follows, so an age text such as 28岁
    // counts as 28.
    expect(Number.parseInt(age!, 10)).toBeGreaterThanOrEqual(25);
    expect(Number.parseInt(age!, 10)).toBeLessThanOrEqual(32);
  }
  await holder.setKeywords('没有这个人');
  expect(holder.state.status).toBe(PageStatus.emptyDataState);
});

test('people of one day can fill a page: the next one goes on, and nobody stands there twice', async () => {
  // Builds a reply with a single day. The total is 4 at two per page, so after the first page the
  // list still expects more.
  const people = (ids: number[], page: number) => ({
    data: {
      list: [{ date: '2026-12-30', list: ids.map((id) => ({ id, real_name: `护士${id}` })) }],
      ...{ total: 4, page, page_size: 2 },
    },
  });
  // Prepared before the list opens, so that its first request gets this page.
  phone.service.answerNext('POST /v3/company/casting/date', people([1, 2], 1));
  await phone.start({ role: 'employer' });
  const { holder } = await open(receivedApplicationsProvider);
  // Person 2 comes again, as happens when somebody new pushes the rows down between two requests.
  phone.service.answerNext('POST /v3/company/casting/date', people([2, 3], 2));
  expect(await holder.pages.loadMore()).toBe(true);
  // Four rows were sent and three remain. The heading stands on the first row of the day alone,
  // and the second page, which continues that day, brings no new one.
  expect(holder.state.days.map(({ id, heading }) => [id, heading])).toEqual([
    [1, '2026-12-30'],
    [2, undefined],
    [3, undefined],
  ]);
});

// In the third row education gives 1 and the age 1, since 18 isn't the lowest end. In the fourth,
// two educations, the sex and the age give 4. The second row sets everything to values that
// restrict nobody.
test.each([
  [new ApplicationQuery(), 0],
  [new ApplicationQuery({ education: [], sex: 0, ageBegin: 16, ageEnd: 100 }), 0],
  [new ApplicationQuery({ education: [4], ageBegin: 18, ageEnd: 100 }), 2],
  [new ApplicationQuery({ education: [4, 5], sex: 1, ageBegin: 16, ageEnd: 60 }), 4],
])('%s has %i filters', (query, count) => expect(activeFilterCount(query)).toBe(count));

test('a resume is paid for once, and opens the way to the person', async () => {
  await phone.start({ role: 'employer' });
  // Opened before the purchase, so the list has to take in the new resume by itself.
  const downloaded = await open(downloadedResumesProvider);
  const view = await open(resumeViewProvider({ resumeId: 30_102, castingId: 0 }));
  expect(view.read().data).toMatchObject({ casting: null, download: null, contact: null });
  // Taken before the refused attempt, so the final comparison also shows that a refusal costs
  // nothing.
  const before = balanceOf(phone.service.db, 1002, 'ASSET_KS');

  phone.service.answerNext('POST /v1/employer/resume/download/buy', { status: 402, msg: '岫贝余额不足，请先充值' });
  await expect(view.holder.unlock()).rejects.toThrow('余额不足');

  // The answer to this purchase is lost, but unlock still has to resolve.
  phone.service.answerNext('POST /v1/employer/resume/download/buy', { lost: true });
  await view.holder.unlock();
  await view.holder.unlock();
  // One refusal, one lost answer and a repeated unlock together cost 20, the price of a single
  // purchase.
  expect(balanceOf(phone.service.db, 1002, 'ASSET_KS')).toBe(before - 20);
  // The contact isn't promised by the time unlock resolves, so it is waited for.
  await vi.waitFor(() => expect(view.read().data?.contact?.mobile).toMatch(/^1\d{10}$/));
  const { real_name } = view.read().data!.resume!;
  await vi.waitFor(() => expect(downloaded.read().days[0]?.entry.real_name).toBe(real_name));

  await downloaded.holder.setQuery(new DownloadedResumeQuery({ education: [4, 5], sex: 2 }));
  const asked = sent('/v3/company/download_resume/index').map(({ body }) => body);
  expect(asked).toContainEqual(expect.objectContaining({ education: '4,5', sex: 2 }));
  // Two educations and one sex make 3.
  expect(downloadedFilterCount(downloaded.read().query)).toBe(3);
});

test('what a candidate has sent meanwhile costs nothing, also on a page that does not know of it', async () => {
  await phone.start({ role: 'employer' });
  const { db } = phone.service;
  // Opened before the application exists, so the page holds a state without it.
  const view = await open(resumeViewProvider({ resumeId: 30_105, castingId: 0 }));
  const { id: resume_id, user_id } = view.read().data!.resume!;
  const before = balanceOf(db, 1002, 'ASSET_KS');
  // Hides the outer `sent` within this test, where the list of requests isn't needed.
  const sent = { id: 48_000, user_id: user_id!, resume_id: resume_id!, job_id: EMERGENCY_JOB, attachment_id: 0 };
  // Written straight into the service's data, so the app gets no event and no reply that could
  // tell it.
  applications(db).push({ ...sent, at: Date.now(), read_at: null });
  phone.service.answerNext('POST /v1/employer/resume/download/buy', { lost: true });
  await view.holder.unlock();
  expect(balanceOf(db, 1002, 'ASSET_KS')).toBe(before);
  // The contact is open though download is still null: access came from the application, and no
  // purchase was recorded.
  expect(view.read().data).toMatchObject({ download: null, contact: { mobile: expect.any(String) } });
});

test('a favourite shows in the list of favourites; a refused one stays as it was', async () => {
  await phone.start({ role: 'employer' });
  const kept = await open(favouriteResumesProvider);
  const view = await open(resumeViewProvider({ resumeId: NURSE, castingId: 0 }));
  phone.service.answerNext('POST /v3/collection/company/resume/collect', { status: 500, msg: '收藏失败' });
  await expect(view.holder.collect()).rejects.toThrow('收藏失败');
  // A refused collect rejects for the caller, but leaves no error in the page's state and the
  // resume unmarked.
  expect(view.read()).toMatchObject({ data: { isFavourite: false }, error: null });

  await view.holder.collect();
  await vi.waitFor(() => expect(kept.read().days[0]?.entry.real_name).toBe('林晓雨'));
  await view.holder.uncollect();
  // The first place may now be empty or belong to somebody else; either satisfies this.
  await vi.waitFor(() => expect(kept.read().days[0]?.entry.real_name).not.toBe('林晓雨'));
});

test('a greeting from elsewhere counts for this person only', async () => {
  await phone.start({ role: 'employer' });
  const view = await open(resumeViewProvider({ resumeId: 30_103, castingId: 0 }));
  // Waits until the page has sent its own question about the chat, so that this request is out
  // before the route is changed.
  await vi.waitFor(() => expect(phone.service.requests.at(-1)?.path).toBe('/v1/employer/im/chat/job'));
  // From here on the route is set to drop requests, so the job expected at the end can't come from
  // a fresh answer.
  phone.service.answerAlways('GET /v1/employer/im/chat/job', { drop: true });
  // This one is for another person and job. The second event carries the id of the person on the
  // page, and its job is the one that must appear.
  EventBus.fire(new GreetStartedEvent('tovaruneImUser30104', 5001));
  EventBus.fire(new GreetStartedEvent('tovaruneImUser30103', EMERGENCY_JOB));
  await vi.waitFor(() => expect(view.read().chatJob?.job_id).toBe(EMERGENCY_JOB));
});

test('numbers that come as texts are read, and a name that is none fails the whole resume', () => {
  // Wraps the fields as the `resume` of a whole reply, so the nested records are read as they
  // would be in use.
  const read = (resume: object) => ResumeViewData.fromJson({ resume }).resume;
  expect(read({ age: '35', thesis_list: [{ factor: '3.2' }] })).toMatchObject({
    age: 35,
    education_list: null,
    thesis_list: [{ factor: 3.2 }],
  });
  // An unreadable number costs just its own field, whereas the wrongly typed name in the next
  // check throws.
  expect(read({ age: '三十五' })?.age).toBeNull();
  expect(() => read({ real_name: 7 })).toThrow();
});
