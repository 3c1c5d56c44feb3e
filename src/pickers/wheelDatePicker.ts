/*
 * Shows a sheet of date wheels laid out by a format text, and answers with the date, the row
 * offsets and a text. The format settles the mode, its tokens become units, and that one list of
 * units serves both drawing and turning, so a column's index means the same in both.
 */
import { dateColumn } from './dateColumns.ts';
import {
  type DateWheels,
  dateOf,
  isUntilNow,
  offsetsOf,
  openDateWheels,
  turnWheel,
  type WheelPickerMode,
  type WheelUnit,
} from './dateWheels.ts';
import { formatDateByTokens, toMomentText, UNTIL_NOW } from './formatDate.ts';
import { showPickerSheet } from './PickerSheet.tsx';
import {
  formatDayColumnItem,
  formatOpenYearItem,
  formatWheelItem,
  modeForFormat,
  splitDateFormat,
} from './wheelTexts.ts';

interface Options {
  maximum?: Date;
  mode?: WheelPickerMode;
}

const LATEST = new Date(2100, 11, 31, 23, 59, 59);

/**
 * The first of these letters decides: "MM月" gives "M", while a weekday token such as "EEEE" gives
 * nothing and gets no wheel.
 */
const unitOf = (token: string) => /[yMdHms]/.exec(token)?.[0] as WheelUnit | undefined;

/** The wheels that a format asks for, each with the text that its rows follow. */
function wheelsOfFormat(format: string, mode: WheelPickerMode): [WheelUnit, string][] {
  const tokens = splitDateFormat(format, mode);
  return tokens.flatMap((token, i) => {
    // With `datetime` the first token is the whole date: "yyyy-MM-dd HH:mm" gives the units D, H
    // and m.
    const unit = mode === 'datetime' && i === 0 ? 'D' : unitOf(token);
    return unit ? [[unit, token] as [WheelUnit, string]] : [];
  });
}

/** "至今", or "2024-05": what a field stores whose period may still last. */
const toMonthText = (wheels: DateWheels) =>
  isUntilNow(wheels) ? UNTIL_NOW : formatDateByTokens(dateOf(wheels), ['yyyy', '-', 'mm']);

function textOf(wheels: DateWheels, mode: WheelPickerMode): string {
  if (mode === 'customDate') return toMonthText(wheels);
  if (mode === 'time') return toMomentText(new Date());
  const date = dateOf(wheels);
  date.setHours(0, 0, 0);
  return toMomentText(date);
}

/** Lets a date be chosen; `customDate` offers "至今" above this year, and answers with it or with the month's text. */
export function showWheelDatePickerSheet(
  format: string,
  initial: Date,
  minimum: Date,
  onConfirm: (date: Date, offsets: number[], text: string) => void,
  { maximum = LATEST, mode: asked = 'date' }: Options = {},
): Promise<boolean> {
  const mode = modeForFormat(asked, format);
  const units = wheelsOfFormat(format, mode);
  const thisYear = new Date().getFullYear();
  const rowText = (unit: WheelUnit, token: string) => (value: number) => {
    // The value counts days from 1 January 1900; `Date` carries surplus days into later months, so
    // 31 becomes 1 February.
    if (unit === 'D') return formatDayColumnItem(new Date(1900, 0, 1 + value), token);
    if (unit === 'y' && mode === 'customDate') return formatOpenYearItem(value, token, thisYear);
    return formatWheelItem(value, token);
  };
  return showPickerSheet(openDateWheels({ mode, minimum, maximum, initial }), {
    label: '选择日期',
    size: { height: 210, rowHeight: 36, textSize: 16 },
    // Once "至今" is chosen, the wheels other than the year give null. It holds their place, so the
    // later indexes still fit `units`.
    columns: (wheels) =>
      units.map(([unit, token]) =>
        unit !== 'y' && isUntilNow(wheels) ? null : dateColumn(wheels, unit, rowText(unit, token)),
      ),
    turn: (wheels, column, row) => turnWheel(wheels, units[column]?.[0] ?? 'y', row),
    onConfirm: (wheels) => {
      const offsets = offsetsOf(wheels);
      onConfirm(dateOf(wheels), mode === 'datetime' ? offsets.slice(1) : offsets, textOf(wheels, mode));
    },
  });
}
