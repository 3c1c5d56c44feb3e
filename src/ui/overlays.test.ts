import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { navigator } from '../pages/index.ts';
import { type DialogAnswers, dialogAnswers } from './dialogAnswers.ts';
import { hideLoading, overlays, showCenterToast, showLoading, showLoadingText, showToast } from './toast.tsx';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  vi.runAllTimers();
  vi.useRealTimers();
});

const standing = () =>
  overlays
    .read()
    .filter((overlay) => !overlay.leaving)
    .map((overlay) => overlay.group);

test('overlays go when their time is over, by their own handle, or with their group', () => {
  showCenterToast('one');
  showCenterToast('two');
  expect(standing()).toEqual(['text', 'text']);
  showToast('three');
  expect(standing()).toEqual(['text']);

  showLoading();
  const closeFirst = showLoadingText('first');
  showLoadingText('second');
  vi.advanceTimersByTime(600);
  expect(standing()).toEqual(['text', 'loading', 'loading']);
  closeFirst();
  closeFirst();
  expect(standing()).toEqual(['text', 'loading']);
  hideLoading();
  expect(standing()).toEqual(['text']);
  vi.advanceTimersByTime(2000);
  expect(overlays.read()).toEqual([]);

  showLoadingText('forgotten');
  vi.advanceTimersByTime(29_999);
  expect(standing()).toEqual(['loading']);
  vi.advanceTimersByTime(1);
  expect(standing()).toEqual([]);
});

function openDialog(answers: DialogAnswers) {
  const { entry } = navigator.open(null, { layer: true, transition: 'none' });
  const dialog = { close: () => navigator.close(entry), isTop: () => navigator.top === entry };
  return { ...dialogAnswers(dialog, answers), dialog };
}

test('a dialog closes before its cancel action, and stays open while its confirm action decides', async () => {
  const { entry: page } = navigator.open(null);
  const heard: string[] = [];
  const cancelled = openDialog({ onCancel: () => heard.push(navigator.top === page ? 'closed' : 'open') });
  cancelled.cancel();
  cancelled.cancel();
  expect(heard).toEqual(['closed']);

  let save = () => {};
  const onConfirm = vi.fn((close: () => void) => new Promise<void>((done) => (save = done)).then(close));
  const saving = openDialog({ onConfirm });
  const first = saving.confirm();
  await saving.confirm();
  expect(onConfirm).toHaveBeenCalledOnce();
  expect(saving.dialog.isTop()).toBe(true);
  save();
  await first;
  await saving.confirm();
  expect(onConfirm).toHaveBeenCalledOnce();
  expect(navigator.top).toBe(page);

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
  retried.dialog.close();
  expect(next.dialog.isTop()).toBe(true);
});
