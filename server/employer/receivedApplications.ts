/*
 * Shows a company what its jobs have received: applications grouped by day and filtered by the
 * recruiter's wishes, the jobs to choose among, and the applicants' files. Both lists begin from
 * the user's employer. The files are drawn from the resume on first request and kept in the shared
 * file store for later ones.
 */
import { ONLINE } from '../../src/subjects/jobs/jobStatus.ts';
import type { Db } from '../http/db.ts';
import { type Endpoints, reply, withoutSignature } from '../http/endpoints.ts';
import { files } from '../http/files.ts';
import { jobs } from '../jobs/data.ts';
import { type Application, processOf } from '../jobs/ownLists.ts';
import { payOf } from '../jobs/pay.ts';
import { byDay } from '../kit/paging.ts';
import { drawPdf } from '../kit/printing.ts';
import { timeText } from '../kit/time.ts';
import { resumeOf } from '../resumes/data.ts';
import { resumeDocument } from '../resumes/resumeDocument.ts';
import { employerOf } from './data.ts';
import { applicationsTo } from './deeds.ts';
import { personBrief, suits } from './talent.ts';

function listed(db: Db, application: Application) {
  const { age, ...person } = personBrief(resumeOf(db, application)!);
  // From "2099-01-05 09:30:00" the slices give "2099-01-05" as the day and "01-05 09:30" as the
  // time.
  const time = timeText(application.at);
  return {
    ...{ ...person, ...processOf(db, application), age: age ? `${age}岁` : '' },
    ...{ day: time.slice(0, 10), date: time.slice(0, 10), create_time: time.slice(5, 16) },
  };
}

/**
 * The range comes as JSON text: "[25,35]" gives 25 to 35, "[25]" gives 25 to 200, and an empty or
 * missing one 0 to 200.
 */
function ageRange(age: unknown): [number, number] {
  const range: unknown = typeof age === 'string' && age ? JSON.parse(age) : [];
  const [from = 0, to = 200] = Array.isArray(range) ? range.map(Number) : [];
  return [from, to];
}

const printed = { colour: '#22262b', ink: '#ffffff', head: 'plain', title: 'line' } as const;

export const receivedApplications: Endpoints = {
  'POST /v3/company/casting/date': ({ db, user, body }) => {
    const { keywords, education, sex, job_id } = body;
    const [from, to] = ageRange(body.age);
    const found = applicationsTo(db, employerOf(db, user)).filter((one) => {
      const document = resumeOf(db, one);
      // A resume without an age counts as 0 and so drops out once a lower limit is asked for.
      // Applications whose resume is not found drop out below, which listed() relies on.
      const age: number = document?.resume.age ?? 0;
      return (
        document &&
        (!job_id || one.job_id === job_id) &&
        age >= from &&
        age <= to &&
        suits(document, { keywords, education, sex })
      );
    });
    return byDay(
      found.map((one) => listed(db, one)),
      body,
    );
  },

  'GET /v3/company/casting/jobs': ({ db, user }) => {
    const company = employerOf(db, user);
    const own = jobs(db).filter(({ company_id }) => company_id === company?.id);
    // Online jobs come first; the sort is stable, so the rest of the order stays.
    own.sort((one, other) => Number(other.status === ONLINE) - Number(one.status === ONLINE));
    return own.map((job) => ({ id: job.id, title: job.title, ...payOf(job), status: job.status }));
  },

  'GET /cdn/applied/:file': withoutSignature(async ({ db, params: { file = '' } }) => {
    // parseInt stops at the dot: "2001.pdf" asks for resume 2001.
    const document = resumeOf(db, { resume_id: Number.parseInt(file, 10) });
    if (!document) return reply({ error: 'no such file' }, { httpStatus: 404 });
    const pdf = files(db).get(file) ?? (await drawPdf(resumeDocument(document, '', printed)));
    files(db).set(file, pdf);
    return reply(pdf, { headers: { 'content-type': 'application/pdf' } });
  }),
};
