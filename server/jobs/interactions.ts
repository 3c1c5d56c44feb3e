import { companyNatureLabel, companyScaleLabel, hospitalLevelLabel } from '../../src/records/options.ts';
import { companyOf } from '../employer/data.ts';
import type { Db } from '../http/db.ts';
import type { Endpoints, Fields } from '../http/endpoints.ts';
import { pageOf } from '../kit/paging.ts';
import { placeOf } from '../kit/places.ts';
import { DAY, timeText } from '../kit/time.ts';
import type { Person } from '../people/data.ts';
import { resumes } from '../resumes/data.ts';
import { openJobs, shownInList } from './data.ts';
import { type Interest, jobsFor, keepersOf, noteLook, viewersOf, viewsByDay } from './interests.ts';
import { savedJob } from './ownLists.ts';
import type { Job } from './seeds.ts';

const listed = (db: Db, found: Job[], query: Fields) => {
  const page = pageOf(found, { ...query, page_size: 20 });
  return { ...page, list: page.list.map((job) => shownInList(db, job)) };
};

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
    job_count: openJobs(db, company.id).length,
  };
}

export const interactions: Endpoints = {
  'POST /v1/candidate/new_jobs': ({ db, user, body }) => {
    const { found, has_intention } = jobsFor(db, user, (Date.now() - 7 * DAY) / 1000);
    return { ...listed(db, found, body), has_intention };
  },
  'POST /v3/doctor/recommend_jobs/index': ({ db, user, body }) => listed(db, jobsFor(db, user).found, body),

  'POST /v3/collection/doctor/collect_me/index': ({ db, user, body }) => {
    const { list: recommended, ...page } = listed(db, jobsFor(db, user).found, body);
    noteLook(db, user, 'collect_me');
    const collect_list = keepersOf(db, user).map((keeper, index) => interestedCompany(db, user, keeper, index));
    return { ...page, jobs: recommended, collect_list };
  },
  'POST /v3/history/doctor/view_me/index': ({ db, user, body }) => {
    const { list: recommended, ...page } = listed(db, jobsFor(db, user).found, body);
    noteLook(db, user, 'view_me');
    const viewers = viewersOf(db, user);
    const view_list = viewers
      .slice(0, 12)
      .map(({ job, at }, index) => savedJob(db, { id: 63_001 + index, user_id: user.id, job_id: job.id, at }));
    return { ...page, jobs: recommended, view_list, stat: viewsByDay(viewers) };
  },
};
