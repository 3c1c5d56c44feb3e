import { int, list, record, text } from '../records/index.ts';
import { RegionNode } from '../records/resume.ts';

/** Whatever a candidate can narrow a job list by. */
export class JobListFilter extends record('JobListFilter', {
  keywords: text,
  job_area: RegionNode,
  job_intention: int,
  hospital_level: list(int),
  company_category: list(int),
  salary: list(int),
  education: list(int),
  experience: list(int),
  scope: int.or(0),
  quick: int,
  page: int.or(1),
  page_size: int.or(20),
}) {
  /** As job lists are asked for: the area by its id, each choice as one text. */
  toRequest(page: number): Record<string, string | number | null> {
    const choices = filterChoices.map((field) => [field, this[field]?.join(',') ?? null]);
    return { ...this.toJson(), ...Object.fromEntries(choices), job_area: this.job_area?.id ?? null, page };
  }
}

/** What "更多筛选" offers. Every option, "不限" too, is a tick like the others. */
const filterChoices = ['company_category', 'hospital_level', 'education', 'experience', 'salary'] as const;
export type FilterChoice = (typeof filterChoices)[number];

const count = (filter: JobListFilter | null, fields: readonly FilterChoice[]) =>
  fields.reduce((sum, field) => sum + (filter?.[field]?.length ?? 0), 0);

export const countChosenFilters = (filter: JobListFilter | null): number => count(filter, filterChoices);

/** Those of them that concern the employer. */
export const countUnitFilters = (filter: JobListFilter | null): number =>
  count(filter, ['company_category', 'hospital_level']);

/** The same filter with one option ticked, or no longer ticked. */
export function toggleFilter(filter: JobListFilter, field: FilterChoice, value: number): JobListFilter {
  const chosen = filter[field] ?? [];
  const next = chosen.includes(value) ? chosen.filter((other) => other !== value) : [...chosen, value];
  return filter.with({ [field]: next });
}

/** Keeps keyword, area, intention and urgency. */
export const clearFilters = (filter: JobListFilter): JobListFilter =>
  filter.with({ company_category: [], hospital_level: [], education: [], experience: [], salary: [] });
