/*
 * Drives the suggestion providers against a simulated phone and service. A test sets the typed
 * text, starts watching a provider, then polls until the expected state arrives, because requests
 * run asynchronously. The phone is started anew before each test, and the watches are closed at
 * the end of the tests that open them.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { useAppPhone } from '../../../server/testing/appPhone.ts';
import { PageStatus } from '../../state/index.ts';
import { SuggestApi } from './SuggestApi.ts';
import {
  jobTitleInputTextProvider,
  jobTitleSuggestProvider,
  schoolInputTextProvider,
  schoolSuggestProvider,
  suggestInputTextProvider,
  suggestListProvider,
} from './suggestions.ts';

const phone = useAppPhone();
const COMPANIES = 'POST /v2/suggest/company';
const companies = suggestListProvider('company');

beforeEach(() => phone.start({ role: 'candidate' }));

const type = (text: string) => suggestInputTextProvider('company').holder.setState(text);
/**
 * Null stands for no list at all, which differs from an empty list; the failure test depends on
 * that difference.
 */
const titles = () => companies.read().items?.map(({ title }) => title) ?? null;
const asked = () => phone.service.requests.map(({ body }) => body.text);

/** What a page shows, from the moment it opens. */
function open(provider: typeof companies) {
  const shown: unknown[] = [];
  // Records the titles at every notification, so a stale answer that appeared only briefly would
  // still be found afterwards.
  const close = provider.watch(() => shown.push(titles()));
  return { shown, close };
}

test('Each text asks at once, and a late answer to an older one is never shown', async () => {
  // The text is set before the provider is watched, so the first request already carries 岚.
  type('岚');
  phone.service.answerNext(COMPANIES, { delay: 100, data: [{ id: 1, title: '岚字头的旧答案' }] });
  const page = open(companies);
  await vi.waitFor(() => expect(asked()).toEqual(['岚']));
  type('岚城仁和');
  await vi.waitFor(() => expect(titles()?.[0]).toBe('岚城仁和医院'));
  // The old answer is held back for 100 ms. Waiting 200 ms outlasts it, so the checks below run
  // after it could have done harm.
  await new Promise((done) => setTimeout(done, 200));
  expect(asked()).toEqual(['岚', '岚城仁和']);
  expect(titles()?.[0]).toBe('岚城仁和医院');
  expect(page.shown.flat()).not.toContain('岚字头的旧答案');
  page.close();
});

// Three ways to fail that must end alike: an error status, a dropped connection, and an answer
// that arrives but lacks a title.
test.each([
  ['a refusal', { status: 500, msg: '出错了' }],
  ['a broken connection', { drop: true }],
  ['a suggestion without its title', { data: [{ id: 7 }] }],
])('After %s the list is empty, and the next text asks again', async (_, answer) => {
  type('云溪');
  phone.service.answerNext(COMPANIES, answer);
  const page = open(companies);
  await vi.waitFor(() => expect(companies.read().status).toBe(PageStatus.errorState));
  expect(titles()).toBeNull();
  type('云溪口腔');
  await vi.waitFor(() => expect(titles()).toEqual(['云溪口腔医院']));
  page.close();
});

test('Schools bring their flags, job titles their place in the catalogue', async () => {
  schoolInputTextProvider.holder.setState('岚城大学');
  jobTitleInputTextProvider.holder.setState('护士长');
  // Both providers are watched before polling; the functions returned by the watches are kept to
  // end them.
  const stop = [schoolSuggestProvider.watch(() => {}), jobTitleSuggestProvider.watch(() => {})];
  await vi.waitFor(() => {
    expect(schoolSuggestProvider.read().items?.[0]).toMatchObject({ title: '岚城大学医学院', top985: 1, top211: 1 });
    expect(jobTitleSuggestProvider.read().items?.[0]).toMatchObject({ title: '护士长', cate2: { title: '护理' } });
  });
  for (const close of stop) close();
});

test('A search over everything tells employers from keywords by their id', async () => {
  const { data } = await SuggestApi.suggestAll({ text: '口腔' });
  // A positive id marks an employer. Zero, null or a missing id all compare as false, since Number
  // gives 0, 0 and NaN.
  const found = data?.map(({ id, title }) => [Number(id) > 0, title]) ?? [];
  expect(found).toContainEqual([true, '岚城口腔医院']);
  expect(found).toContainEqual([false, '口腔医生']);
});
