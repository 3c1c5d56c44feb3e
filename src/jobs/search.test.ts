/*
 * Drives the job search through its page and its shared result holder against a service that runs
 * in the test. It covers what is sent, what is shown when answers come late or fail, the word
 * history, suggestions while typing, and the way back. The page must be open and watched while a
 * test searches, because closing it makes the shared holder forget its filter.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { useAppPhone } from '../../server/testing/appPhone.ts';
import { IntentionCategory, RegionNode } from '../records/resume.ts';
import { SuggestItem } from '../records/suggestions.ts';
import { PageStatus } from '../state/index.ts';
import { clearFilters, countChosenFilters, countUnitFilters, JobListFilter, toggleFilter } from './JobListFilter.ts';
import { jobSearchProvider } from './JobSearchController.ts';
import { type JobSearchEntry, jobSearchPageProvider } from './JobSearchPageNotifier.ts';
import { splitAtMatches } from './MatchedText.tsx';
import { readSearchHistory, saveSearchKeyword } from './searchHistory.ts';

const phone = useAppPhone();
const SEARCH = 'POST /v1/candidate/jobs/search';
const SUGGEST = '/v2/suggest/all';

/**
 * Set by the last openPage, so that the cleanup can let go of the page even when a test ended
 * early.
 */
let close = () => {};
/**
 * Watching keeps the page's state alive until close is called.
 */
function openPage(entry: JobSearchEntry = {}) {
  const page = jobSearchPageProvider(entry);
  close = page.watch(() => {});
  return page;
}

beforeEach(async () => void (await phone.start({ role: 'candidate' })));
// A search still under way is awaited before the page closes, so that its answer does not fall
// into the next test.
afterEach(async () => {
  vi.useRealTimers();
  await vi.waitFor(() => expect(jobSearchProvider.read().status).not.toBe(PageStatus.busyState));
  close();
});

const search = (filter: Partial<JobListFilter>) => jobSearchProvider.holder.search(new JobListFilter(filter));
/**
 * The bodies of the requests to a path, in the order in which they arrived.
 */
const bodies = (path: string) =>
  phone.service.requests.filter((request) => request.path === path).map(({ body }) => body);

// On the wire a region becomes its id, a list becomes one string joined by commas, and an empty
// list becomes an empty string. What was never chosen goes as null, so untouched and emptied
// filters differ.
test('a search sends every filter as the service reads it', async () => {
  openPage();
  const hangzhou = new RegionNode({ id: 330100, name: '杭州', level: 2 });
  await search({ keywords: '护士', job_area: hangzhou, hospital_level: [1, 2], salary: [], quick: 1 });
  expect(bodies('/v1/candidate/jobs/search')).toMatchObject([
    {
      ...{ keywords: '护士', job_area: 330100, job_intention: null, hospital_level: '1,2', company_category: null },
      ...{ salary: '', education: null, experience: null, scope: 0, quick: 1, page: 1, page_size: 20 },
    },
  ]);
  const { jobs, keyword } = jobSearchProvider.read();
  expect(keyword).toBe('护士');
  expect(jobs.length).toBeGreaterThan(0);
  // The levels 1 and 2 that were asked for come back as the words 三甲 and 三乙.
  expect(jobs.every((job) => job.quick === 1 && job.city_name === '杭州' && /三[甲乙]/.test(job.hospital_level!))).toBe(
    true,
  );
});

// Three searches overlap here: the first fills the list, the second is held back by 80 ms, and the
// third fails at once. The late answer then arrives for a word that is no longer current and must
// change nothing.
test('a new search never shows the old results under the new word', async () => {
  openPage();
  await search({ keywords: '护士' });
  expect(jobSearchProvider.read().jobs).toHaveLength(20);

  phone.service.answerNext(SEARCH, { delay: 80 });
  const late = search({ keywords: '护士长' });
  // The slow request has to reach the service first, otherwise the failure prepared next would
  // answer it instead of the search for 药剂.
  await vi.waitFor(() => expect(bodies('/v1/candidate/jobs/search').at(-1)?.keywords).toBe('护士长'));
  phone.service.answerNext(SEARCH, { status: 500, msg: '请稍后再试' });
  await search({ keywords: '药剂' });
  // Only after the late answer has come does the check below prove that it was ignored.
  await late;
  expect(jobSearchProvider.read()).toMatchObject({ jobs: [], status: PageStatus.errorState, keyword: '药剂' });

  // A refresh recovers from the failure with the current word, and two calls for more at the same
  // moment must not add the same page twice.
  await jobSearchProvider.holder.pages.refresh();
  await Promise.all([jobSearchProvider.holder.pages.loadMore(), jobSearchProvider.holder.pages.loadMore()]);
  const { jobs } = jobSearchProvider.read();
  expect(jobs.every(({ title }) => title?.includes('药'))).toBe(true);
  expect(new Set(jobs.map(({ id }) => id)).size).toBe(jobs.length);
});

// Blanks are not kept and words are trimmed: 护士 and the letters a to i make ten, then "a " moves
// the existing a to the front instead of adding an eleventh. The next new word, j, pushes out 护士
// as the oldest.
test('the history holds ten different words, the newest first', () => {
  for (const word of ['', '护士', 'a', 'b', 'c', 'd', 'e', 'f', 'g', 'h', 'i', 'a ', ' ']) saveSearchKeyword(word);
  expect(readSearchHistory()).toEqual(['a', 'i', 'h', 'g', 'f', 'e', 'd', 'c', 'b', '护士']);
  saveSearchKeyword('j');
  expect(readSearchHistory()).not.toContain('护士');
  const page = openPage();
  page.holder.clearHistory();
  expect([page.read().history, readSearchHistory()]).toEqual([[], []]);
});

// Each case types into the field and lists the texts that the service should be asked about. 护 and
// "护士 " follow without a pause, so only the last is asked for, trimmed.
test.each<[what: string, type: (page: ReturnType<typeof openPage>['holder']) => void, asked: string[]]>([
  ['one request when the typing rests', (page) => ['护', '护士 '].map(page.onKeywordChanged), ['护士']],
  ['nothing for blanks', (page) => page.onKeywordChanged('  '), []],
  ['nothing after the field was cleared', (page) => [page.onKeywordChanged('护'), page.onKeywordChanged('')], []],
  ['nothing after the search began', (page) => [page.onKeywordChanged('护'), page.onSearchPressed()], []],
])('suggestions: %s', async (_, type, asked) => {
  // Only the timeouts are faked, and before the page opens, so that the typing delay runs on the
  // test's clock.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const page = openPage();
  type(page.holder);
  // 300 ms are enough for the typing to count as rested.
  vi.advanceTimersByTime(300);
  vi.useRealTimers();
  // Expected suggestions are awaited until they show. Where none are expected, a real pause of 50
  // ms gives a wrong request time to arrive and be seen.
  if (asked.length > 0) await vi.waitFor(() => expect(page.read().suggestions.length).toBeGreaterThan(0));
  else await new Promise((done) => setTimeout(done, 50));
  expect(bodies(SUGGEST).map(({ text }) => text)).toEqual(asked);
});

// The id tells the two kinds apart: 0 marks a mere title, which keeps the chosen area, while the
// employer with id 12 clears it in the filter and on the page alike.
test('an employer is searched in the whole country, a job title in the chosen area', () => {
  const { holder } = openPage();
  holder.pickArea(new RegionNode({ id: 330100, name: '杭州', level: 2 }));
  holder.onSuggestionTapped(new SuggestItem({ id: 0, title: '护士长' }));
  expect(jobSearchProvider.read().filter).toMatchObject({ keywords: '护士长', job_area: { id: 330100 } });
  holder.onSuggestionTapped(new SuggestItem({ id: '12', title: '岚城康复医院' }));
  expect(jobSearchProvider.read().filter).toMatchObject({ keywords: '岚城康复医院', job_area: null });
  expect(holder.state).toMatchObject({ area: null, keyword: '岚城康复医院', panelVisible: false, suggestions: [] });
});

// From the results the first step back returns false and only shows the panel again; the second
// returns true, which lets the page go. Closing by itself must also clear the shared filter, as a
// page can be left without that call.
test('the way back leads over the panel, and leaving by any way forgets the search', async () => {
  const page = openPage();
  page.holder.onHistoryOrHotTapped('急诊');
  expect([page.holder.onBackPressed(), page.read().panelVisible, page.read().history]).toEqual([false, true, ['急诊']]);
  expect(page.holder.onBackPressed()).toBe(true);
  close();
  await vi.waitFor(() => expect(jobSearchProvider.read().filter).toBeNull());

  const nursing = new IntentionCategory({ id: 10077, name: '护理' });
  // Opened with a search of its own, the page starts on the results and never showed the panel, so
  // a single step back leaves it.
  const shortcut = openPage({ entryMode: 1, search: new JobListFilter({ quick: 1 }), presetCategory: nursing });
  expect(jobSearchProvider.read().filter).toMatchObject({ quick: 1 });
  expect(shortcut.read()).toMatchObject({ panelVisible: false, department: { name: '护理' } });
  expect(shortcut.holder.onBackPressed()).toBe(true);
});

// The parts alternate between plain text and matches, so matches stand at the odd positions and an
// empty part keeps that order when the text starts or ends with one. Signs such as + and ( are
// taken literally, and a blank word marks nothing.
test.each([
  ['护士长护士', '护士 ', false, ['', '护士', '长', '护士', '']],
  ['C++ (C)', 'C++', false, ['', 'C++', ' (C)']],
  ['C++ (C)', '(', false, ['C++ ', '(', 'C)']],
  ['重症科/ICU', 'icu', false, ['重症科/ICU']],
  ['重症科/ICU', 'icu', true, ['重症科/', 'ICU', '']],
  ['护士', ' ', true, ['护士']],
])('in "%s", "%s" is marked as it was typed', (text, typed, ignoreCase, parts) => {
  expect(splitAtMatches(text, typed, ignoreCase)).toEqual(parts);
});

test('ticks of the filter sheet are counted and cleared', () => {
  let filter = new JobListFilter({ keywords: '护士', hospital_level: [1, 99] });
  // Ticking salary 0 adds it, so a value of 0 counts as chosen; ticking level 1 again removes it
  // and leaves 99. That makes two ticks in all.
  filter = toggleFilter(toggleFilter(filter, 'salary', 0), 'hospital_level', 1);
  expect([countChosenFilters(filter), countUnitFilters(filter), countChosenFilters(null)]).toEqual([2, 1, 0]);
  // Clearing empties the ticks but keeps the word that was searched.
  expect(clearFilters(filter)).toMatchObject({ keywords: '护士', hospital_level: [], salary: [] });
});
