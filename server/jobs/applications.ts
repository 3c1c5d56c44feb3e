import { NURSE } from '../people/data.ts';
import { MINUTE } from '../kit/time.ts';
import { DAY } from '../kit/time.ts';
import { timeText } from '../kit/time.ts';
import { byDay } from '../kit/paging.ts';
import { savedJob } from './collections.ts';
import { type Db, table } from '../http/db.ts';
import { type Endpoints, type Fields, refuse } from '../http/endpoints.ts';
import { companyOf, jobOf, jobs } from './data.ts';
import { type Person, people } from '../people/data.ts';
import { attachmentsOf, resumes } from '../resumes/data.ts';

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

const NURSING = 10077;
const HOME_PROVINCE = 330_000;

/** Two months of looking for work: some days with several applications, some read late, some never. */
export const applications = table((db): Application[] => {
  const accounts = new Set(people(db).map(({ id }) => id));
  const wanted = jobs(db).filter(
    ({ user_id, company_id, categories }) =>
      categories[1] === NURSING && !accounts.has(user_id) && companyOf(db, company_id)?.province_id === HOME_PROVINCE,
  );
  const online = wanted.filter(({ status }) => status === 1).slice(40);
  const closed = wanted.filter(({ status }) => status !== 1);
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

function listed(db: Db, application: Application) {
  const { status: job_status, ...job } = savedJob(db, application);
  return { ...job, ...processOf(db, application), job_status };
}

/** Recruiters who have no account here read what they get a minute later. */
const READ_AFTER = MINUTE;

function apply(db: Db, user: Person, { job_id, attachment_id }: Fields): Application {
  const job = jobOf(db, job_id);
  if (!job) throw refuse(404, '职位不存在或已删除');
  const resume = resumes(db).get(user.id);
  if (!resume) throw refuse(2001, '简历不存在');
  if (job.status !== 1) throw refuse(400, '职位已下线');
  const all = applications(db);
  if (all.some((one) => one.user_id === user.id && one.job_id === job.id)) throw refuse(400, '您已投递过该职位');
  if (attachment_id && !attachmentsOf(db, user).some(({ id }) => id === attachment_id)) {
    throw refuse(400, '附件简历不存在');
  }
  const hasAccount = people(db).some(({ id }) => id === job.user_id);
  const application = {
    ...{ id: 50_001 + all.length, user_id: user.id, job_id: job.id, attachment_id: attachment_id ?? 0 },
    ...{ resume_id: resume.resume.id, at: Date.now(), read_at: hasAccount ? null : Date.now() + READ_AFTER },
  };
  all.push(application);
  job.resume_all++;
  return application;
}

export const applicationEndpoints: Endpoints = {
  'POST /v3/castings': ({ db, user, body }) => processOf(db, apply(db, user, body)),
  'POST /v3/castings/process': ({ db, user, body }) => {
    const own = applicationsOf(db, user).find(({ job_id }) => job_id === body.job_id);
    return own ? processOf(db, own) : null;
  },
  'POST /v3/castings/search': ({ db, user, body }) =>
    byDay(
      applicationsOf(db, user).map((application) => listed(db, application)),
      body,
    ),
};
