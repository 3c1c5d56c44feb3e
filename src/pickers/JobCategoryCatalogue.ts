import tree from './tables/jobCategories.json';

export interface CatalogueEntry {
  readonly value: number;
  readonly label: string;
  readonly isSelect: boolean;
}

const entry = ({ value, label }: { value: number; label: string }): CatalogueEntry => ({
  value,
  label,
  isSelect: false,
});

/**
 * What people in medicine work as: groups, their departments, and the positions of each department, in three lists
 * that share their indexes. A picker marks its own copies of the entries, never these.
 */
export const JobCategoryCatalogue = {
  groups: tree.map(entry) as readonly CatalogueEntry[],
  departments: tree.map((group) => group.departments.map(entry)) as readonly (readonly CatalogueEntry[])[],
  positions: tree.map((group) =>
    group.departments.map((department) => department.positions.map(entry)),
  ) as readonly (readonly (readonly CatalogueEntry[])[])[],
};
