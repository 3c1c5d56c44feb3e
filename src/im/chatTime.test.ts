/*
 * Checks how chat times are worded at each distance from today, and how texts of the service
 * become milliseconds.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { formatChatTime, timeTextToMillis } from './chatTime.ts';

beforeAll(() => {
  // Months count from 0, so this is 13 March 2025, 10:00 local time. 7 March is 6 days back and
  // still gets its weekday; 6 March is 7 days back and gets its date.
  vi.useFakeTimers({ now: new Date(2025, 2, 13, 10) });
});
afterAll(() => {
  vi.useRealTimers();
});

test.each([
  ['2025-03-13 09:05:00', '09:05', '09:05'],
  ['2025-03-14 08:00:00', '08:00', '08:00'],
  ['2025-03-12 23:59:59', '昨天 23:59', '昨天 23:59'],
  ['2025-03-10 08:00:00', '周一 08:00', '星期一'],
  ['2025-03-07 00:00:00', '周五 00:00', '星期五'],
  ['2025-03-06 23:59:00', '3月6日 23:59', '3月6日'],
  ['2024-12-31 22:10:00', '2024年12月31日 22:10', '2024年12月31日'],
])('%s is shown as %s in a chat and as %s in the list', (text, inChat, inList) => {
  // Shown by the phone's own clock.
  const time = Date.parse(text.replace(' ', 'T'));
  expect([formatChatTime(time, true, true), formatChatTime(time, false, false)]).toEqual([inChat, inList]);
});

test('texts of the service are clocks in China; what is no time gives 0', () => {
  expect(timeTextToMillis('2025-03-13 09:05:00.123456')).toBe(Date.UTC(2025, 2, 13, 1, 5, 0, 123));
  expect(timeTextToMillis('2025-03-13T01:05:00Z')).toBe(Date.UTC(2025, 2, 13, 1, 5));
  // Midnight in China, 8 hours ahead of UTC, is 16:00 UTC of the day before.
  expect(timeTextToMillis('2025-03-13')).toBe(Date.UTC(2025, 2, 12, 16));
  expect(['', '刚刚', '2025', '2025-13-40 00:00:00', '12'].map(timeTextToMillis)).toEqual([0, 0, 0, 0, 0]);
});
