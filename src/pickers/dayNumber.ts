/** Counts calendar days, so that a day with 23 or 25 hours is still one day. Only differences mean anything. */
export function dayNumber(year: number, month: number, day: number) {
  // Years that begin in March have their leap day at the end, where it moves no other month.
  const m = (month + 9) % 12;
  const y = year - Math.floor(m / 10);
  const leapDays = Math.floor(y / 4) - Math.floor(y / 100) + Math.floor(y / 400);
  return 365 * y + leapDays + Math.floor((306 * m + 5) / 10) + day - 1;
}

export const dayNumberOf = (date: Date) => dayNumber(date.getFullYear(), date.getMonth() + 1, date.getDate());
