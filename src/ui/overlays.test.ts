/*
 * Checks three layers that build on each other: overlays with their timers and groups, `perform`
 * with its loading sign and messages, and the answers of a dialog. They share the overlay list,
 * the navigator and the login, so the tests open pages of their own and compare against those.
 * Time is faked throughout and moves only when a test advances it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { HttpFailure, loginUserProvider } from '../net/index.ts';
import { navigator } from '../pages/index.ts';
import { LoginResult } from '../records/account.ts';
import { type DialogAnswers, dialogAnswers } from './dialogAnswers.ts';
import { perform } from './perform.ts';
import { hideLoading, overlays, showCenterToast, showLoading, showLoadingText, showToast } from './toast.tsx';

beforeEach(() => void vi.useFakeTimers());
// Pending timers run out while the clock is still fake, so that overlays waiting for their end do
// not stand in the next test.
afterEach(() => {
  vi.runAllTimers();
  vi.useRealTimers();
});

/**
 * An overlay that is leaving can still be in the list, so it is filtered out here.
 */
const standing = () =>
  overlays
    .read()
    .filter((overlay) => !overlay.leaving)
    .map((overlay) => overlay.group);

test('overlays go when their time is over, by their own handle, or with their group', () => {
  showCenterToast('one');
  showCenterToast('two');
  expect(standing()).toEqual(['text', 'text']);
  // `showToast` takes the place of both centre toasts, which had stood side by side.
  showToast('three');
  expect(standing()).toEqual(['text']);

  showLoading();
  const closeFirst = showLoadingText('first');
  showLoadingText('second');
  vi.advanceTimersByTime(600);
  expect(standing()).toEqual(['text', 'loading', 'loading']);
  // Called twice on purpose: the handle ends its own overlay only, so the second call must leave
  // the other loading sign standing.
  closeFirst();
  closeFirst();
  expect(standing()).toEqual(['text', 'loading']);
  hideLoading();
  expect(standing()).toEqual(['text']);
  vi.advanceTimersByTime(2000);
  expect(overlays.read()).toEqual([]);
});

test('what a person asks for is done once, holds its page meanwhile, and says how it went', async () => {
  const told: string[] = [];
  const words = { running: '保存中...', done: '保存成功', tell: (text: string) => told.push(text) };
  const { entry: page } = navigator.open(null, { transition: 'none' });
  // `perform` calls the work before its first await, so the real resolver is in place by the time
  // `end` is called.
  let end = (_: { id: number }) => {};
  const work = () => new Promise<{ id: number }>((resolve) => (end = resolve));
  const first = perform(work, words);
  expect([page.held, standing()]).toEqual([1, ['loading']]);
  // The page is held by the first call, so this one returns null without starting its work.
  expect(await perform(() => expect.fail('a second tap'), words)).toBeNull();
  vi.advanceTimersByTime(60_000);
  expect(standing()).toEqual(['loading']);
  end({ id: 7 });
  expect([await first, page.held, standing(), told]).toEqual([{ id: 7 }, 0, [], ['保存成功']]);

  const refused = new HttpFailure('badResponse', '含有敏感词', { status: 400, reason: '', headers: {}, data: null });
  // The service's own words win over `otherwise`, a timeout gets the network text, a plain error
  // falls back to `otherwise`, and `failed` overrides them all.
  const cases: [unknown, object, string][] = [
    [refused, { otherwise: '保存失败' }, '含有敏感词'],
    [new HttpFailure('timeout', 'timeout'), { otherwise: '保存失败' }, '网络异常，请稍后重试'],
    [new Error('no answer'), { otherwise: '保存失败' }, '保存失败'],
    [refused, { failed: '注销失败，请稍后重试' }, '注销失败，请稍后重试'],
  ];
  for (const [failure, more, text] of cases) {
    expect(await perform(() => Promise.reject(failure), { ...words, ...more })).toBeNull();
    expect([told.at(-1), page.held]).toEqual([text, 0]);
  }
});

test('who leaves while the work runs takes the sign along, and nothing more happens there', async () => {
  const { entry: below } = navigator.open(null, { transition: 'none' });
  const { entry: page } = navigator.open(null, { transition: 'none' });
  let end = (_: string) => {};
  const result = perform(() => new Promise<string>((resolve) => (end = resolve)), { running: '加载中...' });
  // `perform` took this page as its own at the start. Once it is leaving, the result that still
  // arrives is turned into null.
  navigator.close(page);
  expect([navigator.top, below.held]).toEqual([below, 0]);
  end('a file that nobody waits for');
  expect(await result).toBeNull();
});

test('how it went is no business of whoever has the phone by then', async () => {
  const tell = vi.fn();
  for (const outcome of [Promise.resolve(), Promise.reject(new Error('no answer'))]) {
    const work = perform(() => outcome, { done: '保存成功', tell });
    // The session is remembered when `perform` starts, so this login makes both outcomes, done and
    // failed, go untold.
    loginUserProvider.holder.saveLogin(new LoginResult({ id: 5, jwt_token: 'another' }));
    await work;
  }
  expect(tell).not.toHaveBeenCalled();
});

function openDialog(answers: DialogAnswers) {
  const { entry } = navigator.open(null, { layer: true, transition: 'none' });
  const dialog = { close: () => navigator.close(entry), isTop: () => navigator.top === entry };
  return { ...dialogAnswers(dialog, answers), dialog };
}

test('a dialog closes before its cancel action, and stays open while its confirm action decides', async () => {
  const { entry: page } = navigator.open(null);
  const heard: string[] = [];
  // Notes which page is on top at the very moment the cancel action runs.
  const cancelled = openDialog({ onCancel: () => heard.push(navigator.top === page ? 'closed' : 'open') });
  cancelled.cancel();
  cancelled.cancel();
  expect(heard).toEqual(['closed']);

  let save = () => {};
  // The action stays pending until `save` is called, and only then closes the dialog.
  const onConfirm = vi.fn((close: () => void) => new Promise<void>((done) => (save = done)).then(close));
  const saving = openDialog({ onConfirm });
  const first = saving.confirm();
  // This returns while the first confirm is still pending; if it waited for that one, the test
  // would hang here.
  await saving.confirm();
  // What was confirmed can't be taken back.
  saving.cancel();
  expect(onConfirm).toHaveBeenCalledOnce();
  expect(saving.dialog.isTop()).toBe(true);
  save();
  await first;
  await saving.confirm();
  expect(onConfirm).toHaveBeenCalledOnce();
  expect(navigator.top).toBe(page);

  // Without a confirm action, confirming just closes the dialog.
  await openDialog({}).confirm();
  expect(navigator.top).toBe(page);
});

test('a confirm action that failed can be tried again, and a late close leaves the next dialog alone', async () => {
  const tries = vi.fn().mockRejectedValueOnce(new Error('offline')).mockResolvedValueOnce(undefined);
  const retried = openDialog({ onConfirm: tries });
  await expect(retried.confirm()).rejects.toThrow('offline');
  await retried.confirm();
  expect(tries).toHaveBeenCalledTimes(2);

  retried.cancel();
  const next = openDialog({});
  // This close belongs to the earlier entry, so the dialog opened after it must stay on top.
  retried.dialog.close();
  expect(next.dialog.isTop()).toBe(true);
});
