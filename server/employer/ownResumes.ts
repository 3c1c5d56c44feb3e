/*
 * Keeps two tables of deeds, resumes paid for and resumes kept, both begun from seeds moved back
 * in time. Reading narrows a table to the user's company, newest first; adding works on whichever
 * table the caller passes in.
 */
import { workplaces } from './data.ts';
import { table } from '../http/db.ts';
import { seedDeeds } from './deeds.ts';
import { resumeOf } from '../resumes/data.ts';
import { refuse } from '../http/endpoints.ts';
import { employerOf } from './data.ts';
import { applicationsTo } from './received.ts';
import type { Person } from '../people/data.ts';
import type { Deed } from './deeds.ts';
import type { Db } from '../http/db.ts';
import { DAY } from '../kit/time.ts';

/**
 * Works on copies, so the seeded deeds keep their times; 0.6 days are 14.4 hours.
 */
const earlier = (days: number) => (deed: Deed) => ({ ...deed, at: deed.at - days * DAY });

/** The resumes that companies have paid for; those of people who applied need not be. */
export const downloads = table((db) => {
  const applied = new Set(
    workplaces(db).flatMap(({ company }) => applicationsTo(db, company).map(({ resume_id }) => resume_id)),
  );
  return seedDeeds(
    76_001,
    8,
    60,
  )(db)
    .filter(({ resume_id }) => !applied.has(resume_id))
    .map(earlier(0.6));
});
export const kept = table((db) => seedDeeds(77_001, 19, 38)(db).map(earlier(0.2)));

export const ownDeeds = (db: Db, user: Person, all: readonly Deed[]): Deed[] => {
  const company = employerOf(db, user);
  // Sorting happens on the filtered copy, so the table keeps its order.
  return all.filter(({ company_id }) => company_id === company?.id).sort((one, other) => other.at - one.at);
};

export const keptResumes = (db: Db, user: Person): Deed[] => ownDeeds(db, user, kept(db));
export const paidResumes = (db: Db, user: Person): Deed[] => ownDeeds(db, user, downloads(db));

export function add(db: Db, user: Person, all: Deed[], resume_id: number): Deed {
  const company = employerOf(db, user);
  if (!company || !resumeOf(db, { resume_id })) throw refuse(2001, '简历不存在');
  const known = all.find((one) => one.resume_id === resume_id && one.company_id === company.id);
  // One deed per resume and company: a colleague's repeat returns the first one with its old time.
  if (known) return known;
  // The 0 makes an empty table begin with id 1.
  const id = Math.max(0, ...all.map((one) => one.id)) + 1;
  const deed = { id, resume_id, job_id: 0, company_id: company.id as number, at: Date.now() };
  all.push(deed);
  return deed;
}
