/** The steps of an axis that begins at 0 and shows about four lines: 1, 2 or 5, or ten times as much. */
export function niceAxisInterval(highest: number): number {
  const wanted = highest > 0 ? highest / 4 : 1;
  let power = 1;
  while (wanted >= 10 * power) power *= 10;
  return [1, 2, 5].map((times) => times * power).find((step) => step >= wanted) ?? 10 * power;
}

/** The values at which the axis has a line. The last one is above every bar. */
export function axisLines(values: readonly number[]): number[] {
  const highest = Math.max(0, ...values);
  const step = niceAxisInterval(highest);
  const count = highest > 0 ? Math.floor(highest / step) + 1 : 4;
  return Array.from({ length: count + 1 }, (_, line) => line * step);
}
