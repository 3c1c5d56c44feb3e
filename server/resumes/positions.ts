import { JobCategoryCatalogue } from '../../src/pickers/JobCategoryCatalogue.ts';
import { codes } from '../kit/filters.ts';

const { departments, positions } = JobCategoryCatalogue;

/** The positions that a text of ids names, as a resume holds them. */
export const positionsOf = (text: unknown) =>
  codes(text).flatMap((id) =>
    positions.flatMap((group, g) =>
      group.flatMap((department, d) =>
        department
          .filter(({ value }) => value === id)
          .map(({ label }) => ({ id, pid: departments[g]?.[d]?.value ?? 0, name: label, level: 3 })),
      ),
    ),
  );
