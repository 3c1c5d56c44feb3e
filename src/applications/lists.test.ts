/*
 * Runs the list providers against a simulated phone and service, from sign-in to the state that
 * the pages read. Every test starts the phone itself, in a role or signed out, and then opens
 * providers and looks at their state. Some replace the next answer of a route, and one moves the
 * clock. The expected lengths rest on the service's sample data.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { useAppPhone } from '../../server/testing/appPhone.ts';
import { api } from '../net/index.ts';
import { AppStorage } from '../platform/AppStorage.ts';
import { OwnRecordsChangedEvent } from '../state/events.ts';
import { EventBus, PageStatus } from '../state/index.ts';
import { CastingProcessResponse } from '../subjects/applications/records.ts';
import { castingProcessProvider } from './CastingProcessController.ts';
import { favouriteAnnouncementsProvider, favouriteCompaniesProvider, favouriteJobsProvider } from './favourites.ts';
import { myApplicationsProvider, viewedJobsProvider } from './history.ts';
import { interestedCompaniesProvider, viewedMeProvider } from './interactions.ts';
import { newJobsProvider } from './newJobs.ts';

const phone = useAppPhone();
const { open } = phone;
const { errorState, dataFetchState, noMoreDataState, emptyDataState } = PageStatus;

// Covers all three favourites lists, then starts the phone again without a role to see them
// emptied.
test('favourites are there by day and by employer, and empty without a sign-in', async () => {
  await phone.start({ role: 'candidate' });
  const jobs = await open(favouriteJobsProvider);
  // Entries without a heading contribute nothing, so what remains is one heading for each day that
  // has one.
  const days = jobs.read().items.flatMap(({ heading }) => heading ?? []);
  // Equal only if no day is repeated and the days run from the latest to the earliest.
  expect(days).toEqual([...new Set(days)].sort().reverse());
  expect(jobs.read().items).toHaveLength(9);
  expect((await open(favouriteCompaniesProvider)).read()).toMatchObject({ status: noMoreDataState });
  expect(favouriteCompaniesProvider.read().items.every(({ name, logo }) => name && logo)).toBe(true);
  expect((await open(favouriteAnnouncementsProvider)).read().items).toHaveLength(4);

  await phone.start();
  // Forgets the requests made so far, so that the last check sees only those made while signed
  // out.
  phone.service.clear();
  await vi.waitFor(() => expect(favouriteJobsProvider.read().status).toBe(emptyDataState));
  expect(phone.service.requests).toEqual([]);
});

// The first two cases have no usable time of a last visit, and then no job may count as new.
test.each([
  ['never looked', '', 0],
  ['a time that is none', 'yesterday', 0],
  ['looked between them', '2026-12-30 10:00:00.000', 2],
])('new jobs since the last visit: %s', async (_, doctorPullNewJobsTime, newCount) => {
  await phone.start({ role: 'candidate', doctorPullNewJobsTime });
  // Of 11:00, 10:01 and 09:00, the first two lie after the stored 10:00, which gives the count of
  // 2. The publishing times are in seconds, hence the division by 1000.
  const list = ['2026-12-30T11:00', '2026-12-30T10:01', '2026-12-30T09:00'].map((time, id) => ({
    id,
    publish_ts: Date.parse(`${time}+08:00`) / 1000,
  }));
  phone.service.answerNext('POST /v1/candidate/new_jobs', {
    data: { page: 1, page_size: 3, has_intention: true, list },
  });
  const { holder } = await open(newJobsProvider);
  // The time of this visit is stored once the list is there, so it has to be waited for.
  await vi.waitFor(() => expect(AppStorage.getString('doctorPullNewJobsTime')).toMatch(/^\d{4}-\d\d-\d\d \d\d:/));
  expect(holder.state.newCount).toBe(newCount);
  // The second load measures against the time that the first one stored, which must be about now;
  // 5 seconds are allowed for a slow run.
  await holder.pages.refresh();
  expect(Math.abs((holder.state.lastPullTime ?? 0) - Date.now())).toBeLessThan(5000);
});

test('recommended jobs go on below the employers that looked', async () => {
  await phone.start({ role: 'candidate' });
  for (const provider of [interestedCompaniesProvider, viewedMeProvider]) {
    const { holder } = await open(provider);
    // Asks for one page beyond the first. The ids go through a Set, so a job that came twice would
    // make the number fall short of 40.
    await holder.loadMoreJobs();
    expect(new Set(holder.state.jobs.map(({ id }) => id)).size).toBe(40);
  }
  expect(interestedCompaniesProvider.read().companies).toHaveLength(5);
  expect(viewedMeProvider.read()).toMatchObject({ views: { length: 12 }, stat: { length: 7 } });
});

test('an application comes first among the older ones, and tells later that it was read', async () => {
  await phone.start({ role: 'candidate' });
  const applications = await open(myApplicationsProvider);
  const jobs = () => applications.read().items.map(({ entry }) => entry);
  // Applications stay listed even when the job's status is no longer 1.
  expect(jobs().some(({ job_status }) => job_status !== 1)).toBe(true);
  // Loads until loadMore answers with something falsy; the empty body is intended.
  while (await applications.holder.pages.loadMore());
  expect(new Set(jobs().map(({ id }) => id)).size).toBe(36);

  const viewed = (await open(viewedJobsProvider)).read().items[0]?.entry;
  await api.post('/v3/castings', { job_id: viewed?.job_id, attachment_id: 0 }, CastingProcessResponse);
  // Whoever has read to the end stays there while the list is loaded anew.
  const counts = new Set<number>();
  // Notes every length that a watcher gets to see. Only 36 and 37 may occur: had the reload fallen
  // back to the first page in between, a smaller number would be among them.
  applications.watch(() => counts.add(jobs().length));
  EventBus.fire(new OwnRecordsChangedEvent());
  // The new application must come first and still have status 0, before the clock is moved.
  await vi.waitFor(() => expect(jobs()[0]).toMatchObject({ job_id: viewed?.job_id, status: 0 }));
  expect([...counts]).toEqual([36, 37]);

  const viewers = (await open(viewedMeProvider)).read().views.length;
  // Date.now stands still 61 seconds ahead from here on, and by then the service reports the
  // application as read. The spy is undone when the test ends, so the later test gets the real
  // clock.
  const later = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 61_000);
  onTestFinished(() => later.mockRestore());
  const progress = await open(castingProcessProvider(viewed?.job_id ?? 0));
  expect(progress.read().data).toMatchObject({ status: 1, read_time: expect.stringMatching(/^\d{4}-/) });
  // The same reading must show up among those who viewed the resume, with the job applied for in
  // first place.
  await viewedMeProvider.holder.pages.refresh();
  expect(viewedMeProvider.read().views[0]?.job_id).toBe(viewed?.job_id);
  expect(viewers).toBeGreaterThan(0);
});

// A load that ends in an error must not be final: the prepared answer makes the second one
// succeed, and the old error has to be gone from the state.
test('progress that could not be loaded, or that there is none of, can be asked for again', async () => {
  await phone.start({ role: 'candidate' });
  const process = await open(castingProcessProvider(5001));
  expect(process.read().status).toBe(errorState);
  phone.service.answerNext('POST /v3/castings/process', { data: { id: 1, status: 1 } });
  await process.holder.load();
  expect(process.read()).toMatchObject({ status: dataFetchState, data: { status: 1 }, error: null });
});
