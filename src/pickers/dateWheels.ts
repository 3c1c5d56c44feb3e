import { dayNumber, dayNumberOf } from './dayNumber.ts';

export type WheelPickerMode = 'customDate' | 'date' | 'time' | 'datetime';

/** One letter for each kind of wheel, as in a format text; "D" is the wheel of whole days beside a time. */
export type WheelUnit = 'y' | 'M' | 'd' | 'D' | 'H' | 'm' | 's';

type Parts = Readonly<Record<WheelUnit, number>>;

/** The wheels of one picker and where they stand. A turn gives new ones, each within the range that the others leave. */
export interface DateWheels {
  readonly units: readonly WheelUnit[];
  readonly values: Parts;
  readonly minimum: Parts;
  readonly maximum: Parts;
  /** The year wheel has one row more, "至今", above the latest year. */
  readonly untilNow: boolean;
}

const FIRST_DAY = dayNumber(1900, 1, 1);

const UNITS: Record<WheelPickerMode, readonly WheelUnit[]> = {
  customDate: ['y', 'M', 'd'],
  date: ['y', 'M', 'd'],
  time: ['H', 'm', 's'],
  datetime: ['D', 'H', 'm', 's'],
};

const partsOf = (date: Date): Parts => ({
  y: date.getFullYear(),
  M: date.getMonth() + 1,
  d: date.getDate(),
  D: dayNumberOf(date) - FIRST_DAY,
  H: date.getHours(),
  m: date.getMinutes(),
  s: date.getSeconds(),
});

const daysInMonth = (year: number, month: number) => new Date(year, month, 0).getDate();

const clamp = (value: number, { first, last }: { first: number; last: number }) =>
  Math.min(Math.max(value, first), last);

/** The values that a wheel offers, given where the wheels before it stand. */
export function rangeOf({ units, values, minimum, maximum, untilNow }: DateWheels, unit: WheelUnit) {
  const before = units.slice(0, units.indexOf(unit));
  const widest = {
    y: [minimum.y, maximum.y],
    M: [1, 12],
    d: [1, daysInMonth(values.y, values.M)],
    D: [minimum.D, maximum.D],
    H: [0, 23],
    m: [0, 59],
    s: [0, 59],
  } as const;
  const first = before.every((other) => values[other] === minimum[other]) ? minimum[unit] : widest[unit][0];
  const last = before.every((other) => values[other] === maximum[other]) ? maximum[unit] : widest[unit][1];
  return { first, last: unit === 'y' && untilNow ? last + 1 : last };
}

/** Brings each wheel from the given place on into the range that the ones before it leave. */
function settle(wheels: DateWheels, from: number): DateWheels {
  const values = { ...wheels.values };
  for (const unit of wheels.units.slice(from)) values[unit] = clamp(values[unit], rangeOf({ ...wheels, values }, unit));
  return { ...wheels, values };
}

interface WheelSetting {
  mode: WheelPickerMode;
  minimum: Date;
  /** Not read by `customDate`, which ends with this year and "至今". */
  maximum: Date;
  initial: Date;
  untilNow?: boolean;
  now?: Date;
}

export function openDateWheels(setting: WheelSetting) {
  const { mode, minimum, maximum, initial, untilNow = mode === 'customDate', now = new Date() } = setting;
  const latest = mode === 'customDate' ? new Date(now.getFullYear(), 11, 31) : maximum;
  const isOutside = mode === 'datetime' && (initial < minimum || initial > latest);
  const start = isOutside ? (initial < minimum ? minimum : latest) : initial;
  const wheels: DateWheels = {
    units: UNITS[mode],
    values: partsOf(start),
    minimum: partsOf(minimum),
    maximum: partsOf(latest),
    untilNow,
  };
  // A stored year outside the range is kept until its wheel moves.
  return settle(wheels, untilNow ? 1 : 0);
}

/** Years run from the latest down, everything else up. */
export function valueAt(wheels: DateWheels, unit: WheelUnit, row: number) {
  const { first, last } = rangeOf(wheels, unit);
  return unit === 'y' ? last - row : first + row;
}

export function rowOf(wheels: DateWheels, unit: WheelUnit) {
  const range = rangeOf(wheels, unit);
  const value = clamp(wheels.values[unit], range);
  return unit === 'y' ? range.last - value : value - range.first;
}

export function turnWheel(wheels: DateWheels, unit: WheelUnit, row: number) {
  const value = valueAt(wheels, unit, row);
  if (value === wheels.values[unit]) return wheels;
  return settle({ ...wheels, values: { ...wheels.values, [unit]: value } }, wheels.units.indexOf(unit));
}

export const isUntilNow = ({ untilNow, values, maximum }: DateWheels) => untilNow && values.y > maximum.y;

/** How far each wheel stands above its smallest value. */
export const offsetsOf = (wheels: DateWheels) =>
  wheels.units.map((unit) => wheels.values[unit] - rangeOf(wheels, unit).first);

/** The moment that the wheels show; a wheel set without days shows a time of today. */
export function dateOf({ units, values }: DateWheels, now = new Date()) {
  if (units[0] === 'y') return new Date(values.y, values.M - 1, values.d);
  const day = units[0] === 'D' ? new Date(1900, 0, 1 + values.D) : now;
  return new Date(day.getFullYear(), day.getMonth(), day.getDate(), values.H, values.m, values.s);
}
