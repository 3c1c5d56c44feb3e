import { candidateImUid, employerImUid, userIdOf } from '../../src/records/imAccounts.ts';
import { personBrief } from '../employer/talent.ts';
import type { Db } from '../http/db.ts';
import type { Endpoints, Fields } from '../http/endpoints.ts';
import { savedJob } from '../jobs/ownLists.ts';
import { byDay } from '../kit/paging.ts';
import { DAY, timeText } from '../kit/time.ts';
import type { Person } from '../people/data.ts';
import { resumeOf } from '../resumes/data.ts';
import { otherSide, peerOf } from './data.ts';
import { talksOf } from './talks.ts';

/** A page counts days, and a busy recruiter has many people in each. */
const DAYS_ON_PAGE = 8;

type Talk = ReturnType<typeof talksOf>[number];

/** What the resume says, and where the person has worked. */
function nurseOf(db: Db, userId: number): Fields {
  const document = resumeOf(db, { user_id: userId });
  const employers = (document?.job_history_list ?? []).map(({ company_name }: Fields) => company_name);
  return { ...(document && personBrief(document)), employers };
}

function personOf(db: Db, recruiter: Person, { id, chat, began, job }: Talk) {
  const uid = otherSide(chat, employerImUid(recruiter.id));
  const peer = peerOf(db, uid);
  const { employers, ...facts } = nurseOf(db, userIdOf(uid));
  const created_at = timeText(began);
  return {
    ...{ id, user_id: userIdOf(uid), job_id: job?.id, job_title: job?.title, company_id: job?.company_id },
    ...{ company_user_id: recruiter.id, real_name: peer?.name ?? '', avatar: peer?.avatar ?? '', ...facts },
    ...{ resume_tags: [], day: created_at.slice(0, 10), date: created_at.slice(0, 10), created_at },
    ...{ updated_at: timeText(chat.messages.at(-1)!.at), employers: employers as string[] },
  };
}

export const chatHistory: Endpoints = {
  'GET /v1/candidate/im/chat/history/date': ({ db, user, query }) => {
    const me = candidateImUid(user.id);
    const talks = talksOf(db, me).sort((a, b) => b.began - a.began);
    const entries = talks.flatMap(({ id, chat, began: at, job }) =>
      job ? savedJob(db, { id, user_id: user.id, job_id: job.id, at }, userIdOf(otherSide(chat, me))) : [],
    );
    return byDay(entries, { ...query, page_size: DAYS_ON_PAGE });
  },

  'GET /v1/employer/im/chat/history/date': ({ db, user, query }) => {
    const { job_id, day, sort } = query;
    const since = Number(day) > 0 ? Date.now() - Number(day) * DAY : 0;
    const found = talksOf(db, employerImUid(user.id))
      .filter(({ began, job }) => began >= since && (!Number(job_id) || job?.id === Number(job_id)))
      .sort((a, b) => (sort === '2' ? a.began - b.began : b.began - a.began))
      .map((talk) => personOf(db, user, talk))
      .map(({ employers: _, ...shown }) => shown);
    return byDay(found, { ...query, page_size: DAYS_ON_PAGE });
  },
  'GET /v1/employer/im/chat/history/search': ({ db, user, query }) => {
    const wanted = (query.keywords ?? '').trim();
    const people = talksOf(db, employerImUid(user.id)).map((talk) => personOf(db, user, talk));
    const shown = ({ employers, ...person }: (typeof people)[number]) => {
      const { id, user_id, avatar, real_name, resume_id, job_id, job_title, company_user_id } = person as Fields;
      const { created_at, updated_at } = person;
      return {
        ...{ id, user_id, avatar, real_name, resume_id, job_id, job_title, company_user_id },
        ...{ company_name: employers, created_at, updated_at },
      };
    };
    const found = (fits: (person: (typeof people)[number]) => boolean) =>
      wanted ? people.filter(fits).map(shown) : [];
    const name = found(({ real_name }) => real_name.includes(wanted));
    const company = found(({ employers }) => employers.some((employer) => employer.includes(wanted)));
    return { name, company, page: 1, page_size: 100, total: name.length + company.length };
  },
  'GET /v1/employer/im/chat/history/jobs': ({ db, user }) => {
    const about = talksOf(db, employerImUid(user.id)).flatMap(({ job }) => job ?? []);
    return [...new Set(about)].map(({ id, title, salary }) => ({ id, title, salary }));
  },
};
