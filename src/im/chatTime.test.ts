import { afterEach, expect, test, vi } from 'vitest';
import { formatChatTime, timeTextToMillis } from './chatTime.ts';

afterEach(() => vi.useRealTimers());

test.each([
  ['2025-03-13 09:05:00', '09:05', '09:05'],
  ['2025-03-14 08:00:00', '08:00', '08:00'],
  ['2025-03-12 23:59:00', '昨天 23:59', '昨天 23:59'],
  ['2025-03-10 08:00:00', '星期一', '周一 08:00'],
  ['2025-03-06 23:00:00', '3月6日', '3月6日 23:00'],
  ['2024-12-31 22:10:00', '2024年12月31日', '2024年12月31日 22:10'],
])('on Thursday 13 March, %s reads %s', (text, inList, inChat) => {
  vi.useFakeTimers({ now: new Date(2025, 2, 13, 10) });
  const time = timeTextToMillis(text);
  expect(formatChatTime(time)).toBe(inList);
  expect(formatChatTime(time, { shortWeekday: true, withTime: true })).toBe(inChat);
});

test('a text that is no time counts as none', () => {
  expect(['', '刚刚'].map(timeTextToMillis)).toEqual([0, 0]);
});
