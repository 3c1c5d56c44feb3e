import { JobCategoryCatalogue } from '../../src/pickers/JobCategoryCatalogue.ts';
import { JobTitleCatalogue } from '../../src/pickers/JobTitleCatalogue.ts';
import { workTitleOptions } from '../../src/records/resumeOptions.ts';
import { workplaces } from '../employer/data.ts';
import type { Db } from '../http/db.ts';
import { type Endpoints, withoutLogin } from '../http/endpoints.ts';
import { colleges, employers, majors } from '../kit/names.ts';

const MOST = 20;

/** 0 for the text itself, then what begins with it, what holds it, and what holds its characters in their order. */
function distance(title: string, text: string): number {
  const name = title.toLowerCase();
  const at = name.indexOf(text);
  if (at >= 0) return name === text ? 0 : at === 0 ? 1 : 2;
  let from = 0;
  for (const character of text) {
    const found = name.indexOf(character, from);
    if (found < 0) return Number.POSITIVE_INFINITY;
    from = found + character.length;
  }
  return 3;
}

/** The entries that fit a typed text, the closest first; for an empty text the first of the list. */
function closest<T extends { title: string }>(entries: readonly T[], typed: unknown, most = MOST): T[] {
  const text = typeof typed === 'string' ? typed.trim().toLowerCase() : '';
  return entries
    .map((entry) => ({ entry, distance: distance(entry.title, text) }))
    .filter((found) => found.distance < Number.POSITIVE_INFINITY)
    .sort((one, other) => one.distance - other.distance || one.entry.title.length - other.entry.title.length)
    .slice(0, most)
    .map(({ entry }) => entry);
}

const companiesOf = (db: Db) => [
  ...workplaces(db).map(({ company: { id, name } }) => ({ id, title: name as string })),
  ...employers,
];

const { groups, departments, positions } = JobCategoryCatalogue;

const category = ({ value: id, label: title }: { value: number; label: string }) => ({ title, id });

/** Where a position stands in the catalogue: group, department and position. */
const places = new Map(
  groups.flatMap((group, g) =>
    departments[g]!.flatMap((department, d) =>
      positions[g]![d]!.map((position) => [
        position.value,
        { cate1: category(group), cate2: category(department), cate3: category(position) },
      ]),
    ),
  ),
);

/** Some jobs are named by the professional title that they ask for. */
const professionalTitleOf = (job: string) => workTitleOptions.find(({ label }) => label === job)?.value ?? null;

const jobTitles = [...new Map(JobTitleCatalogue.titleGroups.flat().map((title) => [title.text, title])).values()].map(
  ({ value, text }, index) => ({
    id: index + 1,
    ...places.get(value),
    job_title: professionalTitleOf(text),
    title: text,
  }),
);

const departmentNames = [...new Set([...departments.flat(), ...positions.flat(2)].map(({ label }) => label))].map(
  (title, index) => ({ id: index + 1, title }),
);

/** A keyword has no id: only employers can be opened by theirs. */
const keywords = jobTitles.map(({ title }) => ({ id: 0, title }));

export const suggestions: Endpoints = {
  'POST /v2/suggest/company': withoutLogin(({ db, body }) => closest(companiesOf(db), body.text)),
  'POST /v2/suggest/department': withoutLogin(({ body }) => closest(departmentNames, body.text)),
  'POST /v2/suggest/profess': withoutLogin(({ body }) => closest(majors, body.text)),
  'POST /v2/suggest/college': withoutLogin(({ body }) => closest(colleges, body.text)),
  'POST /v2/suggest/job': withoutLogin(({ body }) => closest(jobTitles, body.text)),
  'POST /v2/suggest/all': withoutLogin(({ db, body }) => [
    ...closest(keywords, body.text, 12),
    ...closest(companiesOf(db), body.text, 8),
  ]),
};
