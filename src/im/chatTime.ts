const DAY = 86_400_000;
const WEEKDAYS = '日一二三四五六';

/** A time as the messaging service writes it, in milliseconds; 0 for a text that is none. */
export const timeTextToMillis = (text: string): number => Date.parse(text.replace(' ', 'T')) || 0;

interface Options {
  /** "周一" in place of "星期一". */
  shortWeekday?: boolean;
  /** Also on days that are further back than yesterday. */
  withTime?: boolean;
}

/** When something was said, as short as the day allows. */
export function formatChatTime(milliseconds: number, { shortWeekday = false, withTime = false }: Options = {}): string {
  const time = new Date(milliseconds);
  const now = new Date();
  const clock = [time.getHours(), time.getMinutes()].map((part) => `${part}`.padStart(2, '0')).join(':');
  const daysAgo = dayNumber(now) - dayNumber(time);
  if (daysAgo < 1) return clock;
  if (daysAgo === 1) return `昨天 ${clock}`;
  const date = `${time.getMonth() + 1}月${time.getDate()}日`;
  const year = time.getFullYear() === now.getFullYear() ? '' : `${time.getFullYear()}年`;
  const day = daysAgo < 7 ? `${shortWeekday ? '周' : '星期'}${WEEKDAYS[time.getDay()]}` : year + date;
  return withTime ? `${day} ${clock}` : day;
}

/** Counts calendar days, whatever the clocks do in between. */
const dayNumber = (date: Date): number => Date.UTC(date.getFullYear(), date.getMonth(), date.getDate()) / DAY;
