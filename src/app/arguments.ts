/** What a navigation brings its page: an object of the caller's, and what the address says. */
export interface Wanted {
  extra: unknown;
  query: Record<string, string | undefined>;
}

// How routes read what a navigation carries: the extra object first, then the address.

export const parsed = (text: string | undefined): number => (text && /^-?\d+$/.test(text) ? Number(text) : 0);

export const integer = (extra: unknown, query?: string): number =>
  Number.isInteger(extra) ? (extra as number) : parsed(query);

export const optionalInteger = (extra: unknown): number | undefined =>
  Number.isInteger(extra) ? (extra as number) : undefined;

export const map = (extra: unknown): Record<string, unknown> =>
  typeof extra === 'object' && extra !== null ? (extra as Record<string, unknown>) : {};

export const at = (extra: unknown, key: string): unknown => map(extra)[key];

export const textAt = (extra: unknown, key: string): string => {
  const value = at(extra, key);
  return typeof value === 'string' ? value : '';
};
