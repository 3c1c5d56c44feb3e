import { companyOf } from '../employer/data.ts';
import { type Db, nextId } from '../http/db.ts';
import { type Call, type Endpoints, type Fields, refuse } from '../http/endpoints.ts';
import { byDay, pageOf } from '../kit/paging.ts';
import type { Person } from '../people/data.ts';
import { knownJob, openJobs } from './data.ts';
import { type Favourite, favouriteCompanies, favouriteJobs, favouriteOf, savedJob, viewedJobs } from './ownLists.ts';

const withoutTime = ({ at: _, ...favourite }: Favourite) => favourite;

function shownCompany(db: Db, { company_id }: Fields) {
  const company = companyOf(db, company_id) ?? {};
  const { id, name, short_name, hospital_level, company_category, company_type, company_size, logo, benefit } = company;
  const job_count = openJobs(db, company_id).length;
  return {
    ...{ id, name, short_name, hospital_level, company_category, company_type, company_size, logo, benefit, job_count },
    ...{ rmd: 0, quick: 0, check_flag: 1 },
  };
}

const owned = <E extends { user_id: number }>(entries: readonly E[], user: Person): E[] =>
  entries.filter(({ user_id }) => user_id === user.id);

/** Somebody's own jobs of one table, the latest first, under the days on which they came there. */
const savedByDay = ({ db, user, body }: Call, entries: readonly Favourite[]) =>
  byDay(
    owned(entries, user)
      .sort((one, other) => other.at - one.at)
      .map((entry) => savedJob(db, entry)),
    body,
  );

function remove(entries: { id: number; user_id: number }[], user: Person, id: unknown): boolean {
  const index = entries.findIndex((entry) => entry.id === Number(id) && entry.user_id === user.id);
  if (index < 0) throw refuse(404, '收藏不存在');
  entries.splice(index, 1);
  return true;
}

export const collections: Endpoints = {
  'POST /v3/collection/doctor/job': ({ db, user, body }) => {
    const job = knownJob(db, body.job_id);
    const all = favouriteJobs(db);
    let favourite = all.find(({ user_id, job_id }) => user_id === user.id && job_id === job.id);
    if (!favourite) all.push((favourite = favouriteOf(nextId(all, 60_000), user.id, job, Date.now())));
    return withoutTime(favourite);
  },
  'DELETE /v3/collection/doctor/job/:id': ({ db, user, params }) => remove(favouriteJobs(db), user, params.id),
  'POST /v3/collection/doctor/job/index': (call) => savedByDay(call, favouriteJobs(call.db)),
  'POST /v3/history/doctor/view_job/date': (call) => savedByDay(call, viewedJobs(call.db)),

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
