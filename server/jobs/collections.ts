import { NURSE } from '../people/data.ts';
import { byDay } from '../kit/paging.ts';
import { DAY } from '../kit/time.ts';
import { timeText } from '../kit/time.ts';
import { type Db, table } from '../http/db.ts';
import { type Endpoints, type Fields, refuse } from '../http/endpoints.ts';
import type { Job } from './seeds.ts';
import { companyOf, jobOf, jobs, recruiterBrief } from './data.ts';
import { pageOf } from '../kit/paging.ts';
import { placeOf } from '../kit/places.ts';
import { searchJobs } from './jobSearch.ts';
import type { Person } from '../people/data.ts';

interface Favourite {
  id: number;
  user_id: number;
  job_id: number;
  company_id: number;
  company_user_id: number;
  at: number;
}

export const favouriteOf = (id: number, user_id: number, job: Job, at: number): Favourite => ({
  ...{ id, user_id, job_id: job.id, company_id: job.company_id, company_user_id: job.user_id, at },
});

/** Some jobs that the seeded nurse could like, over the last days. */
function likedJobs(db: Db): Job[] {
  const { list } = searchJobs(db, { job_intention: 10079, job_area: 330100, page_size: 9 });
  return list.map(({ id }) => jobOf(db, id)!);
}

export const favouriteJobs = table((db) =>
  likedJobs(db).map((job, index) => favouriteOf(60_001 + index, NURSE, job, Date.now() - (index / 2) * DAY)),
);

export const favouriteCompanies = table((db) =>
  [...new Set(likedJobs(db).map(({ company_id }) => company_id))]
    .slice(0, 4)
    .map((company_id, index) => ({ id: 61_001 + index, user_id: NURSE, company_id })),
);

/** Jobs whose page somebody has opened, each as of the last time. */
export const viewedJobs = table((db) => {
  const { list } = searchJobs(db, { job_intention: 10079, job_area: 330000, page_size: 60 });
  return list.map(({ id }, index) =>
    favouriteOf(64_001 + index, NURSE, jobOf(db, id)!, Date.now() - (0.4 + index ** 1.2 / 3) * DAY),
  );
});

export function noteView(db: Db, user: Person, job: Job): void {
  const all = viewedJobs(db);
  const before = all.findIndex(({ user_id, job_id }) => user_id === user.id && job_id === job.id);
  const [{ id } = { id: nextId(all, 64_000) }] = before < 0 ? [] : all.splice(before, 1);
  all.push(favouriteOf(id, user.id, job, Date.now()));
}

const withoutTime = ({ at: _, ...favourite }: Favourite) => favourite;

/** A job in the candidate's own lists: with its codes, and the time of what was done with it. */
export function savedJob(db: Db, { id, user_id, job_id, at }: Pick<Favourite, 'id' | 'user_id' | 'job_id' | 'at'>) {
  const job = jobOf(db, job_id)!;
  const company = companyOf(db, job.company_id) ?? {};
  const { city_name, area_name } = placeOf(company);
  const { real_name: hr_name, avatar: hr_avatar, post: hr_post } = recruiterBrief(db, job);
  const time = timeText(at);
  return {
    ...{ id, user_id, job_id, company_id: job.company_id, company_user_id: job.user_id, readed: 1, flashed: 0 },
    job_title: job.title,
    company_name: company.name,
    company_category: company.company_category,
    company_size: company.company_size,
    hospital_level: company.hospital_level,
    ...{ salary: job.salary, education: job.education, experience: job.experience },
    ...{ hr_name, hr_avatar, hr_post, company_tags: company.benefit, city_name, area_name, township: '' },
    ...{ status: job.status, day: time.slice(0, 10), date: time.slice(0, 10), created_at: time, updated_at: time },
  };
}

const newestFirst = (entries: readonly Favourite[]) => [...entries].sort((one, other) => other.at - one.at);

function shownCompany(db: Db, { company_id }: Fields) {
  const company = companyOf(db, company_id) ?? {};
  const { id, name, short_name, hospital_level, company_category, company_type, company_size, logo, benefit } = company;
  const job_count = jobs(db).filter((job) => job.company_id === company_id && job.status === 1).length;
  return {
    ...{ id, name, short_name, hospital_level, company_category, company_type, company_size, logo, benefit, job_count },
    ...{ rmd: 0, quick: 0, check_flag: 1 },
  };
}

const owned = (entries: readonly Fields[], user: Person) => entries.filter(({ user_id }) => user_id === user.id);

function remove(entries: { id: number; user_id: number }[], user: Person, id: unknown): boolean {
  const index = entries.findIndex((entry) => entry.id === Number(id) && entry.user_id === user.id);
  if (index < 0) throw refuse(404, '收藏不存在');
  entries.splice(index, 1);
  return true;
}

const nextId = (entries: readonly { id: number }[], first: number) =>
  Math.max(first, ...entries.map(({ id }) => id)) + 1;

export const collections: Endpoints = {
  'POST /v3/collection/doctor/job': ({ db, user, body }) => {
    const job = jobOf(db, body.job_id);
    if (!job) throw refuse(404, '职位不存在或已删除');
    const all = favouriteJobs(db);
    let favourite = all.find(({ user_id, job_id }) => user_id === user.id && job_id === job.id);
    if (!favourite) all.push((favourite = favouriteOf(nextId(all, 60_000), user.id, job, Date.now())));
    return withoutTime(favourite);
  },
  'DELETE /v3/collection/doctor/job/:id': ({ db, user, params }) => remove(favouriteJobs(db), user, params.id),
  'POST /v3/collection/doctor/job/index': ({ db, user, body }) =>
    byDay(
      newestFirst(owned(favouriteJobs(db), user) as Favourite[]).map((entry) => savedJob(db, entry)),
      body,
    ),

  'POST /v3/history/doctor/view_job/date': ({ db, user, body }) =>
    byDay(
      newestFirst(owned(viewedJobs(db), user) as Favourite[]).map((entry) => savedJob(db, entry)),
      body,
    ),

  'POST /v3/collection/doctor/company': ({ db, user, body }) => {
    const company = companyOf(db, Number(body.company_id));
    if (!company) throw refuse(404, '单位不存在');
    const all = favouriteCompanies(db);
    let favourite = all.find(({ user_id, company_id }) => user_id === user.id && company_id === company.id);
    if (!favourite) all.push((favourite = { id: nextId(all, 61_000), user_id: user.id, company_id: company.id }));
    return favourite;
  },
  'DELETE /v3/collection/doctor/company/:id': ({ db, user, params }) => remove(favouriteCompanies(db), user, params.id),
  'POST /v3/collection/doctor/company/index': ({ db, user, body }) => {
    const page = pageOf(owned(favouriteCompanies(db), user), body);
    return { ...page, list: page.list.map((favourite) => shownCompany(db, favourite)) };
  },
};
