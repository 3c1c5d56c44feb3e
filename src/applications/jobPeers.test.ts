/*
 * Checks how raw JSON about applicants and alternative jobs is read, and how peerShares turns the
 * counts into percentages. The inputs are malformed on purpose, with numbers as text, unknown
 * groups and nulls.
 */
import { expect, test } from 'vitest';
import { JobAlternatives, JobPeers } from '../subjects/jobs/jobInsightRecords.ts';
import { peerShares } from './jobPeers.ts';

test('peers are shown by known groups that somebody stands in, in their order', () => {
  // Salary is text instead of a set of groups in every case, and must simply yield no heading.
  const shown = (sample_size: unknown, education: unknown) =>
    peerShares(JobPeers.fromJson({ sample_size, peers: { salary: 'none', education } }));
  // Of 7 people, 3 are 42.86 percent and 2 are 28.57, rounded to 43 and 29. The doctor group is
  // empty and phd is unknown, so both drop out.
  expect(shown('7', { doctor: 0, master: '2', phd: 5, bachelor: 3 })).toEqual([
    {
      heading: '学历分布',
      shares: [
        { label: '本科', percent: 43 },
        { label: '硕士', percent: 29 },
      ],
    },
  ]);
  // 1 of 8 is 12.5 percent, which rounds up to 13.
  expect(shown(8, { college: 1 })[0]?.shares).toEqual([{ label: '大专', percent: 13 }]);
  // A sample of 0 must give 0 percent and not Infinity.
  expect(shown(0, { college: 1 })[0]?.shares).toEqual([{ label: '大专', percent: 0 }]);
  expect(shown(9, null)).toEqual([]);
});

test('what is not said to be open stays locked', () => {
  // The text 'true' is not accepted as true, the missing `locked` counts as locked, and the null
  // entry is dropped.
  const { locked, available, list } = JobAlternatives.fromJson({ available: 'true', list: [{ job_id: '7' }, null] });
  expect({ locked, available, ids: list.map(({ job_id }) => job_id) }).toEqual({
    locked: true,
    available: false,
    ids: [7],
  });
  // An unreadable number of days falls back to 90.
  expect(JobPeers.fromJson({ locked: false, window_days: 'abc' })).toMatchObject({ locked: false, window_days: 90 });
});
