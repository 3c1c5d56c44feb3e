/*
 * Checks the date wheels and their texts with fixed dates, so that no result depends on the day of
 * the run. The wheel cases open a set, turn some wheels by row number and read back rows, ranges
 * or the date. A turn leaves the wheels it starts from as they were, so several turns can begin at
 * the same set.
 */
import { describe, expect, it } from 'vitest';
import { dateOf, isUntilNow, offsetsOf, openDateWheels, rangeOf, rowOf, turnWheel, valueAt } from './dateWheels.ts';
import { toMomentText } from './formatDate.ts';
import {
  formatDayColumnItem,
  formatOpenYearItem,
  formatWheelItem,
  modeForFormat,
  splitDateFormat,
} from './wheelTexts.ts';

/**
 * `Date` counts months from 0, so this is 20 May; the wheels' own values count them from 1.
 */
const now = new Date(2026, 4, 20, 10, 30);
const start = new Date(1970, 0, 1);

describe('year and month up to a maximum', () => {
  const open = (initial: Date, maximum = now) => openDateWheels({ mode: 'date', minimum: start, maximum, initial });

  it('narrows the months of the last year and takes the chosen one along', () => {
    const wheels = open(new Date(2025, 10, 3));
    expect([rowOf(wheels, 'y'), rowOf(wheels, 'M'), rangeOf(wheels, 'M')]).toEqual([1, 10, { first: 1, last: 12 }]);
    // Row 0 is 2026, the year of the maximum, so the months end at 5 and November moves to May.
    const thisYear = turnWheel(wheels, 'y', 0);
    expect([thisYear.values.y, thisYear.values.M, rangeOf(thisYear, 'M').last]).toEqual([2026, 5, 5]);
    // A turn to the value already shown gives back the same object, hence `toBe`.
    expect(turnWheel(thisYear, 'y', 0)).toBe(thisYear);
  });

  it('starts inside the range', () => {
    expect(toMomentText(dateOf(open(new Date(2030, 1, 1))))).toBe('2026-02-01 00:00:00.000');
    expect(toMomentText(dateOf(open(new Date(1960, 6, 9))))).toBe('1970-07-09 00:00:00.000');
  });

  it.each([
    [2024, 29],
    [2023, 28],
    [2000, 29],
  ])('ends February %i with day %i', (year, day) => {
    // Row 1 is February, so day 31 is cut to the month's last: 29 in 2024, which stands 28 above
    // the first.
    const february = turnWheel(open(new Date(year, 2, 31)), 'M', 1);
    expect([february.values.d, offsetsOf(february)]).toEqual([day, [year - 1970, 1, day - 1]]);
  });
});

describe('a period that may still last', () => {
  const open = (initial: Date) => openDateWheels({ mode: 'customDate', minimum: start, maximum: start, initial, now });

  it('has "至今" above this year, and all months in this year', () => {
    const wheels = open(new Date(2026, 11, 31));
    expect(rangeOf(wheels, 'M')).toEqual({ first: 1, last: 12 });
    // "至今" takes the value 2027 on row 0, so row 57 is 2027 - 57 = 1970.
    const rows = [0, 1, 57].map((row) => formatOpenYearItem(valueAt(wheels, 'y', row), 'yyyy', 2026));
    expect(rows).toEqual(['至今', '2026', '1970']);
    expect([isUntilNow(wheels), isUntilNow(turnWheel(wheels, 'y', 0))]).toEqual([false, true]);
  });

  it('keeps a stored year that lies before the first row', () => {
    const wheels = open(new Date(1965, 3, 1));
    // Opening doesn't settle the year here, so the value stays 1965; only the row is cut to that
    // of 1970.
    expect([wheels.values.y, rowOf(wheels, 'y')]).toEqual([1965, 57]);
  });

  it('can end with the current month instead', () => {
    const initial = new Date(2025, 10, 1);
    const wheels = openDateWheels({ mode: 'date', minimum: start, maximum: now, initial, untilNow: true, now });
    expect([rangeOf(turnWheel(wheels, 'y', 1), 'M').last, isUntilNow(turnWheel(wheels, 'y', 0))]).toEqual([5, true]);
  });
});

describe('times', () => {
  const minimum = new Date(2026, 4, 20, 9, 30);
  const maximum = new Date(2026, 4, 22, 18);

  it('keeps a time of day inside its limits', () => {
    const wheels = openDateWheels({ mode: 'time', minimum, maximum, initial: new Date(2026, 4, 20, 8) });
    // These wheels hold no day, so it comes from `now`.
    expect(toMomentText(dateOf(wheels, now))).toBe('2026-05-20 09:30:00.000');
    // While the hour is 9 the minutes start at 30, so row 15 is 45; hour row 9 is 18, where the
    // last minute is 0.
    const evening = turnWheel(turnWheel(wheels, 'm', 15), 'H', 9);
    expect(toMomentText(dateOf(evening, now))).toBe('2026-05-20 18:00:00.000');
  });

  it('narrows the hours on the first and last day only', () => {
    const wheels = openDateWheels({ mode: 'datetime', minimum, maximum, initial: new Date(2026, 4, 19, 15) });
    // A start before the minimum is replaced as a whole; moving only the day would have left
    // 15:00.
    expect(toMomentText(dateOf(wheels))).toBe('2026-05-20 09:30:00.000');
    const ranges = [0, 1, 2].map((row) => rangeOf(turnWheel(wheels, 'D', row), 'H'));
    expect(ranges).toEqual([
      { first: 9, last: 23 },
      { first: 0, last: 23 },
      { first: 0, last: 18 },
    ]);
  });
});

describe('texts', () => {
  it.each([
    ['yyyy-MM', undefined, ['yyyy', 'MM']],
    ['yyyy/MM/dd HH:mm', 'datetime', ['yyyy/MM/dd', 'HH', 'mm']],
    ['HH:mm', 'datetime', ['yyyy-MM-dd', 'HH', 'mm']],
    ['', undefined, []],
  ] as const)('splits %s (%s) into %j', (format, mode, tokens) => {
    // With `datetime` the whole day is one token, and a format without a day gets one in front.
    expect(splitDateFormat(format, mode)).toEqual(tokens);
  });

  it.each([
    ['time', 'yyyy-MM', 'date'],
    ['time', 'yyyy-MM HH', 'datetime'],
    ['datetime', 'yyyy-MM', 'datetime'],
    ['date', 'HH:mm', 'time'],
    ['customDate', 'HH:mm', 'customDate'],
  ] as const)('opens %s with %s as %s', (mode, format, opened) => {
    expect(modeForFormat(mode, format)).toBe(opened);
  });

  it.each([
    [2024, 'yyyy年', '2024年'],
    [2024, 'yy', '24'],
    [3, 'MM', '03'],
    [3, 'M月', '3月'],
    [3, 'MMMM', '03'],
    [3, 'MMM', 'Mar.'],
    [7, 'EEEE', '星期日'],
    [7, '?', '7'],
  ])('writes %i with %s as %s', (value, token, text) => {
    // Weekdays count from Monday as 1, and an unknown token leaves the plain number.
    expect(formatWheelItem(value, token)).toBe(text);
  });

  it('writes a whole day', () => {
    expect(formatDayColumnItem(now, 'yyyy年M月dd日 E')).toBe('2026年5月20日 周三');
    expect(formatDayColumnItem(now, '?')).toBe('2026-05-20 10:30:00.000');
  });
});
