import { DAY } from '../kit/time.ts';
import { type Application, applications, isRead, processOf } from '../jobs/ownLists.ts';
import { timeText } from '../kit/time.ts';
import { byDay } from '../kit/paging.ts';
import { type Db, table } from '../http/db.ts';
import { employerOf } from './data.ts';
import { type Endpoints, type Fields, reply, withoutSignature } from '../http/endpoints.ts';
import { jobOf, jobs } from '../jobs/data.ts';
import { type Person, people } from '../people/data.ts';
import { drawPdf } from '../kit/printing.ts';
import { resumeDocument } from '../resumes/resumeDocument.ts';
import { attachmentsOf } from '../resumes/data.ts';
import { CDN_URL } from '../http/settings.ts';
import { files } from '../http/files.ts';
import { personBrief, resumeOf, suits } from './talent.ts';
import { seedDeeds } from './talentInteractions.ts';

/** People without an account here apply too. Older applications were read, the newest wait for it. */
const seeded = table((db): Application[] => {
  const accounts = new Set(people(db).map(({ id }) => id));
  return seedDeeds(
    75_001,
    9,
    130,
  )(db).flatMap(({ id, resume_id, job_id, at }) => {
    const user_id: number = resumeOf(db, { resume_id })!.resume.user_id;
    const attachment_id = id % 3 === 1 ? id : 0;
    const read_at = at < Date.now() - 1.5 * DAY ? at + DAY : null;
    return accounts.has(user_id) ? [] : [{ id, user_id, job_id, attachment_id, resume_id, at, read_at }];
  });
});

/** What a company's jobs have received, the newest first. */
export function applicationsTo(db: Db, company: Fields | undefined): Application[] {
  const isOwn = ({ job_id }: Application) => company !== undefined && jobOf(db, job_id)?.company_id === company.id;
  return [...applications(db), ...seeded(db)].filter(isOwn).sort((one, other) => other.at - one.at);
}

/** Their file, if one came along. Those of people without an account are printed when somebody opens them. */
export function attachmentOf(db: Db, { attachment_id, user_id, resume_id, at }: Application): Fields | null {
  if (!attachment_id) return null;
  const own = attachmentsOf(db, { id: user_id } as Person).find(({ id }) => id === attachment_id);
  if (own) return { ...own, user_id };
  const name = resumeOf(db, { resume_id })?.resume.real_name;
  const time = timeText(at - DAY);
  return {
    ...{ id: attachment_id, user_id, file_origin_name: `${name}的简历.pdf`, file_name: `${resume_id}.pdf` },
    ...{ file_type: 'pdf', file_size: '186KB', file_path: `${CDN_URL}applied/${resume_id}.pdf`, status: 1 },
    ...{ create_time: time, update_time: time },
  };
}

function listed(db: Db, application: Application) {
  const { age, ...person } = personBrief(resumeOf(db, application)!);
  const time = timeText(application.at);
  return {
    ...{ ...person, ...processOf(db, application), age: age ? `${age}岁` : '' },
    ...{ day: time.slice(0, 10), date: time.slice(0, 10), create_time: time.slice(5, 16) },
  };
}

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
    own.sort((one, other) => Number(other.status === 1) - Number(one.status === 1));
    return own.map(({ id, title, salary, status }) => ({ id, title, salary, status }));
  },

  'GET /cdn/applied/:file': withoutSignature(async ({ db, params: { file = '' } }) => {
    const document = resumeOf(db, { resume_id: Number.parseInt(file, 10) });
    if (!document) return reply({ error: 'no such file' }, { httpStatus: 404 });
    const pdf = files(db).get(file) ?? (await drawPdf(resumeDocument(document, '', printed)));
    files(db).set(file, pdf);
    return reply(pdf, { headers: { 'content-type': 'application/pdf' } });
  }),
};

/** The recruiter opens one: from then on the candidate sees that it was read. */
export function readApplication(application: Application): void {
  if (!isRead(application)) application.read_at = Date.now();
}
