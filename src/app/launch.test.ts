/*
 * Checks the two host questions asked at start-up: where the launch logo sits and which shop the
 * app came from. Both tests replace the host and move a fake clock, so waits pass at once and the
 * logged times are exact.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { AppChannel } from '../platform/AppChannel.ts';
import { standIn } from '../platform/host.ts';
import { launchPlace, measureLaunchInset } from './launch.ts';

const logs: string[] = [];
beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, 'log').mockImplementation((line) => void logs.push(line));
  // Emptied in place, because the spy keeps writing to this same array.
  logs.length = 0;
});
afterEach(() => {
  vi.useRealTimers();
});

/**
 * Never settles, so each attempt runs to its 120 ms limit plus a 60 ms pause; three make the 540
 * ms expected below.
 */
const silent = () => new Promise(() => {});

// Pixels are divided by a ratio of 3: 0, 0, 72 gives 24 after two pauses, hence 120 ms. A null
// ends the asking after one call.
test.each([
  ['the host tells', [144], 0, 48, 'freeze(ch) inset=48 px=144 attempt=0 in 0ms', 1],
  ['the host tells late', [0, 0, 72], 0, 24, 'freeze(ch) inset=24 px=72 attempt=2 in 120ms', 3],
  ['the host never knows', [0, -1, 0], 48, 48, 'freeze(view) inset=48 -> 48 ready in 180ms', 3],
  ['the host does not answer', [silent, silent, silent], 12, 12, 'freeze(view) inset=12 -> 12 ready in 540ms', 3],
  ['the host has no value', [null], 0, 0, 'freeze(view) inset=0 -> 0 TIMEOUT in 800ms', 1],
  ['the safe area is too high', [null], 90, 60, 'freeze(view) inset=90 -> 60 TIMEOUT in 800ms', 1],
])('the launch logo keeps its place when %s', async (_, answers, padding, inset, log, calls) => {
  // The current call is already counted, so the first one reads index 0.
  const getBottomAvoidPx = vi.fn(() => {
    const answer = answers[getBottomAvoidPx.mock.calls.length - 1];
    return typeof answer === 'function' ? answer() : answer;
  });
  standIn('tvrchan/launch', { getBottomAvoidPx });
  // Not awaited yet: the clock stands still until it is advanced, and 1400 ms outlasts the slowest
  // case.
  const measured = measureLaunchInset(() => padding, 3);
  await vi.advanceTimersByTimeAsync(1400);
  await measured;
  expect([launchPlace.bottomInset, logs, getBottomAvoidPx.mock.calls.length]).toEqual([
    inset,
    [`[launch] ${log}`],
    calls,
  ]);
});

// The name comes after 5000 ms; 500 and 4500 add up to just that.
test('a host that names its shop late does not hold the start up, and is still heard', async () => {
  standIn('tovarune_app/channel', {
    getAppChannelName: () => new Promise((answer) => setTimeout(answer, 5000, 'huawei')),
  });
  const started = AppChannel.loadNameAtStart();
  await vi.advanceTimersByTimeAsync(500);
  expect(await started).toBe('');
  await vi.advanceTimersByTimeAsync(4500);
  expect(AppChannel.cachedName).toBe('huawei');
});
