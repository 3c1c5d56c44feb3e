import { timeText } from '../kit/time.ts';
import { table } from '../http/db.ts';
import { seedDeeds } from './deeds.ts';
import { resumeOf } from '../resumes/data.ts';
import { people } from '../people/data.ts';
import { jobOf } from '../jobs/data.ts';
import { isRead } from '../jobs/ownLists.ts';
import { attachmentsOf } from '../resumes/data.ts';
import { applications } from '../jobs/ownLists.ts';
import type { Person } from '../people/data.ts';
import type { Fields } from '../http/endpoints.ts';
import type { Db } from '../http/db.ts';
import { DAY } from '../kit/time.ts';
import { CDN_URL } from '../http/settings.ts';
import type { Application } from '../jobs/ownLists.ts';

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

/** The recruiter opens one: from then on the candidate sees that it was read. */
export function readApplication(application: Application): void {
  if (!isRead(application)) application.read_at = Date.now();
}
