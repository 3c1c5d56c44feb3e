/*
 * Turns a date format into what the wheels need: a mode, the tokens, and the text of each row. The
 * mode has to be settled first, because `splitDateFormat` joins the date tokens into one only for
 * `datetime`. The row texts all go through `fillFormat`, which puts numbers or names in the place
 * of letters and uses the Chinese texts unless others are given.
 */
import type { WheelPickerMode } from './dateWheels.ts';
import { toMomentText, UNTIL_NOW } from './formatDate.ts';

const english = {
  cancel: 'Cancel',
  confirm: 'Done',
  monthNames: [
    ...['January', 'February', 'March', 'April', 'May', 'June'],
    ...['July', 'August', 'September', 'October', 'November', 'December'],
  ],
  shortMonthNames: ['Jan.', 'Feb.', 'Mar.', 'Apr.', 'May', 'Jun', 'Jul.', 'Aug.', 'Sep.', 'Oct.', 'Nov.', 'Dec.'],
  weekdayNames: ['Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday', 'Sunday'],
  shortWeekdayNames: ['Mon', 'Tue', 'Wed', 'Thur', 'Fri', 'Sat', 'Sun'],
};

type WheelPickerTexts = typeof english;

/**
 * What `zh_cn` doesn't replace stays English, so "MMM" gives "Jan." there too.
 */
export const wheelPickerTexts: Record<'en_us' | 'zh_cn', WheelPickerTexts> = {
  en_us: english,
  zh_cn: {
    ...english,
    cancel: '取消',
    confirm: '确定',
    monthNames: ['01', '02', '03', '04', '05', '06', '07', '08', '09', '10', '11', '12'],
    weekdayNames: ['星期一', '星期二', '星期三', '星期四', '星期五', '星期六', '星期日'],
    shortWeekdayNames: ['周一', '周二', '周三', '周四', '周五', '周六', '周日'],
  },
};

const DATE_LETTERS = /[yMdE]/;
const TIME_LETTERS = /[Hms]/;

/** A sheet shows what its format names, whatever mode was asked for. */
export function modeForFormat(mode: WheelPickerMode, format: string): WheelPickerMode {
  if (mode === 'customDate') return mode;
  if (!DATE_LETTERS.test(format)) return 'time';
  // Only `time` gives way to date letters: "yyyy-MM-dd HH:mm" makes it `datetime`, "yyyy-MM-dd"
  // makes it `date`.
  if (mode !== 'time') return mode;
  return TIME_LETTERS.test(format) ? 'datetime' : 'date';
}

/** One text for each wheel. With `datetime` the first one is the whole date, which shares a wheel. */
export function splitDateFormat(format: string, mode?: WheelPickerMode) {
  // A run of separators cuts once; the filter drops the empty texts that a separator at either end
  // leaves.
  const tokens = format.split(/[|,\-./\\_: ]+/).filter(Boolean);
  if (mode !== 'datetime' || !tokens.length) return tokens;

  let dateFormat = '';
  let end = 0;
  for (const token of tokens) {
    // Searching from `end` finds a repeated token at its own place. The slice restores the
    // separators between date tokens, so "yyyy-MM-dd HH:mm" gives "yyyy-MM-dd", "HH" and "mm".
    const start = format.indexOf(token, end);
    if (DATE_LETTERS.test(token)) dateFormat += format.slice(end, start) + token;
    end = start + token.length;
  }
  const times = tokens.filter((token) => !DATE_LETTERS.test(token) && TIME_LETTERS.test(token));
  return [dateFormat || 'yyyy-MM-dd', ...times];
}

type ItemFormatter = (value: number, letters: string, texts: WheelPickerTexts) => string;

const formatYearItem: ItemFormatter = (year, letters) =>
  letters === 'yy' ? String(year % 100).padStart(2, '0') : String(year);

/**
 * Pads to two digits at most: 5 is "5" for "d" and "05" for "dd".
 */
const formatNumberItem: ItemFormatter = (value, letters) => String(value).padStart(Math.min(letters.length, 2), '0');

const formatMonthItem: ItemFormatter = (month, letters, texts) => {
  // One or two letters give a number, three the short name, more the full name. Months count from
  // 1, hence the index less one.
  if (letters.length < 3) return formatNumberItem(month, letters, texts);
  return (letters.length === 3 ? texts.shortMonthNames : texts.monthNames)[month - 1] ?? '';
};

const formatWeekdayItem: ItemFormatter = (weekday, letters, texts) =>
  (letters.length === 4 ? texts.weekdayNames : texts.shortWeekdayNames)[weekday - 1] ?? '';

const FORMATTERS = new Map([
  ['y', formatYearItem],
  ['M', formatMonthItem],
  ['E', formatWeekdayItem],
]);

/**
 * A run of the same letter is one field, and its length picks the style. Letters without a
 * formatter of their own, such as "d" or "H", are written as plain numbers.
 */
const fillFormat = (format: string, valueAt: (letter: string) => number, texts = wheelPickerTexts.zh_cn) =>
  format.replace(/([yMdEHms])\1*/g, (letters, letter: string) =>
    (FORMATTERS.get(letter) ?? formatNumberItem)(valueAt(letter), letters, texts),
  );

/** The row of one wheel: its value in the place of the token's letters, as "2024年" for "yyyy年". */
export function formatWheelItem(value: number, token: string, texts?: WheelPickerTexts) {
  const text = fillFormat(token, () => value, texts);
  // An unchanged token had no letters to fill, so the bare number is shown.
  return text === token ? String(value) : text;
}

/** A year row of a period that may still last: the row above this year reads "至今". */
export const formatOpenYearItem = (year: number, token: string, thisYear: number) =>
  year > thisYear ? UNTIL_NOW : formatWheelItem(year, token);

/** The row of a wheel whose rows are whole days. */
export function formatDayColumnItem(date: Date, format: string, texts?: WheelPickerTexts) {
  // The formatters expect months from 1 and weekdays from Monday as 1 to Sunday as 7, while
  // `getMonth` starts at 0 and `getDay` gives 0 for Sunday.
  const values: Record<string, number> = {
    y: date.getFullYear(),
    M: date.getMonth() + 1,
    d: date.getDate(),
    E: date.getDay() || 7,
  };
  const text = fillFormat(format, (letter) => values[letter] ?? 0, texts);
  return text === format ? toMomentText(date) : text;
}
