import { formatDateByTokens } from '../../pickers/formatDate.ts';

// Days travel as 2024-03-05.

type Text = string | null | undefined;

const formatApiDate = (date: Date): string => formatDateByTokens(date, ['yyyy', '-', 'mm', '-', 'dd']);

/** The day so many days later; null when the text is no date. */
export function dayAfter(text: string, days: number): string | null {
  const [, year, month, day] = /^(\d{4})-(\d\d)-(\d\d)(?!\d)/.exec(text) ?? [];
  return year ? formatApiDate(new Date(Number(year), Number(month) - 1, Number(day) + days)) : null;
}

export const dateWithDots = (text: Text): string => (text ?? '').replaceAll('-', '.');

/** 3.5 for the fifth of March. */
export function toDayLabel(text: Text): string {
  const [, month, day] = /^[^-]*-(\d+)-(\d+)/.exec(text ?? '') ?? [];
  return month ? `${Number(month)}.${Number(day)}` : (text ?? '');
}

/** A week without an end lasts until its Sunday. */
export function formatPeriodRange(start: Text, end?: Text): string {
  if (!start) return '';
  return `${dateWithDots(start)} - ${dateWithDots(end || (dayAfter(start, 6) ?? start))}`;
}
