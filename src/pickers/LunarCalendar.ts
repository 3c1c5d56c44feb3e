import { dayNumber } from './dayNumber.ts';
import table from './tables/lunar.json';

const INVALID = '非法日期';

/** There is no year 0: the year before 1 is the first one before the common era. */
const yearOrEra = (year: number | undefined) => (year === 0 ? -1 : year);

const isWithin = (value: number, last: number) => value >= 1 && value <= last;

export class SolarDate {
  readonly year: number | undefined;

  constructor(
    year?: number,
    readonly month?: number,
    readonly day?: number,
  ) {
    this.year = yearOrEra(year);
  }

  toText() {
    const { year, month, day } = this;
    let text = '';
    if (year !== undefined) text += year < 0 ? `公元前${-year}年` : `公元${year}年`;
    if (month !== undefined) {
      if (!isWithin(month, 12)) return INVALID;
      text += `${month}月`;
      if (day !== undefined) {
        if (!isWithin(day, 31)) return INVALID;
        text += `${day}日`;
      }
    }
    return text || INVALID;
  }

  toString() {
    return this.toText();
  }
}

export class LunarDate {
  static readonly dayNames = [
    ...['初一', '初二', '初三', '初四', '初五', '初六', '初七', '初八', '初九', '初十'],
    ...['十一', '十二', '十三', '十四', '十五', '十六', '十七', '十八', '十九', '二十'],
    ...['廿一', '廿二', '廿三', '廿四', '廿五', '廿六', '廿七', '廿八', '廿九', '三十'],
  ] as const;
  static readonly monthNames = [...'正二三四五六七八九十冬腊'] as const;
  static readonly heavenlyStems = [...'甲乙丙丁戊己庚辛壬癸'] as const;
  static readonly earthlyBranches = [...'子丑寅卯辰巳午未申酉戌亥'] as const;

  /** The Gregorian year in which the lunar year begins. */
  readonly year: number | undefined;

  constructor(
    year?: number,
    readonly month?: number,
    readonly day?: number,
    /** The month is the extra one that follows the ordinary month of the same number. */
    readonly isLeap = false,
  ) {
    this.year = yearOrEra(year);
  }

  toText() {
    const { year, month, day, isLeap } = this;
    let text = '';
    if (year !== undefined) {
      const cycle = (year < 0 ? year + 1 : year) - 4;
      const stem = LunarDate.heavenlyStems.at(cycle % 10);
      const branch = LunarDate.earthlyBranches.at(cycle % 12);
      text += `${stem}${branch}年(${year < 0 ? `公元前${-year}` : year})`;
    }
    if (month !== undefined) {
      if (!isWithin(month, 12)) return INVALID;
      text += `${isLeap ? '闰' : ''}${LunarDate.monthNames[month - 1]}月`;
      if (day !== undefined) {
        if (!isWithin(day, 30)) return INVALID;
        text += LunarDate.dayNames[day - 1];
      }
    }
    return text || INVALID;
  }

  toString() {
    return this.toText();
  }
}

const pack = (year: number, month: number, day: number) => (year << 9) | (month << 5) | day;

/** Entry 0 of both tables is the year before the first one. */
const monthInfoTable: readonly number[] = table.months;
const newYearTable: readonly number[] = table.newYears;
const BASE_YEAR = 1887;

function solarToLunar({ year = 0, month = 1, day = 1 }: SolarDate) {
  let index = year - BASE_YEAR;
  if (pack(year, month, day) < (newYearTable[index] ?? 0)) index--;
  const newYear = newYearTable[index];
  const info = monthInfoTable[index];
  if (index < 1 || newYear === undefined || info === undefined) {
    throw new RangeError(`The lunar calendar covers 1888-02-12 to 2111-12-31, not ${year}-${month}-${day}`);
  }

  const firstDay = dayNumber(newYear >> 9, (newYear >> 5) & 15, newYear & 31);
  let lunarDay = dayNumber(year, month, day) - firstDay + 1;
  let place = 1;
  for (let bit = 12; bit >= 0; bit--) {
    const length = (info >> bit) & 1 ? 30 : 29;
    if (lunarDay <= length) break;
    lunarDay -= length;
    place++;
  }

  const leap = info >> 13;
  const isAfterLeap = leap > 0 && place > leap;
  return new LunarDate(index + BASE_YEAR, isAfterLeap ? place - 1 : place, lunarDay, isAfterLeap && place === leap + 1);
}

export const LunarCalendar = {
  /** For each year the lengths of its months (bits 12 to 0, set for 30 days) and which one the leap month follows. */
  monthInfoTable,
  /** For each year the Gregorian date of its first day: year << 9 | month << 5 | day. */
  newYearTable,
  dayNumber,
  solarToLunar,
};
