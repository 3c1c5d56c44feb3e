/*
 * Checks the age labels and the freshness rule for published jobs. Ages are in seconds, as in
 * publish_ts, and sit on both sides of the limits where the wording changes.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { JobListItem } from '../records/jobs.ts';
import { isFreshNewJob, newJobTimeLabel } from './newJobs.ts';

afterEach(() => {
  vi.useRealTimers();
});

const MINUTE = 60;
const DAY = 24 * 60 * MINUTE;

test.each([
  [-30, '刚刚'],
  [59, '刚刚'],
  [60 * MINUTE - 1, '59分钟前'],
  [DAY - 1, '23小时前'],
  [DAY, '昨天'],
  [2 * DAY, '前天'],
  [7 * DAY, '7天前'],
  [8 * DAY, '12-23'],
])('a job published %i s ago: %s', (age, label) => {
  // Local noon on 31 December 2026 (months count from 0), so eight days back gives 12-23.
  vi.useFakeTimers({ now: new Date(2026, 11, 31, 12) });
  expect(newJobTimeLabel(Date.now() / 1000 - age)).toBe(label);
});

test('a job is new when it came after the last visit, within two days', () => {
  const publishedAgo = (age: number) => new JobListItem({ publish_ts: Date.now() / 1000 - age });
  const lastWeek = Date.now() - 7 * DAY * 1000;
  expect(isFreshNewJob(publishedAgo(DAY), lastWeek)).toBe(true);
  // Newer than the last visit, yet past the two-day limit.
  expect(isFreshNewJob(publishedAgo(3 * DAY), lastWeek)).toBe(false);
  expect(isFreshNewJob(publishedAgo(DAY), Date.now())).toBe(false);
  expect(isFreshNewJob(publishedAgo(DAY), null)).toBe(false);
});
