import { formatJobSalary } from '../../src/records/salaryRange.ts';
import type { Job } from './seeds.ts';

/** Yuan a month, from which each salary code begins. */
const RANGES = [0, 0, 2000, 3000, 4500, 6000, 8000, 10_000, 15_000, 20_000, 30_000, 50_000];

/** The range that an amount lies in: what filters ask for. */
export const salaryCodeOf = (monthly: number): number => RANGES.findLastIndex((start) => start <= monthly);

/** Recruiters enter whole thousands. */
const amountOf = (code: number) => Math.ceil((RANGES[code] ?? 0) / 1000) * 1000;

/** What a job pays, as it travels. Of a seeded job only the range is known; the top one has no upper end. */
export function payOf({ salary, entered }: Job) {
  const {
    salary_start = amountOf(salary),
    salary_end = salary && amountOf(salary + 1),
    salary_type = 4,
  } = entered ?? {};
  return { salary, salary_start, salary_end, salary_type };
}

/** The same in words. */
export const payText = (job: Job): string => formatJobSalary(payOf(job));
