/*
 * Turns one unit of the date wheels into a column that finds the value of a row by counting from
 * row 0.
 */
import { type DateWheels, rangeOf, rowOf, valueAt, type WheelUnit } from './dateWheels.ts';
import type { WheelColumn } from './Wheel.tsx';

const LABELS: Record<WheelUnit, string> = { y: '年', M: '月', d: '日', D: '日期', H: '时', m: '分', s: '秒' };

/** The wheel of one unit, as the view draws it. */
export function dateColumn(wheels: DateWheels, unit: WheelUnit, textOf: (value: number) => string): WheelColumn {
  const { first, last } = rangeOf(wheels, unit);
  const top = valueAt(wheels, unit, 0);
  // -1 for years, which run down, otherwise 1: with 2026 on top, row 2 is 2024.
  const step = valueAt(wheels, unit, 1) - top;
  return {
    label: LABELS[unit],
    count: last - first + 1,
    row: rowOf(wheels, unit),
    textAt: (row) => textOf(top + step * row),
  };
}
