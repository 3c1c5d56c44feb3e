const IDEOGRAPHS = /^[\u4e00-\u9fa5/]*$/;

/**
 * Cuts a catalogue label into the part before the searched text, that text, and the part after it; nothing when it
 * isn't a hit. Letters and digits in a label must be part of the search, so "科" finds "内科" but not "重症科/ICU医生".
 */
export function matchLabel(label: string, query: string): [before: string, match: string, after: string] | undefined {
  const start = query ? label.indexOf(query) : -1;
  if (start < 0) return;
  const before = label.slice(0, start);
  const after = label.slice(start + query.length);
  return IDEOGRAPHS.test(before + after) ? [before, query, after] : undefined;
}
