import { dayNumberOf } from './dayNumber.ts';
import { LunarCalendar, LunarDate, SolarDate } from './LunarCalendar.ts';
import type { OptionTree } from './optionPickers.ts';

const lunarMonthLabels = [
  ...['一月', '二月', '三月', '四月', '五月', '六月', '七月', '八月', '九月', '十月', '冬月', '腊月'],
];

const CELLS = 35;
/** Today and the 27 days after it. */
const OPEN_DAYS = 28;

export const twoDigits = (value: number) => String(value).padStart(2, '0');

const MINUTES = ['00', '15', '30', '45'];

/** 08:00 to 20:45, in quarters of an hour. */
export const timeSlots: OptionTree = new Map(
  Array.from({ length: 13 }, (_, i) => [twoDigits(8 + i), MINUTES] as const),
);

export const isSameDay = (one: Date, other: Date | null) => other !== null && dayNumberOf(one) === dayNumberOf(other);

/** The first day of a lunar month bears the month's name, a leap month that of the ordinary one. */
function lunarLabelOf(date: Date): string {
  const solar = new SolarDate(date.getFullYear(), date.getMonth() + 1, date.getDate());
  const { month = 1, day = 1 } = LunarCalendar.solarToLunar(solar);
  return (day === 1 ? lunarMonthLabels[month - 1] : LunarDate.dayNames[day - 1]) ?? '';
}

export interface CalendarDay {
  readonly date: Date;
  readonly lunarLabel: string;
  readonly enabled: boolean;
}

/** Five weeks from the Sunday before today; on a Sunday that is a week ago. */
export function interviewDays(now: Date): CalendarDay[] {
  const weekday = now.getDay() || 7;
  return Array.from({ length: CELLS }, (_, cell) => {
    const ahead = cell - weekday;
    const date = new Date(now.getFullYear(), now.getMonth(), now.getDate() + ahead);
    return { date, lunarLabel: lunarLabelOf(date), enabled: ahead >= 0 && ahead < OPEN_DAYS };
  });
}

/** A day at the chosen hour and minute. */
export const atTime = (day: Date, [hour, minute]: readonly string[]) =>
  new Date(day.getFullYear(), day.getMonth(), day.getDate(), Number(hour), Number(minute));
