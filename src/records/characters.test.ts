/*
 * Checks that text is counted, cut and limited by whole graphemes, with inputs whose code units
 * outnumber their characters.
 */
import { expect, test } from 'vitest';
import { characterCount, firstCharacters, fitToLimit } from './characters.ts';

/**
 * Three emoji and two joiners: 8 code units that count as one character.
 */
const FAMILY = '👩‍👩‍👧';

test('People count characters, not code units', () => {
  expect(['护士', `护${FAMILY}士`, 'é'.normalize('NFD'), '𠮷野'].map(characterCount)).toEqual([2, 3, 1, 2]);
  expect(firstCharacters(`护${FAMILY}士`, 2)).toBe(`护${FAMILY}`);
  expect(firstCharacters('𠮷野家', 1)).toBe('𠮷');
});

test('At the limit the new characters give way, wherever the caret stands', () => {
  expect(fitToLimit('护士长', 3, 3)).toEqual({ text: '护士长', caret: 3 });
  expect(fitToLimit('护士长级', 4, 3)).toEqual({ text: '护士长', caret: 3 });
  // "岗位" was put before "护士": one of its characters fits.
  expect(fitToLimit('岗位护士', 2, 3)).toEqual({ text: '岗护士', caret: 1 });
  // The caret counts code units, 2 + 8 = 10, while the limit counts characters.
  expect(fitToLimit(`护士${FAMILY}`, 2 + FAMILY.length, 2)).toEqual({ text: '护士', caret: 2 });
});
