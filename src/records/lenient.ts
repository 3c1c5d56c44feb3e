/**
 * Readers for replies that send a number as a text or a flag as 1. They take any decoded JSON value and never fail:
 * what can't be read gives null, an empty text, false or an empty list.
 */

const WHOLE_NUMBER = /^\s*[+-]?\d+\s*$/;
const DECIMAL_NUMBER = /^\s*[+-]?(\d+\.?\d*|\.\d+)(e[+-]?\d+)?\s*$/i;

// Adding 0 turns the -0 that truncating leaves into 0.
const truncated = (value: number) => (Number.isFinite(value) ? Math.trunc(value) + 0 : null);

export function asDoubleOrNull(json: unknown): number | null {
  if (typeof json === 'number') return json;
  return typeof json === 'string' && DECIMAL_NUMBER.test(json) ? Number(json) : null;
}

export function asIntOrNull(json: unknown): number | null {
  const value = asDoubleOrNull(json);
  return value === null ? null : truncated(value);
}

/** Stricter than `asIntOrNull`: a text has to be a whole number. */
export function readJsonInt(json: unknown): number | null {
  return typeof json === 'string' && !WHOLE_NUMBER.test(json) ? null : asIntOrNull(json);
}

export const asIntOr = (json: unknown, otherwise = 0): number => readJsonInt(json) ?? otherwise;

/** JSON doesn't tell 2.0 from 2, so both read as "2". */
export function asStringOrEmpty(json: unknown): string {
  return typeof json === 'string' || typeof json === 'number' || typeof json === 'boolean' ? String(json) : '';
}

export function asBool(json: unknown): boolean {
  if (typeof json === 'string') return json === '1' || json.toLowerCase() === 'true';
  return typeof json === 'number' ? json !== 0 : json === true;
}

export type JsonMap = Readonly<Record<string, unknown>>;

export const asJsonMap = (json: unknown): JsonMap | null =>
  typeof json === 'object' && json !== null && !Array.isArray(json) ? (json as JsonMap) : null;

export const asMapList = (json: unknown): JsonMap[] =>
  Array.isArray(json) ? json.map(asJsonMap).filter((map) => map !== null) : [];

/** Texts, numbers, and objects that carry their text under "text" or "title"; whatever is empty is left out. */
export function asTextList(json: unknown): string[] {
  if (!Array.isArray(json)) return [];
  return json.map(textOfEntry).filter((text) => text !== '');
}

function textOfEntry(entry: unknown): string {
  if (typeof entry === 'boolean') return '';
  const map = asJsonMap(entry);
  return map ? asStringOrEmpty(map.text) || asStringOrEmpty(map.title) : asStringOrEmpty(entry);
}
