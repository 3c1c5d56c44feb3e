import { JobCategoryCatalogue } from './JobCategoryCatalogue.ts';
import table from './tables/jobTitles.json';

interface DepartmentEntry {
  readonly value: number;
  readonly label: string;
  readonly text: true;
}

/** A job title as people write it. `label` is its field, `value` the id of the position that it stands for. */
interface JobTitle {
  readonly value: number;
  readonly label: string;
  readonly text: string;
}

const departmentList: readonly DepartmentEntry[] = table.departments.map((department) => ({
  ...department,
  text: true,
}));

const titleGroups: readonly (readonly JobTitle[])[] = table.titleGroups.map((runs) =>
  runs.flatMap(({ value, label, titles }) => titles.map((text) => ({ value, label, text }))),
);

/** Departments that stand beside the category tree take whole groups of titles. */
const GROUPS_BESIDE_TREE = new Map([
  [10144, [6]],
  [10097, [21]],
  [10098, [19]],
  [10094, [23, 24]],
  [10227, [25]],
  [10226, [18, 22]],
]);

function titlesOfDepartment(department: number): JobTitle[] {
  const groups = GROUPS_BESIDE_TREE.get(department);
  if (groups) return groups.flatMap((index) => titleGroups[index] ?? []);

  const { departments, positions } = JobCategoryCatalogue;
  for (const [group, entries] of departments.entries()) {
    const index = entries.findIndex(({ value }) => value === department);
    if (index < 0) continue;
    const own = positions[group]?.[index] ?? [];
    const ids = new Set(own.map(({ value }) => value));
    const titles = titleGroups.flat().filter(({ value }) => ids.has(value));
    const label = entries[index]?.label ?? '';
    return titles.length ? titles : own.map((position) => ({ value: position.value, label, text: position.label }));
  }
  return [];
}

export const JobTitleCatalogue = {
  departmentList,
  titleGroups,
  /** The titles to offer under an entry of `departmentList`; the title groups follow an order of their own. */
  titlesOfDepartment,
};
