import { JobCategoryCatalogue } from '../pickers/JobCategoryCatalogue.ts';
import { JobTitleCatalogue } from '../pickers/JobTitleCatalogue.ts';
import { matchLabel } from '../pickers/matchLabel.ts';
import { PositionSearchHit } from './records.ts';

const { groups, departments, positions } = JobCategoryCatalogue;

/** Where each position stands in the catalogue. */
const places = new Map(
  positions.flatMap((group, g) =>
    group.flatMap((department, d) => {
      const parent = departments[g]?.[d]?.label ?? '';
      const place = { path: `${groups[g]?.label} - ${parent}`, parent };
      return department.map(({ value }) => [value, place] as const);
    }),
  ),
);

/** The job titles that hold this text, in the order of the catalogue. */
export const findPositions = (query: string): PositionSearchHit[] =>
  JobTitleCatalogue.titleGroups.flat().flatMap(({ value, text }) => {
    const title = matchLabel(text, query);
    return title ? [new PositionSearchHit({ id: value, path: '', parent: '', ...places.get(value), title })] : [];
  });
