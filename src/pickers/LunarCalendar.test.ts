/*
 * Checks the conversion from solar to lunar dates and the texts of both date classes. The dates
 * sit at the edges: new year, the eve before it, a leap month and its neighbours, and both ends of
 * the table.
 */
import { expect, it } from 'vitest';
import { LunarCalendar, LunarDate, SolarDate } from './LunarCalendar.ts';

it.each([
  ['2024-02-10', '甲辰年(2024)正月初一'],
  ['2024-02-09', '癸卯年(2023)腊月三十'],
  ['2023-03-21', '癸卯年(2023)二月三十'],
  ['2023-03-22', '癸卯年(2023)闰二月初一'],
  ['2023-04-20', '癸卯年(2023)三月初一'],
  ['2020-05-23', '庚子年(2020)闰四月初一'],
  ['2000-01-01', '己卯年(1999)冬月廿五'],
  ['1888-02-12', '戊子年(1888)正月初一'],
  ['2111-12-31', '辛未年(2111)腊月初一'],
])('reads %s as %s', (date, text) => {
  const [year, month, day] = date.split('-').map(Number);
  expect(LunarCalendar.solarToLunar(new SolarDate(year, month, day)).toText()).toBe(text);
});

// The first day precedes the new year of 1888, which moves the index back to 0; the second has no
// entry at all.
it.each([
  [1888, 2, 11],
  [2112, 1, 1],
])('refuses %i-%i-%i, which no table covers', (year, month, day) => {
  expect(() => LunarCalendar.solarToLunar(new SolarDate(year, month, day))).toThrow(RangeError);
});

it.each([
  [new LunarDate(-1), '庚申年(公元前1)'],
  [new LunarDate(0), '庚申年(公元前1)'],
  [new LunarDate(2024, 1, 31), '非法日期'],
  [new LunarDate(), '非法日期'],
  [new SolarDate(2024, 2, 10), '公元2024年2月10日'],
  [new SolarDate(0, 3), '公元前1年3月'],
  [new SolarDate(2024, 13), '非法日期'],
  [new SolarDate(2024, 1, 32), '非法日期'],
  [new SolarDate(), '非法日期'],
])('writes %j as %s', (date, text) => {
  // The template literal goes through `toString`, so this covers it along with `toText`.
  expect(`${date}`).toBe(text);
});
