import { DAY } from '../kit/time.ts';
import { companyNatureLabel, companyScaleLabel, hospitalLevelLabel } from '../../src/records/options.ts';
import { applicationsOf, isRead } from './applications.ts';
import { timeText } from '../kit/time.ts';
import { savedJob } from './collections.ts';
import { type Db, table } from '../http/db.ts';
import type { Endpoints, Fields } from '../http/endpoints.ts';
import type { Job } from './seeds.ts';
import { companyOf, jobOf, jobs, shownInList } from './data.ts';
import { liesIn, placeOf } from '../kit/places.ts';
import { pageOf } from '../kit/paging.ts';
import type { Person } from '../people/data.ts';
import { resumes } from '../resumes/data.ts';

const startedAt = Date.now();

/** Jobs of the kind and in the places that the candidate looks for; all of them while the resume says nothing. */
function jobsFor(db: Db, user: Person, since = 0) {
  const { job_intention_data, job_area } = resumes(db).get(user.id)?.resume ?? {};
  const idsOf = (picked: Fields[] | undefined): number[] => (picked ?? []).map(({ id }) => id);
  const [intentions, areas] = [idsOf(job_intention_data), idsOf(job_area)];
  const found = jobs(db).filter(
    ({ status, published, categories, company_id }) =>
      status === 1 &&
      published > since &&
      (intentions.length === 0 || categories.some((id) => intentions.includes(id))) &&
      (areas.length === 0 || areas.some((area) => liesIn(companyOf(db, company_id) ?? {}, area))),
  );
  return { found, has_intention: intentions.length > 0 };
}

const listed = (db: Db, found: Job[], query: Fields) => {
  const page = pageOf(found, { ...query, page_size: 20 });
  return { ...page, list: page.list.map((job) => shownInList(db, job)) };
};

interface Interest {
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

const keepersOf = (db: Db, user: Person): Interest[] => admirersOf(db, user, 5, (index) => index * 1.4 + 0.2);

/** Who looked at the resume, by chance or because the candidate applied there. */
function viewersOf(db: Db, user: Person): Interest[] {
  const asked = applicationsOf(db, user).filter(isRead);
  const viewers = [
    ...admirersOf(db, user, 8, (index) => index * 0.6 + 0.1),
    ...asked.map(({ job_id, read_at }) => ({ job: jobOf(db, job_id)!, at: read_at! })),
  ];
  return viewers.sort((one, other) => other.at - one.at);
}

/** When each candidate last opened one of these lists. */
const lastLooks = table(() => new Map<string, number>());

function look(db: Db, user: Person, list: 'collect_me' | 'view_me'): void {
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

function interestedCompany(db: Db, user: Person, { job, at }: Interest, index: number) {
  const company = companyOf(db, job.company_id) ?? {};
  const { city_name, area_name } = placeOf(company);
  const time = timeText(at);
  return {
    ...{ id: 62_001 + index, user_id: user.id, resume_id: resumes(db).get(user.id)?.resume.id, job_id: job.id },
    ...{ company_id: company.id, company_user_id: job.user_id, readed: index === 0 ? 0 : 1, flashed: 0 },
    ...{ title: company.name, logo: company.logo, benefit: company.benefit, company_tags: [] },
    company_category: companyNatureLabel(company.company_category),
    hospital_level: hospitalLevelLabel(company.hospital_level),
    company_size: companyScaleLabel(company.company_size),
    ...{ city_name, area_name, township: '', create_time: time, update_time: time },
    job_count: jobs(db).filter(({ company_id, status }) => company_id === company.id && status === 1).length,
  };
}

/** The last seven days, the oldest first. */
export function viewsByDay(viewers: readonly { at: number }[]) {
  const dayOf = (at: number) => timeText(at).slice(5, 10);
  return [6, 5, 4, 3, 2, 1, 0].map((ago) => {
    const day = dayOf(Date.now() - ago * DAY);
    return { day, count: viewers.filter(({ at }) => dayOf(at) === day).length };
  });
}

export const viewsInLastWeek = (db: Db, user: Person) => viewsByDay(viewersOf(db, user));

export const interactions: Endpoints = {
  'POST /v1/candidate/new_jobs': ({ db, user, body }) => {
    const { found, has_intention } = jobsFor(db, user, (Date.now() - 7 * DAY) / 1000);
    return { ...listed(db, found, body), has_intention };
  },
  'POST /v3/doctor/recommend_jobs/index': ({ db, user, body }) => listed(db, jobsFor(db, user).found, body),

  'POST /v3/collection/doctor/collect_me/index': ({ db, user, body }) => {
    const { list: recommended, ...page } = listed(db, jobsFor(db, user).found, body);
    look(db, user, 'collect_me');
    const collect_list = keepersOf(db, user).map((keeper, index) => interestedCompany(db, user, keeper, index));
    return { ...page, jobs: recommended, collect_list };
  },
  'POST /v3/history/doctor/view_me/index': ({ db, user, body }) => {
    const { list: recommended, ...page } = listed(db, jobsFor(db, user).found, body);
    look(db, user, 'view_me');
    const viewers = viewersOf(db, user);
    const view_list = viewers
      .slice(0, 12)
      .map(({ job, at }, index) => savedJob(db, { id: 63_001 + index, user_id: user.id, job_id: job.id, at }));
    return { ...page, jobs: recommended, view_list, stat: viewsByDay(viewers) };
  },
};
