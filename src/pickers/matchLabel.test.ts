/*
 * Checks that `matchLabel` splits at the first hit, takes the query literally rather than as a
 * pattern, and refuses an empty one.
 */
import { expect, it } from 'vitest';
import { matchLabel } from './matchLabel.ts';

it.each([
  ['心血管内科', '内科', ['心血管', '内科', '']],
  ['科主任/副主任', '主任', ['科', '主任', '/副主任']],
  ['重症科/ICU医生', '医生', undefined],
  ['重症科/ICU医生', 'ICU', ['重症科/', 'ICU', '医生']],
  ['内科', '(', undefined],
  ['内科', '.*', undefined],
  ['内科', '', undefined],
])('finds in %s by %s: %j', (label, query, parts) => {
  expect(matchLabel(label, query)).toEqual(parts);
});
