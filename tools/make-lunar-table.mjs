/**
 * Writes src/pickers/tables/lunar.json: the months and the first day of each lunar year from 1888 to 2111.
 *
 *   npm install --no-save lunar-typescript@1.8.6
 *   node tools/make-lunar-table.mjs
 *
 * The package is under the MIT licence and needed only here. A browser's own Chinese calendar is no source: it is wrong
 * in about twenty of these years.
 */
import { writeFileSync } from 'node:fs';
import { LunarYear, Solar } from 'lunar-typescript';

const BASE_YEAR = 1887;
const LAST_YEAR = 2111;

/** Years whose new moon falls so close to midnight that the package puts it on the other day than printed calendars. */
const PRINTED_MONTHS = new Map([
  [2089, 0x1a4c],
  [2097, 0x149a],
]);

function monthsOf(year) {
  const months = LunarYear.fromYear(year).getMonthsInYear();
  const leap = months.find((month) => month.isLeap());
  const lengths = months.reduce((bits, month, i) => bits | (month.getDayCount() === 30 ? 1 << (12 - i) : 0), 0);
  return (leap ? -leap.getMonth() << 13 : 0) | lengths;
}

function firstDayOf(year) {
  const day = Solar.fromJulianDay(LunarYear.fromYear(year).getMonthsInYear()[0].getFirstJulianDay());
  return (day.getYear() << 9) | (day.getMonth() << 5) | day.getDay();
}

const months = [BASE_YEAR];
const newYears = [BASE_YEAR];
for (let year = BASE_YEAR + 1; year <= LAST_YEAR; year++) {
  months.push(PRINTED_MONTHS.get(year) ?? monthsOf(year));
  newYears.push(firstDayOf(year));
}
const table = { months, newYears };
writeFileSync(new URL('../src/pickers/tables/lunar.json', import.meta.url), `${JSON.stringify(table)}\n`);
