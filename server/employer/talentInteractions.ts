/*
 * Answers a recruiter's lists of people: who kept their jobs, who looked at them, and whose
 * resumes they read. Deeds are gathered first, those of hidden people are taken out of the first
 * two lists, and `listed` turns one page into rows. It also remembers when the list was opened, so
 * that newer entries stand out next time.
 */
import { type Db, table } from '../http/db.ts';
import type { Endpoints, Fields, Handler } from '../http/endpoints.ts';
import { jobOf } from '../jobs/data.ts';
import { viewsByDay } from '../jobs/interests.ts';
import { favouriteJobs } from '../jobs/ownLists.ts';
import { pageOf } from '../kit/paging.ts';
import { DAY, timeText } from '../kit/time.ts';
import type { Person } from '../people/data.ts';
import { resumeOf } from '../resumes/data.ts';
import { employerOf } from './data.ts';
import { type Deed, deedsOf, jobViewsOf, resumeViewsOf, seedDeeds } from './deeds.ts';
import { isShownTo, personBrief } from './talent.ts';

const keepers = table(seedDeeds(71_001, 17, 64));

/** When each recruiter last opened a list. */
const lastLooks = table(() => new Map<string, number>());

function listed(db: Db, user: Person, name: string, deeds: Deed[], query: Fields) {
  const key = `${user.id} ${name}`;
  // Read before page 1 stores the new time below; otherwise nothing on that page could be new. At
  // the first opening, the last day counts as new.
  const since = lastLooks(db).get(key) ?? Date.now() - DAY;
  const page = pageOf(deeds, query);
  if (page.page === 1) lastLooks(db).set(key, Date.now());
  return {
    ...page,
    list: page.list.map(({ id, resume_id, job_id, company_id, at }) => {
      const time = timeText(at);
      // 0 marks what is new: after a look at 10:00, a deed from 10:05 gets 0 and one from 09:50
      // gets 1.
      const flashed = at > since ? 0 : 1;
      // The underscored names only take these three fields out of the row.
      const { age: _, sex: __, education_latest: ___, ...person } = personBrief(resumeOf(db, { resume_id })!);
      return {
        ...{ ...person, id, job_id, job_title: jobOf(db, job_id)?.title ?? '', company_id, company_user_id: user.id },
        ...{ readed: 1, flashed, readed_company: 1, flashed_company: flashed },
        ...{ day: time.slice(0, 10), date: time.slice(5, 16), created_at: time, updated_at: time },
      };
    }),
  };
}

/** Whoever hides from the company stays unseen, also when they look at its jobs. */
function shownDeeds(db: Db, user: Person, deeds: Deed[]): Deed[] {
  const company = employerOf(db, user) ?? {};
  return deeds.filter(({ resume_id }) => isShownTo(db, resumeOf(db, { resume_id })!, company));
}

const viewedMe: Handler = ({ db, user, body }) => {
  // Filtered before paging, so that the pages and `stat` speak of the same people.
  const deeds = shownDeeds(db, user, jobViewsOf(db, user));
  return { ...listed(db, user, 'viewers', deeds, body), stat: viewsByDay(deeds) };
};

/** Who is interested in whom, for recruiters. */
export const talentInteractions: Endpoints = {
  'POST /v3/collection/company/collect_me/index': ({ db, user, body }) =>
    listed(db, user, 'keepers', shownDeeds(db, user, deedsOf(db, user, keepers(db), favouriteJobs(db))), body),
  'POST /v3/history/company/view_me/index': viewedMe,
  'POST /v3/history/company/view_resume/index': ({ db, user, body }) =>
    listed(db, user, 'read', resumeViewsOf(db, user), body),
};
