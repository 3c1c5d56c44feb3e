import { companyNatureLabel, companyScaleLabel, hospitalLevelLabel } from '../src/records/options.ts';
import { timeText } from './chats.ts';
import { favouriteOf, savedJob } from './collections.ts';
import type { Db } from './db.ts';
import type { Endpoints, Fields } from './endpoints.ts';
import type { Job } from './jobSeeds.ts';
import { companyOf, jobs, pageOf, placeOf, shownInList } from './jobSearch.ts';
import type { Person } from './people.ts';
import { resumes } from './resumes.ts';

const DAY = 86_400_000;

/** Jobs for what the candidate says to look for; all of them while the resume says nothing. */
function jobsFor(db: Db, user: Person, since = 0) {
  const intentions: number[] = (resumes(db).get(user.id)?.resume.job_intention_data ?? []).map(({ id }: Fields) => id);
  const found = jobs(db).filter(
    ({ status, published, categories }) =>
      status === 1 &&
      published > since &&
      (intentions.length === 0 || categories.some((id) => intentions.includes(id))),
  );
  return { found, has_intention: intentions.length > 0 };
}

const listed = (db: Db, found: Job[], query: Fields) => {
  const page = pageOf(found, { ...query, page_size: 20 });
  return { ...page, list: page.list.map((job) => shownInList(db, job)) };
};

/** Employers that keep the candidate's resume or looked at it: some of those that look for such people. */
function admirersOf(db: Db, user: Person, count: number): Job[] {
  if (!resumes(db).has(user.id)) return [];
  const byCompany = new Map(jobsFor(db, user).found.map((job) => [job.company_id, job]));
  return [...byCompany.values()].slice(0, count);
}

function interestedCompany(db: Db, user: Person, job: Job, index: number) {
  const company = companyOf(db, job.company_id) ?? {};
  const { city_name, area_name } = placeOf(company);
  const time = timeText(Date.now() - (index + 0.3) * DAY);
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

const VIEWS = [2, 0, 3, 1, 5, 2, 4];

/** The last seven days, the oldest first. */
const viewsByDay = (isSeen: boolean) =>
  VIEWS.map((count, index) => ({
    day: timeText(Date.now() - (VIEWS.length - 1 - index) * DAY).slice(5, 10),
    count: isSeen ? count : 0,
  }));

export const interactions: Endpoints = {
  'POST /v1/candidate/new_jobs': ({ db, user, body }) => {
    const { found, has_intention } = jobsFor(db, user, (Date.now() - 7 * DAY) / 1000);
    return { ...listed(db, found, body), has_intention };
  },
  'POST /v3/doctor/recommend_jobs/index': ({ db, user, body }) => listed(db, jobsFor(db, user).found, body),

  'POST /v3/collection/doctor/collect_me/index': ({ db, user, body }) => {
    const { list, ...page } = listed(db, jobsFor(db, user).found, body);
    const companies = admirersOf(db, user, 5);
    return {
      ...page,
      jobs: list,
      collect_list: companies.map((job, index) => interestedCompany(db, user, job, index)),
    };
  },
  'POST /v3/history/doctor/view_me/index': ({ db, user, body }) => {
    const { list, ...page } = listed(db, jobsFor(db, user).found, body);
    const jobsSeen = admirersOf(db, user, 8);
    const view_list = jobsSeen.map((job, index) =>
      savedJob(db, favouriteOf(63_001 + index, user.id, job, Date.now() - index * 0.6 * DAY)),
    );
    return { ...page, jobs: list, view_list, stat: viewsByDay(view_list.length > 0) };
  },
};
