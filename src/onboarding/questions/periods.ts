/** Whole years from this month until now. */
export function yearsSince(month: Date, now = new Date()): number {
  const years = now.getFullYear() - month.getFullYear();
  return now.getMonth() < month.getMonth() ? years - 1 : years;
}

/** The pages that ask for a working period have always sent months without a leading zero. */
export const workMonthText = (date: Date): string => `${date.getFullYear()}-${date.getMonth() + 1}`;
