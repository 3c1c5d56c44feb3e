import { int } from './fields.ts';
import { salaryRangeLabel } from './options.ts';

/** What a job pays: the range that filters look for, and the amounts that were entered. Not every list brings these. */
export const jobPay = { salary: int, salary_start: int, salary_end: int, salary_type: int };
export type JobPay = { readonly [Key in keyof typeof jobPay]: number | null };

// The types of pay. Amounts are in yuan; people read and pick them in thousands or ten thousands.
const MONTHLY = 4;
const YEARLY = 5;

const steps = (from: number, to: number, by: number) =>
  Array.from({ length: (to - from) / by + 1 }, (_, index) => from + index * by);

const STARTS = [...steps(1, 30, 1), ...steps(35, 100, 5), ...steps(110, 200, 10)];
const ENDS = [...STARTS, 210];

/** From small starts the range goes up in single steps; larger ones reach up to five times the start. */
const endsFor = (start: number) =>
  start <= 10 ? steps(start + 1, start + 10, 1) : ENDS.filter((end) => end > start && end <= start * 5);

const branch = (unit: string): Readonly<Record<string, readonly string[]>> =>
  Object.fromEntries(STARTS.map((start) => [start + unit, endsFor(start).map((end) => end + unit)]));

/** For the picker with three linked columns. */
export const salaryOptionTree = { 月薪: branch('K'), 年薪: branch('W') } as const;

type Amount = number | null | undefined;

const isAbsent = (value: Amount): value is null | undefined => value === null || value === undefined;

export function formatSalaryAmount(amount: Amount, type: Amount): string {
  if (isAbsent(amount) || isAbsent(type)) return '';
  return type === YEARLY ? `${Math.trunc(amount / 10_000)}W` : `${Math.trunc(amount / 1000)}K`;
}

export const salaryTypeLabel = (type: Amount): string => (type === YEARLY ? '年薪' : type === MONTHLY ? '月薪' : '');

export function salaryRangeText(type: Amount, start: Amount, end: Amount): string {
  if (isAbsent(type) || isAbsent(start) || isAbsent(end)) return '';
  return `${salaryTypeLabel(type)} ${formatSalaryAmount(start, type)}-${formatSalaryAmount(end, type)}`;
}

export function parseSalaryAmount(label: string): number {
  const factor = label.endsWith('K') ? 1000 : label.endsWith('W') ? 10_000 : 0;
  return factor * Number.parseInt(label, 10) || 0;
}

export const salaryTypeFromLabel = (label: string): number => (label === '年薪' ? YEARLY : MONTHLY);

/** What a job pays wherever it stands: the amounts when they are known, else the range that was chosen. */
export function formatJobSalary(job: JobPay | null | undefined): string {
  const { salary_start: start, salary_end: end, salary_type: type } = job ?? {};
  if (!start || !end || start < 0 || end < 0) return salaryRangeLabel(job?.salary);
  const [step, unit] = type === YEARLY ? [10_000, 'W/年'] : [1000, 'K/月'];
  return `${Math.ceil(start / step)}-${Math.ceil(end / step)}${unit}`;
}
