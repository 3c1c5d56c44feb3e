// The service tells times without a zone: they are what a clock in China shows, wherever the phone is.

const AHEAD = 8 * 3_600_000;
const TIME = /^\d{4}-\d\d-\d\d(?:[T ]\d\d(?::?\d\d(?::?\d\d(?:[.,]\d+)?)?)?\s*(Z|[+-]\d\d(?::?\d\d)?)?)?$/i;

/** The moment that a text of the service means; NaN for one that is no time. */
export function timeOf(text: string | null | undefined): number {
  const [time, zone] = TIME.exec(text ?? '') ?? [];
  if (!time) return Number.NaN;
  const whole = time.length === 10 ? `${time}T00:00` : time.replace(' ', 'T');
  return Date.parse(zone ? whole : `${whole}+08:00`);
}

/** What a clock there shows: "2026-12-31 20:42:10.123". */
export const clockInChina = (at = Date.now()): string =>
  new Date(at + AHEAD).toISOString().slice(0, -1).replace('T', ' ');

/** The date there: "2026-12-31". */
export const today = (at = Date.now()): string => clockInChina(at).slice(0, 10);
