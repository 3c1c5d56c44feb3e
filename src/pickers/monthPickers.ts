import { dateOfMonthText, formatDateByTokens, UNTIL_NOW } from './formatDate.ts';
import { showWheelDatePickerSheet } from './wheelDatePicker.ts';

/** Old enough for the birth of anybody who still works. */
const EARLIEST = new Date(1940, 0, 1);
/** For what may end in many years, as a course of studies. */
export const LATEST_MONTH = new Date(2100, 11, 1);

/** The first day of this month, so many years from now. */
export function monthFromNow(years: number): Date {
  const now = new Date();
  return new Date(now.getFullYear() + years, now.getMonth(), 1);
}

/** As 2021-03: how a resume has its dates. */
export const monthTextOf = (date: Date): string => formatDateByTokens(date, ['yyyy', '-', 'mm']);

/** Lets a month be chosen. */
export const pickMonth = (
  value: string | null | undefined,
  onChange: (month: string) => void,
  maximum: Date = new Date(),
) =>
  showWheelDatePickerSheet('yyyy-MM', dateOfMonthText(value ?? ''), EARLIEST, (date) => onChange(monthTextOf(date)), {
    maximum,
  });

/** The same for the end of something that may still go on: the month, or "至今". */
export const pickEndMonth = (
  value: string | null | undefined,
  onChange: (month: string, isUntilNow: boolean) => void,
) =>
  showWheelDatePickerSheet(
    'yyyy-MM',
    dateOfMonthText(value ?? ''),
    EARLIEST,
    (_, __, text) => onChange(text, text === UNTIL_NOW),
    { maximum: new Date(), mode: 'customDate' },
  );
