import { timeOf } from '../records/chinaTime.ts';

/** 0 for a text that is no time. */
export const timeTextToMillis = (text: string): number => timeOf(text) || 0;

const weekdays = [...'日一二三四五六'];
const DAY = 86_400_000;

const twoDigits = (value: number) => String(value).padStart(2, '0');
/** Counts calendar days; clocks that are put forward or back don't matter. */
const dayNumber = (date: Date) => Date.UTC(date.getFullYear(), date.getMonth(), date.getDate()) / DAY;

/** By the phone's own clock. The nearer, the shorter: the clock, yesterday, the weekday, the date. */
export function formatChatTime(milliseconds: number, shortWeekday: boolean, withTime: boolean): string {
  const date = new Date(milliseconds);
  const now = new Date();
  const clock = `${twoDigits(date.getHours())}:${twoDigits(date.getMinutes())}`;
  const days = dayNumber(now) - dayNumber(date);
  if (days < 1) return clock;
  if (days === 1) return `昨天 ${clock}`;
  const year = date.getFullYear() === now.getFullYear() ? '' : `${date.getFullYear()}年`;
  const day =
    days < 7
      ? `${shortWeekday ? '周' : '星期'}${weekdays[date.getDay()]}`
      : `${year}${date.getMonth() + 1}月${date.getDate()}日`;
  return withTime ? `${day} ${clock}` : day;
}
