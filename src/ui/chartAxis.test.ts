import { expect, test } from 'vitest';
import { valueAxis } from './chartAxis.ts';

test.each([
  [0, [0, 1, 2, 3, 4]],
  [7, [0, 2, 4, 6, 8]],
  [8, [0, 2, 4, 6, 8, 10]],
  [30, [0, 10, 20, 30, 40]],
  [100, [0, 50, 100, 150]],
])('An axis up to %i has its lines at %j', (highest, lines) => {
  expect(valueAxis([0, highest])).toEqual(lines);
});
