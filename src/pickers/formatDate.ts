import { dayNumber, dayNumberOf } from './dayNumber.ts';

const MONTHS = [
  ...['January', 'February', 'March', 'April', 'May', 'June'],
  ...['July', 'August', 'September', 'October', 'November', 'December'],
];
const WEEKDAYS = ['Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday', 'Sunday'];

const pad = (value: number, length = 2) => String(value).padStart(length, '0');
const weekdayOf = (date: Date) => WEEKDAYS[(date.getDay() + 6) % 7] ?? '';
const monthOf = (date: Date) => MONTHS[date.getMonth()] ?? '';
const hourOf = (date: Date) => date.getHours() % 12 || 12;
const weekOf = (date: Date) => Math.floor((dayNumberOf(date) - dayNumber(date.getFullYear(), 1, 1) + 7) / 7);

function offsetOf(date: Date) {
  const minutes = -date.getTimezoneOffset();
  if (minutes === 0) return 'Z';
  const size = Math.abs(minutes);
  return `${minutes < 0 ? '-' : '+'}${pad(Math.floor(size / 60))}${pad(size % 60)}`;
}

function zoneNameOf(date: Date) {
  const parts = new Intl.DateTimeFormat('en', { timeZoneName: 'short' }).formatToParts(date);
  return parts.find(({ type }) => type === 'timeZoneName')?.value ?? '';
}

const TOKENS = new Map<string, (date: Date) => string | number>([
  ['yyyy', (date) => pad(date.getFullYear(), 4)],
  ['yy', (date) => pad(date.getFullYear() % 100)],
  ['mm', (date) => pad(date.getMonth() + 1)],
  ['m', (date) => date.getMonth() + 1],
  ['MM', monthOf],
  ['M', (date) => monthOf(date).slice(0, 3)],
  ['dd', (date) => pad(date.getDate())],
  ['d', (date) => date.getDate()],
  ['w', (date) => Math.floor((date.getDate() + 7) / 7)],
  ['W', weekOf],
  ['WW', (date) => pad(weekOf(date))],
  ['DD', weekdayOf],
  ['D', (date) => weekdayOf(date).slice(0, 3)],
  ['HH', (date) => pad(date.getHours())],
  ['H', (date) => date.getHours()],
  ['hh', (date) => pad(hourOf(date))],
  ['h', hourOf],
  ['am', (date) => (date.getHours() > 11 ? 'PM' : 'AM')],
  ['nn', (date) => pad(date.getMinutes())],
  ['n', (date) => date.getMinutes()],
  ['ss', (date) => pad(date.getSeconds())],
  ['s', (date) => date.getSeconds()],
  ['SSS', (date) => pad(date.getMilliseconds(), 3)],
  ['S', (date) => date.getMilliseconds()],
  // The clock here counts no microseconds.
  ['uuu', () => '000'],
  ['u', () => 0],
  ['z', offsetOf],
  ['Z', zoneNameOf],
]);

/** Joins the texts of the tokens; what is no token stands for itself, and a backslash makes a token plain text. */
export const formatDateByTokens = (date: Date, tokens: readonly string[]) =>
  tokens.map((token) => (token.startsWith('\\') ? token.slice(1) : (TOKENS.get(token)?.(date) ?? token))).join('');

/** The text that stands for a whole moment, as 2024-03-15 00:00:00.000. */
export const toMomentText = (date: Date) =>
  formatDateByTokens(date, ['yyyy', '-', 'mm', '-', 'dd', ' ', 'HH', ':', 'nn', ':', 'ss', '.', 'SSS']);

export const UNTIL_NOW = '至今';

/**
 * The date at which a month field ("2024-03", "至今" or still empty) opens its wheels. "至今" is the row above this
 * year, so it is a date in the next one.
 */
export function dateOfMonthText(text: string, now = new Date()) {
  if (text === UNTIL_NOW) return new Date(now.getFullYear() + 1, 0, 1);
  const [, year, month] = /^(\d{4})-(\d{1,2})/.exec(text) ?? [];
  return year && month ? new Date(Number(year), Number(month) - 1, 1) : now;
}
