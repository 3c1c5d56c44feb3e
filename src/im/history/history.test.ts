/*
 * Runs the histories of both roles against a test service: the recruiter's paging, filters and
 * search, and the candidate's list of jobs. `openHistory` starts the app as a recruiter and waits
 * for the first loads, so both recruiter tests begin with a filled state. Delayed and dropped
 * answers are arranged before the call that is to meet them.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { useAppPhone } from '../../../server/testing/appPhone.ts';
import { PageStatus } from '../../state/index.ts';
import { chatHistoryProvider } from './ChatHistoryController.ts';
import { employerChatHistoryProvider } from './EmployerChatHistoryController.ts';

const phone = useAppPhone();
const SEARCH = 'GET /v1/employer/im/chat/history/search';
const closings: (() => void)[] = [];
// `splice` empties the list as it hands it over, so a watch closed here is not closed again after
// the next test.
afterEach(() => {
  for (const close of closings.splice(0)) close();
});

/**
 * Entries without a heading are left out, which gives the headings in the order of the list.
 */
const daysOf = ({ state }: typeof employerChatHistoryProvider.holder) =>
  state.days.flatMap(({ heading }) => heading ?? []);

async function openHistory() {
  await phone.start({ role: 'employer' });
  closings.push(employerChatHistoryProvider.watch(() => {}));
  const { holder } = employerChatHistoryProvider;
  // Eight headings and two jobs mean that both loads are through, whichever ended first.
  await vi.waitFor(() => expect([daysOf(holder).length, holder.state.jobs?.length]).toEqual([8, 2]));
  return holder;
}

test('everybody is there once, day by day, until a filter leaves some out on every page', async () => {
  const history = await openHistory();
  const people = () => history.state.days.map(({ entry }) => entry);
  while (history.state.status !== PageStatus.noMoreDataState) await history.loadNextPage();
  expect(new Set(people().map(({ user_id }) => user_id)).size).toBe(57);
  // The state begins with sort 1, under which the headings descend; sort 2 further down turns them
  // round.
  expect(daysOf(history)).toEqual([...daysOf(history)].sort().reverse());

  const job = history.state.jobs?.[1];
  await history.setJobFilter(job?.id ?? 0);
  await history.setSort(2);
  // The new sort has started the list again at page 1, so this asks for page 2, whose query must
  // still carry the job and the sort.
  await history.loadNextPage();
  expect(new Set(people().map(({ job_id }) => job_id))).toEqual(new Set([job?.id]));
  expect(daysOf(history)).toEqual([...daysOf(history)].sort());
  expect(phone.service.requests.at(-1)?.query).toEqual({ page: '2', job_id: `${job?.id}`, day: '0', sort: '2' });
});

test('only the answer to the newest search counts, and a failed one shows nobody', async () => {
  const history = await openHistory();
  phone.service.answerNext(SEARCH, { delay: 80 });
  // Not awaited: its answer is held back, so the newer search is answered first.
  const late = history.search('李');
  await history.search('海燕');
  // Only when the late answer has come in as well does the check show that it was thrown away.
  await late;
  expect(history.state.searchResult?.name?.every(({ real_name }) => real_name?.endsWith('海燕'))).toBe(true);
  phone.service.answerNext(SEARCH, { drop: true });
  await history.search('海');
  expect(history.state).toMatchObject({ searchResult: null, searchError: { message: '其他错误' } });
  // Searches for 海 again, which the state has kept through the failure.
  await history.runSearch();
  expect(history.state.searchResult?.name?.length).toBeGreaterThan(0);
});

test('a candidate finds the jobs that were talked about', async () => {
  await phone.start({ role: 'candidate' });
  closings.push(chatHistoryProvider.watch(() => {}));
  await vi.waitFor(() => expect(chatHistoryProvider.read().days.length).toBeGreaterThan(3));
  expect(phone.service.requests.at(-1)?.query).toEqual({ page: '1' });
  const jobs = chatHistoryProvider.read().days.map(({ entry }) => entry);
  expect(jobs[0]).toMatchObject({ job_id: 5002, hr_name: '周先生', status: 1 });
});
