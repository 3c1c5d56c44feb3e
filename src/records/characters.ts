/** Characters as people count them: an emoji or a letter with its accent is one, and is never cut in half. */
export const charactersOf = (text: string): string[] => Array.from(segmenter().segment(text), ({ segment }) => segment);

/** Made when it is first needed: that takes a phone a fifth of a second. */
const segmenter = () => (made ??= new Intl.Segmenter('zh', { granularity: 'grapheme' }));
let made: Intl.Segmenter | undefined;

/** Text of the common scripts holds one character for each unit, which spares the slow count. */
const isPlain = (text: string) => !/[^\n\x20-\x7e\u3000-\u3029\u4e00-\u9fff\uff00-\uffef]/.test(text);

export const characterCount = (text: string): number => (isPlain(text) ? text.length : charactersOf(text).length);

export function firstCharacters(text: string, count: number): string {
  if (text.length <= count) return text;
  return isPlain(text) ? text.slice(0, count) : charactersOf(text).slice(0, count).join('');
}

/** A text of more characters than that ends after them, with a sign that it goes on. */
export const shortened = (text: string, most: number, sign = '..'): string =>
  characterCount(text) > most ? firstCharacters(text, most) + sign : text;

/**
 * What a field keeps when typing or pasting took it over its limit: the new characters before the caret give way, and
 * what stood there before stays.
 */
export function fitToLimit(text: string, caret: number, limit: number): { text: string; caret: number } {
  const excess = characterCount(text) - limit;
  if (excess <= 0) return { text, caret };
  const before = charactersOf(text.slice(0, caret));
  const kept = before.slice(0, Math.max(0, before.length - excess)).join('');
  return { text: firstCharacters(kept + text.slice(caret), limit), caret: kept.length };
}
