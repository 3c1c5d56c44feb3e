/*
 * Drives the page stack with the app's own route table and checks which pages stand, which result
 * reaches which opener, and when a closed page is really gone. Pages without a location have plain
 * strings for views, since nothing is drawn. The stack lives in its module and outlasts a test, so
 * the setup before each one brings it back to a single settled page. Movements end by timers,
 * which the tests advance by hand.
 */
import type { VNode } from 'preact';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type LocationPageProps, views } from '../app/locationPages.tsx';
import { appRouter } from '../app/routes.tsx';
import { LoginUserState, loginUserProvider } from '../net/index.ts';
import { AppStorage } from '../platform/AppStorage.ts';
import { LoginResult } from '../records/account.ts';
import {
  canPopPage,
  type Entry,
  goToLocation,
  goToNamedRoute,
  navigator,
  popPage,
  pushLocation,
  pushNamedRoute,
  pushPage,
} from './index.ts';

// Until a router is set the stack refuses every location, so this comes before the first
// navigation.
navigator.useRouter(appRouter);
const signIn = (user: LoginResult | null) => loginUserProvider.holder.setState(new LoginUserState({ user }));

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, 'log').mockImplementation(() => {});
  signIn(new LoginResult({ id: 7 }));
  // A stack that already stands at /doctor would keep that entry, with the guards and listeners of
  // the test before. The way over /about forces a new one.
  goToLocation('/about');
  goToLocation('/doctor');
  // Lets the opening timers run out and drops what was replaced, so that one settled entry is
  // left.
  vi.runAllTimers();
});
afterEach(() => {
  vi.restoreAllMocks();
  vi.useRealTimers();
});

/**
 * A closed entry stays in the list until its movement ends, so those that are leaving are left
 * out. Where there is no location, the string given as the view serves as the name.
 */
const names = () => navigator.entries.filter(({ leaving }) => !leaving).map(({ location, view }) => location ?? view);
const top = () => navigator.top as Entry;

test('each opener gets the result of its own page, however and in whatever order they close', async () => {
  const list = pushPage<string>('list');
  const listEntry = top();
  const editor = pushPage('editor');
  const { entry, result: dialog } = navigator.open<boolean>('dialog', { layer: true });
  expect(names()).toEqual(['/doctor', 'list', 'editor', 'dialog']);
  navigator.close(listEntry, 'saved');
  // The entry is leaving already, so close returns at once and the second result is lost.
  navigator.close(listEntry, 'saved twice');
  expect([await list, names()]).toEqual(['saved', ['/doctor', 'editor', 'dialog']]);
  popPage(true);
  navigator.back();
  expect([await dialog, await editor, names()]).toEqual([true, null, ['/doctor']]);
  // The dialog closed with true above; closing it again through its old entry must not touch
  // /doctor.
  navigator.close(entry, false);

  // With one page left, back answers false and popPage throws, and both leave the page standing.
  expect([canPopPage(), navigator.back()]).toEqual([false, false]);
  expect(() => popPage()).toThrow('There is nothing to pop');
  expect(names()).toEqual(['/doctor']);
  vi.runAllTimers();
  expect(navigator.entries).toHaveLength(1);
});

test('a page that is closed soon after it has opened still moves out of sight', () => {
  for (const layer of [false, true]) {
    const { entry } = navigator.open('page', { layer });
    // Closes just before the opening timer is due: 250 of 300 ms for a layer, 850 of 1000 for a
    // page. At 450 or 1050 that timer has fired, but it finds the entry leaving and does nothing.
    // The entry goes with the timer that close began, at 550 or 1850.
    vi.advanceTimersByTime(layer ? 250 : 850);
    navigator.close(entry);
    vi.advanceTimersByTime(200);
    expect(navigator.entries).toContain(entry);
    vi.runAllTimers();
    expect(navigator.entries).not.toContain(entry);
  }
});

test('the last page that closes brings its result, and gives way to the start', async () => {
  goToLocation('/about');
  const picker = pushLocation('/guest/hope');
  const [about, hope] = navigator.entries.slice(-2);
  navigator.close(about!);
  // No other page stands now, so close settles the result first and then goes to the start. The
  // null that replacing the stack resolves with comes too late to count.
  navigator.close(hope!, '普通内科');
  expect([await picker, names()]).toEqual(['普通内科', ['/']]);
});

test("a recruiter's way back leads to their own home, and never to the candidate's pages", () => {
  vi.spyOn(AppStorage, 'getInt').mockReturnValue(2);
  goToLocation('/my/user_type');
  expect(names()).toEqual(['/company', '/my/user_type']);
  goToLocation('/my');
  expect(names()).toEqual(['/company']);
});

test('a guard keeps its page open, and the next one back closes it', () => {
  void pushPage('form');
  let mayClose = false;
  top().backGuards.push(() => mayClose);
  // True here means that the press was dealt with, although the form stays open.
  expect([navigator.back(), names()]).toEqual([true, ['/doctor', 'form']]);
  mayClose = true;
  expect([navigator.back(), names()]).toEqual([true, ['/doctor']]);
});

test('a page hears that it is in sight again, but not when only a dialog over it has closed', () => {
  const shownAgain = vi.fn();
  top().onShownAgain.add(shownAgain);
  navigator.open('dialog', { layer: true });
  popPage();
  expect(shownAgain).toHaveBeenCalledTimes(0);
  void pushPage('page');
  navigator.open('dialog', { layer: true });
  popPage();
  popPage();
  // Closing the dialog leaves the same page in front; closing the page under it brings /doctor
  // back, which makes one call.
  expect(shownAgain).toHaveBeenCalledTimes(1);
  void pushPage('page');
  void pushPage('another');
  // Both pages are taken off in one step, so /doctor hears of it once, not twice.
  goToLocation('/doctor');
  expect(shownAgain).toHaveBeenCalledTimes(2);
});

test('going to a location replaces the stack, except for pages that it asks for again', async () => {
  const [home] = navigator.entries;
  const open = pushPage('page');
  goToLocation('/doctor');
  // The id is compared too, so an entry made anew for /doctor would not pass.
  expect([await open, names(), top()]).toEqual([null, ['/doctor'], home]);
  goToLocation('/my/resume/education', 3);
  expect(names()).toEqual(['/doctor', '/my', '/my/resume/education']);
  const [mine, education] = navigator.entries.slice(-2);
  goToLocation('/my/resume/education', 4);
  expect(navigator.entries.includes(mine!)).toBe(true);
  // The location is the same but 4 differs from 3, and a page is kept when both location and extra
  // are equal.
  expect(top()).not.toBe(education);
  goToLocation('/company');
  // What is replaced stays in sight until the new page lies over it.
  expect(navigator.entries.length).toBeGreaterThan(1);
  // Ends the new page's movement without waiting for its timer, which drops the leaving entries
  // below it.
  navigator.rest(top());
  expect(navigator.entries.map(({ location }) => location)).toEqual(['/company']);
});

// Each row starts from /doctor. Where that is still the answer, the router refused the location
// and the stack stayed as it was; an unknown location ends at /splash instead. The third and
// fourth rows show that /launch_app covers what follows a slash but not a longer word.
test.each([
  ['/nowhere', ['/splash']],
  ['/launch_app', ['/doctor']],
  ['/launch_app/job?id=1', ['/doctor']],
  ['/launch_apps', ['/splash']],
  ['/register/company/one', ['/register', '/register/company/one']],
  ['/register/company/auth', ['/register/company/auth']],
  ['/register/two', ['/register/two']],
  ['/job/report?job_id=12', ['/job/report?job_id=12']],
])('the location %s leads to %j', (location, expected) => {
  goToLocation(location);
  expect(names()).toEqual(expected);
});

test('names lead where their locations do, and an unknown one is a mistake', async () => {
  goToNamedRoute('company/one', { ignored: true });
  expect(names()).toEqual(['/register', '/register/company/one']);
  const result = pushNamedRoute<string>('company/name');
  popPage('协和医院');
  expect(await result).toBe('协和医院');
  // The error comes out of the call itself, not as a rejected promise, so nothing is awaited.
  expect(() => pushNamedRoute('company/two')).toThrow();
});

test('pages below /my need somebody signed in', async () => {
  // A user without an id still counts as signed in, unlike one whose id is 0.
  signIn(new LoginResult({ username: 'without an id' }));
  goToLocation('/my');
  expect(names()).toEqual(['/doctor', '/my']);
  for (const nobody of [null, new LoginResult({ id: 0 })]) {
    signIn(nobody);
    goToLocation('/about');
    void pushLocation('/my/resume');
    expect(names()).toEqual(['/about', '/login']);
    goToLocation('/my/resume/education');
    expect(names()).toEqual(['/login']);
  }
  // A refused push opens nothing and resolves with null at once, so its opener isn't left waiting.
  expect(await pushLocation('/launch_app')).toBeNull();
});

// What is passed along wins over the query: 7 replaces job_id=12. A query number that can't be
// read becomes 0, and the text 'true' doesn't count as a true flag.
test.each([
  ['/job/report?job_id=12', undefined, { jobId: 12 }],
  ['/job/report?job_id=12', 7, { jobId: 7 }],
  ['/job/report?job_id=x', undefined, { jobId: 0 }],
  ['/job/detail?is_ad=1&keyword=%E6%8A%A4%E5%A3%AB', 7, { jobId: 7, isAd: 1, keyword: '护士' }],
  ['/my/benefit', {}, { group: 'RESUME_DIAGNOSIS' }],
  ['/my/vip/benefit?key=a', { key: 'b' }, { benefitKey: 'b' }],
  ['/guest/identity', { fromPrivacyAgree: 'true' }, { fromPrivacyAgree: false }],
])('the page of %s with %j gets %j', (location, extra, props) => {
  void pushLocation(location, extra);
  const { path, from } = (top().view as VNode<LocationPageProps>).props;
  // Builds the page's element without drawing it, and compares just the props that the row names.
  expect(views[path](from)).toMatchObject({ props });
});
