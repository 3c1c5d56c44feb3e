import { DAY } from '../kit/time.ts';
import { candidateImUid, employerImUid } from '../../src/im/records.ts';
import { type Chat, chats, otherSide, peerOf, visibleMessages } from './data.ts';
import { timeText } from '../kit/time.ts';
import { byDay } from '../kit/paging.ts';
import { favouriteOf, savedJob } from '../jobs/ownLists.ts';
import { type Db, table } from '../http/db.ts';
import type { Endpoints, Fields } from '../http/endpoints.ts';
import type { Job } from '../jobs/seeds.ts';
import { jobOf, jobs } from '../jobs/data.ts';
import type { Person } from '../people/data.ts';
import { personBrief, resumeOf } from '../employer/talent.ts';

/** A page counts days, and a busy recruiter has many people in each. */
const DAYS_ON_PAGE = 8;

const idOf = (uid: string) => Number(uid.replaceAll(/\D/g, ''));

/** Fixed from the beginning, so that a chat stays about the same job when others are published. */
const firstJobs = table((db) => {
  const byRecruiter = new Map<number, number[]>();
  for (const { id, user_id, status } of jobs(db)) {
    if (status === 1) byRecruiter.set(user_id, [...(byRecruiter.get(user_id) ?? []), id]);
  }
  return byRecruiter;
});

/** The job that the first card names; a chat without cards is about one of the recruiter's own. */
function jobOfChat(db: Db, { members, messages }: Chat): Job | undefined {
  const named = messages.find(({ content }) => content.payload?.job_id)?.content.payload.job_id;
  const recruiter = members.find((uid) => uid === employerImUid(idOf(uid))) ?? '';
  const candidate = members.find((uid) => uid !== recruiter) ?? '';
  const own = firstJobs(db).get(idOf(recruiter)) ?? [];
  return jobOf(db, named ?? own[idOf(candidate) % own.length]);
}

/** Chats in which something was said, with the time at which they began. */
export const talksOf = (db: Db, uid: string) =>
  chats(db)
    .filter((chat) => !chat.notice && chat.members.includes(uid) && visibleMessages(chat, uid).length > 0)
    .map((chat, index) => ({ id: 64_001 + index, chat, began: chat.messages[0]!.at, job: jobOfChat(db, chat) }));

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
  const { employers, ...facts } = nurseOf(db, idOf(uid));
  const created_at = timeText(began);
  return {
    ...{ id, user_id: idOf(uid), job_id: job?.id, job_title: job?.title, company_id: job?.company_id },
    ...{ company_user_id: recruiter.id, real_name: peer?.name ?? '', avatar: peer?.avatar ?? '', ...facts },
    ...{ resume_tags: [], day: created_at.slice(0, 10), date: created_at.slice(0, 10), created_at },
    ...{ updated_at: timeText(chat.messages.at(-1)!.at), employers: employers as string[] },
  };
}

export const chatHistory: Endpoints = {
  'GET /v1/candidate/im/chat/history/date': ({ db, user, query }) => {
    const talks = talksOf(db, candidateImUid(user.id)).sort((a, b) => b.began - a.began);
    const entries = talks.flatMap(({ id, began, job }) =>
      job ? savedJob(db, favouriteOf(id, user.id, job, began)) : [],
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
