/** The distance of the lines behind a chart: 1, 2 or 5 with zeros, so that about four are enough. */
function niceAxisInterval(highest: number): number {
  const wanted = highest > 0 ? highest / 4 : 1;
  let power = 1;
  while (wanted >= 10 * power) power *= 10;
  return [power, 2 * power, 5 * power].find((step) => step >= wanted) ?? 10 * power;
}

/** From 0 to above the highest value, so that its bar never touches the top. */
export function valueAxis(values: readonly number[]): number[] {
  const highest = Math.max(0, ...values);
  const step = niceAxisInterval(highest);
  const lines = Math.ceil((highest || 4) / step);
  const room = lines * step === highest ? 1 : 0;
  return Array.from({ length: lines + room + 1 }, (_, line) => line * step);
}
