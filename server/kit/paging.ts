import type { Fields } from '../http/endpoints.ts';

const PAGE_SIZE = 20;

export function pageOf<T>(found: readonly T[], { page, page_size }: Fields) {
  const number = Math.max(1, Number(page) || 1);
  const size = Math.min(100, Number(page_size) || PAGE_SIZE);
  return { page: number, total: found.length, page_size: size, list: found.slice((number - 1) * size, number * size) };
}

/** Entries under their days, in the order in which they come. */
export function byDay<T extends { day: string }>(entries: readonly T[], query: Fields) {
  const days = [...new Set(entries.map(({ day }) => day))];
  return pageOf(
    days.map((date) => ({ date, list: entries.filter(({ day }) => day === date) })),
    query,
  );
}
