import { ONLINE } from '../../src/subjects/jobs/jobStatus.ts';
import { companyOf } from '../employer/data.ts';
import { type Db, table } from '../http/db.ts';
import type { Fields } from '../http/endpoints.ts';
import { liesIn } from '../kit/places.ts';
import { DAY, monthAndDay, timeText } from '../kit/time.ts';
import type { Person } from '../people/data.ts';
import { hasBlocked, resumes } from '../resumes/data.ts';
import { jobOf, jobs, siteOf } from './data.ts';
import { applicationsOf, isRead } from './ownLists.ts';
import type { Job } from './seeds.ts';

const startedAt = Date.now();

/** Jobs of the kind and in the places that the candidate looks for; all of them while the resume says nothing. */
export function jobsFor(db: Db, user: Person, since = 0) {
  const document = resumes(db).get(user.id);
  const { job_intention_data, job_area } = document?.resume ?? {};
  const idsOf = (picked: Fields[] | undefined): number[] => (picked ?? []).map(({ id }) => id);
  const [intentions, areas] = [idsOf(job_intention_data), idsOf(job_area)];
  const found = jobs(db).filter(
    (job) =>
      job.status === ONLINE &&
      job.published > since &&
      (intentions.length === 0 || job.categories.some((id) => intentions.includes(id))) &&
      (areas.length === 0 || areas.some((area) => liesIn(siteOf(db, job), area))) &&
      !hasBlocked(document, companyOf(db, job.company_id) ?? {}),
  );
  return { found, has_intention: intentions.length > 0 };
}

export interface Interest {
  job: Job;
  at: number;
}

/**
 * Employers that keep the candidate's resume or looked at it, the latest first: some of those that look for such people,
 * and nobody before there was a resume.
 */
function admirersOf(db: Db, user: Person, count: number, daysAgo: (index: number) => number): Interest[] {
  const resume = resumes(db).get(user.id)?.resume;
  if (!resume) return [];
  const byCompany = new Map(jobsFor(db, user).found.map((job) => [job.company_id, job]));
  return [...byCompany.values()]
    .slice(0, count)
    .map((job, index) => ({ job, at: startedAt - daysAgo(index) * DAY }))
    .filter(({ at }) => timeText(at) >= (resume.create_time ?? ''));
}

export const keepersOf = (db: Db, user: Person): Interest[] => admirersOf(db, user, 5, (index) => index * 1.4 + 0.2);

/** Who looked at the resume, by chance or because the candidate applied there. */
export function viewersOf(db: Db, user: Person): Interest[] {
  const asked = applicationsOf(db, user).filter(isRead);
  const viewers = [
    ...admirersOf(db, user, 8, (index) => index * 0.6 + 0.1),
    ...asked.map(({ job_id, read_at }) => ({ job: jobOf(db, job_id)!, at: read_at! })),
  ];
  return viewers.sort((one, other) => other.at - one.at);
}

/** When each candidate last opened one of these lists. */
const lastLooks = table(() => new Map<string, number>());

export function noteLook(db: Db, user: Person, list: 'collect_me' | 'view_me'): void {
  lastLooks(db).set(`${user.id} ${list}`, Date.now());
}

/** How many came into each list since the candidate last opened it. */
export function newInterests(db: Db, user: Person) {
  const newIn = (list: 'collect_me' | 'view_me', interests: Interest[]) => {
    const since = lastLooks(db).get(`${user.id} ${list}`) ?? Date.now() - DAY;
    return interests.filter(({ at }) => at > since).length;
  };
  return { collect_me: newIn('collect_me', keepersOf(db, user)), view_me: newIn('view_me', viewersOf(db, user)) };
}

/** The last seven days, the oldest first. */
export function viewsByDay(viewers: readonly { at: number }[]) {
  return [6, 5, 4, 3, 2, 1, 0].map((ago) => {
    const day = monthAndDay(Date.now() - ago * DAY);
    return { day, count: viewers.filter(({ at }) => monthAndDay(at) === day).length };
  });
}

export const viewsInLastWeek = (db: Db, user: Person) => viewsByDay(viewersOf(db, user));
