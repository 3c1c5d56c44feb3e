import { clockInChina, today } from '../../src/records/chinaTime.ts';

export { timeOf } from '../../src/records/chinaTime.ts';

export const MINUTE = 60_000;
export const HOUR = 60 * MINUTE;
export const DAY = 24 * HOUR;

/** Times are told without a zone, as clocks in China show them. */
export const timeText = (at: number): string => clockInChina(at).slice(0, 19);

/** Today's without a moment. */
export const dayOf = today;

export const thisYear = (): number => Number(today().slice(0, 4));

/** As short lists show it: "12-31". */
export const monthAndDay = (at: number): string => timeText(at).slice(5, 10);

export const seconds = (at = Date.now()): number => Math.floor(at / 1000);
