import { ONLINE } from '../../src/subjects/jobs/jobStatus.ts';
import { companyOf } from '../employer/data.ts';
import { type Db, nextId, table } from '../http/db.ts';
import { placeOf } from '../kit/places.ts';
import { DAY, timeText } from '../kit/time.ts';
import { NURSE, type Person, people } from '../people/data.ts';
import { resumes } from '../resumes/data.ts';
import { jobOf, jobs, recruiterBrief, siteOf } from './data.ts';
import { searchJobs } from './jobSearch.ts';
import { payOf } from './pay.ts';
import { type Job, NURSING, STAFF_NURSE } from './seeds.ts';

export interface Favourite {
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

/** What the seeded nurse has found over the last days: no job that a recruiter posts now. */
const foundBefore = (db: Db, job_area: number, page_size: number): Job[] =>
  searchJobs(db, { job_intention: STAFF_NURSE, job_area, page_size })
    .list.map(({ id }) => jobOf(db, id)!)
    .filter(({ job_desc }) => job_desc === undefined);
const likedJobs = (db: Db) => foundBefore(db, 330100, 9);

export const favouriteJobs = table((db) =>
  likedJobs(db).map((job, index) => favouriteOf(60_001 + index, NURSE, job, Date.now() - (index / 2) * DAY)),
);

export const favouriteCompanies = table((db) =>
  [...new Set(likedJobs(db).map(({ company_id }) => company_id))]
    .slice(0, 4)
    .map((company_id, index) => ({ id: 61_001 + index, user_id: NURSE, company_id })),
);

/** Jobs whose page somebody has opened, each as of the last time. */
export const viewedJobs = table((db) =>
  foundBefore(db, 330000, 60).map((job, index) =>
    favouriteOf(64_001 + index, NURSE, job, Date.now() - (0.4 + index ** 1.2 / 3) * DAY),
  ),
);

export function noteView(db: Db, user: Person, job: Job): void {
  const all = viewedJobs(db);
  const before = all.findIndex(({ user_id, job_id }) => user_id === user.id && job_id === job.id);
  const [{ id } = { id: nextId(all, 64_000) }] = before < 0 ? [] : all.splice(before, 1);
  all.push(favouriteOf(id, user.id, job, Date.now()));
}

/**
 * A job in the candidate's own lists: with its codes, and the time of what was done with it. Its recruiter is who posted
 * it, or the one named here.
 */
export function savedJob(
  db: Db,
  { id, user_id, job_id, at }: Pick<Favourite, 'id' | 'user_id' | 'job_id' | 'at'>,
  recruiter?: number,
) {
  const job = jobOf(db, job_id)!;
  const company = companyOf(db, job.company_id) ?? {};
  const { city_name, area_name } = placeOf(siteOf(db, job));
  const hr = recruiterBrief(db, { ...job, user_id: recruiter ?? job.user_id });
  const time = timeText(at);
  return {
    ...{ id, user_id, job_id, company_id: job.company_id, company_user_id: hr.id, readed: 1, flashed: 0 },
    job_title: job.title,
    company_name: company.name,
    company_category: company.company_category,
    company_size: company.company_size,
    hospital_level: company.hospital_level,
    ...{ ...payOf(job), education: job.education, experience: job.experience },
    ...{ hr_name: hr.real_name, hr_avatar: hr.avatar, hr_post: hr.post },
    ...{ company_tags: company.benefit, city_name, area_name, township: '' },
    ...{ status: job.status, day: time.slice(0, 10), date: time.slice(0, 10), created_at: time, updated_at: time },
  };
}

export interface Application {
  id: number;
  user_id: number;
  job_id: number;
  attachment_id: number;
  resume_id: number;
  at: number;
  /** When the recruiter reads the resume; it can lie ahead, and without one nobody has read it. */
  read_at: number | null;
}

const HOME_PROVINCE = 330_000;

/** Two months of looking for work: some days with several applications, some read late, some never. */
export const applications = table((db): Application[] => {
  const accounts = new Set(people(db).map(({ id }) => id));
  const wanted = jobs(db).filter(
    ({ user_id, company_id, categories }) =>
      categories[1] === NURSING && !accounts.has(user_id) && companyOf(db, company_id)?.province_id === HOME_PROVINCE,
  );
  const online = wanted.filter(({ status }) => status === ONLINE).slice(40);
  const closed = wanted.filter(({ status }) => status !== ONLINE);
  const resume_id = resumes(db).get(NURSE)?.resume.id ?? 0;
  return Array.from({ length: 36 }, (_, i) => {
    const job = (i % 6 === 4 && closed[Math.floor(i / 6)]) || online[i * 3]!;
    const at = Date.now() - (1 + i * 1.7) * DAY;
    const read_at = i % 4 === 1 ? null : at + (0.2 + (i % 5)) * DAY;
    return { id: 49_001 + i, user_id: NURSE, job_id: job.id, attachment_id: 0, resume_id, at, read_at };
  });
});

export const isRead = ({ read_at }: Application): boolean => read_at !== null && read_at <= Date.now();

/** The candidate's own, the newest first. */
export const applicationsOf = (db: Db, { id }: Person): Application[] =>
  applications(db)
    .filter(({ user_id }) => user_id === id)
    .sort((one, other) => other.at - one.at);

/** How far an application has come, as it travels. */
export function processOf(db: Db, application: Application) {
  const { id, user_id, job_id, resume_id, attachment_id, at, read_at } = application;
  const job = jobOf(db, job_id);
  const read_time = isRead(application) ? timeText(read_at!) : '';
  return {
    ...{ id, user_id, resume_id, attachment_id, job_id, job_title: job?.title },
    ...{ company_id: job?.company_id, company_user_id: job?.user_id, tag: 0, exports: 0 },
    ...{ status: isRead(application) ? 1 : 0, read_time, suite_time: '' },
    ...{ created_at: timeText(at), updated_at: read_time || timeText(at) },
  };
}
