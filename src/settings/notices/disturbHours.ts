import type { OptionTree } from '../../pickers/optionPickers.ts';

export const hourText = (hour: number): string => `${String(hour % 24).padStart(2, '0')}:00`;

const hoursFrom = (first: number, count: number) => Array.from({ length: count }, (_, i) => hourText(first + i));

/** For each begin of a quiet time the ends that it can have: one to twelve hours later. */
export const disturbHourTable: OptionTree = new Map(
  hoursFrom(0, 24).map((begin, hour) => [begin, hoursFrom(hour + 1, 12)]),
);

export const formatDisturbPeriod = (begin?: number | null, end?: number | null): string =>
  begin == null || end == null ? '请选择' : `${begin}:00 - ${end}:00`;
