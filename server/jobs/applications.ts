import { ONLINE } from '../../src/subjects/jobs/jobStatus.ts';
import type { Db } from '../http/db.ts';
import { type Endpoints, type Fields, refuse } from '../http/endpoints.ts';
import { byDay } from '../kit/paging.ts';
import { MINUTE } from '../kit/time.ts';
import { type Person, people } from '../people/data.ts';
import { attachmentsOf, resumes } from '../resumes/data.ts';
import { knownJob } from './data.ts';
import { type Application, applications, applicationsOf, processOf, savedJob } from './ownLists.ts';

function listed(db: Db, application: Application) {
  const { status: job_status, ...job } = savedJob(db, application);
  return { ...job, ...processOf(db, application), job_status };
}

/** Recruiters who have no account here read what they get a minute later. */
const READ_AFTER = MINUTE;

function apply(db: Db, user: Person, { job_id, attachment_id }: Fields): Application {
  const job = knownJob(db, job_id);
  const resume = resumes(db).get(user.id);
  if (!resume) throw refuse(2001, '简历不存在');
  if (job.status !== ONLINE) throw refuse(400, '职位已下线');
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
