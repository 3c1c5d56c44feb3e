import { workplaces } from './data.ts';
import { viewedJobs } from '../jobs/ownLists.ts';
import { table } from '../http/db.ts';
import { resumeOf } from '../resumes/data.ts';
import { jobs } from '../jobs/data.ts';
import { findTalents } from './talent.ts';
import { employerOf } from './data.ts';
import type { Person } from '../people/data.ts';
import type { Db } from '../http/db.ts';
import { DAY } from '../kit/time.ts';

/** What somebody did with a job or a resume. */
export interface Deed {
  id: number;
  resume_id: number;
  job_id: number;
  company_id: number;
  at: number;
}

/** Ids come in the order in which people fit; nobody looks at jobs in that order. */
const shuffled = (id: number) => (id * 7919) % 1009;

/** Of those who fit a company's jobs, one in so many: each is there once, the last few days more often than before. */
export const seedDeeds =
  (firstId: number, oneIn: number, most: number) =>
  (db: Db): Deed[] =>
    workplaces(db).flatMap(({ company }) => {
      const own = jobs(db).filter(({ company_id, status }) => company_id === company.id && status === 1);
      const seen = new Set<number>();
      return own
        .flatMap((job, place) =>
          findTalents(db, job, company, {})
            .filter((_, rank) => rank % oneIn === (place + firstId) % oneIn)
            .map(({ resume }) => ({
              resume_id: resume.id as number,
              job_id: job.id,
              company_id: company.id as number,
            })),
        )
        .filter(({ resume_id }) => !seen.has(resume_id) && seen.add(resume_id))
        .sort((one, other) => shuffled(one.resume_id) - shuffled(other.resume_id))
        .slice(0, most)
        .map((deed, index) => ({ ...deed, id: firstId + index, at: Date.now() - (0.04 + index ** 1.3 / 14) * DAY }));
    });
const viewers = table(seedDeeds(72_001, 7, 150));
const readResumes = table(seedDeeds(73_001, 11, 90));

/** Whoever has read a resume finds it again in a list; the latest time counts. */
export function noteResumeView(db: Db, user: Person, resume_id: number, job_id = 0): void {
  const company_id: number = employerOf(db, user)?.id ?? 0;
  const all = readResumes(db);
  const before = all.findIndex((one) => one.resume_id === resume_id && one.company_id === company_id);
  const known = before < 0 ? undefined : all.splice(before, 1)[0];
  const id = known?.id ?? Math.max(73_000, ...all.map((one) => one.id)) + 1;
  all.push({ id, resume_id, job_id: job_id || (known?.job_id ?? 0), company_id, at: Date.now() });
}

/** What candidates with an account did with the company's jobs stands among it. */
export function deedsOf(db: Db, user: Person, seeded: Deed[], own: ReturnType<typeof viewedJobs> = []): Deed[] {
  const company = employerOf(db, user);
  const live = own.flatMap(({ id, user_id, job_id, company_id, at }) => {
    const resume_id: number | undefined = resumeOf(db, { user_id })?.resume.id;
    return resume_id ? [{ id, resume_id, job_id, company_id, at }] : [];
  });
  return [...live, ...seeded]
    .filter(({ company_id }) => company_id === company?.id)
    .sort((one, other) => other.at - one.at);
}

/** Who looked at the company's jobs, and whose resumes its recruiter has read; the latest first. */
export const jobViewsOf = (db: Db, user: Person): Deed[] => deedsOf(db, user, viewers(db), viewedJobs(db));
export const resumeViewsOf = (db: Db, user: Person): Deed[] => deedsOf(db, user, readResumes(db));
