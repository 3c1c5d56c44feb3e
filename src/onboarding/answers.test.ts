/*
 * Checks the onboarding rules that work without a page: when the basic answers are complete, what
 * the position search finds, how tags become text, and how years of work are counted.
 */
import { expect, test } from 'vitest';
import { composeAdvantageText, insertComposed, previewText, toggleTag } from './advantage.ts';
import { BasicInfo } from './answers.ts';
import { findPositions } from './positionSearch.ts';
import { yearsSince } from './questions/periods.ts';

/**
 * Passes every check, so each row below fails or passes through its own change alone. Identity 1,
 * for example, asks for graduation_time, which is empty here.
 */
const complete = new BasicInfo({
  ...{ real_name: '陈晓雯', sex: 2, birth: '1998-04', identity_type: 2, work_time: '2020-07' },
  email: 'chen@mail.example',
});

test.each([
  ['everything', {}, true],
  ['one Chinese character', { real_name: '陈' }, false],
  ['three letters', { real_name: 'Ann' }, false],
  ['four letters', { real_name: 'Anna' }, true],
  ['a student without a month of graduation', { identity_type: 1 }, false],
  ['an address without a dot', { email: 'chen@mail' }, false],
])('the first step with %s', (_, changes, expected) => {
  expect(complete.with(changes).isComplete).toBe(expected);
});

test('a search finds job titles anywhere in the catalogue, with their place in it', () => {
  const hits = findPositions('护士长');
  expect(hits.length).toBeGreaterThan(3);
  expect(hits.every(({ textPieces, id, parent }) => textPieces[1] === '护士长' && id && parent)).toBe(true);
  expect(hits[0]?.path).toBe('护理 - 护理');
  // A lone bracket is no valid regular expression, yet it must give an empty result and not throw.
  expect(findPositions('(')).toEqual([]);
});

test('tags make a text that never takes the place of what somebody wrote', () => {
  expect(composeAdvantageText([], [])).toBe('我的优势：');
  const composed = composeAdvantageText(['专业基础扎实', '丰富的临床经验'], ['耐心仔细']);
  expect(composed).toBe('我的优势：专业基础扎实、丰富的临床经验\n\n我的性格：耐心仔细。');
  expect(previewText(['专业基础扎实'], ['耐心仔细'])).toBe('我的优势：专业基础扎实。\n我的性格：耐心仔细。');
  // The heading is the same as ours, but 会说方言 is no tag, so the composed text is added after it.
  const withOwn = insertComposed('我的优势：会说方言。', composed);
  expect(withOwn).toBe(`我的优势：会说方言。\n\n${composed}`);
  const again = composeAdvantageText(['专业知识丰富'], []);
  // Only the composed middle is exchanged; the lines before and after it stay.
  expect(insertComposed(`${withOwn}\n能上夜班`, again)).toBe(`我的优势：会说方言。\n\n${again}\n能上夜班`);

  const six = ['1', '2', '3', '4', '5', '6'];
  expect(toggleTag(six, '7')).toBeNull();
  expect(toggleTag(six, '3')).toEqual(['1', '2', '4', '5', '6']);
});

test.each([
  ['2020-03', 6],
  ['2020-08', 5],
  ['2025-06', 0],
])('work since %s counts in whole years', (month, years) => {
  // Today is fixed at 9 May 2026, as months count from 0: August 2020 is five years and nine
  // months back and gives 5.
  expect(yearsSince(new Date(`${month}-01T00:00`), new Date(2026, 4, 9))).toBe(years);
});
