/*
 * Gathers dated happenings around a recruiter's jobs from chats, interviews, events and deeds, and
 * counts them for the dashboard and the weekly report. `happenings` puts them all into one flat
 * list, limited to the company, the asked job and the time since registration. `between` and
 * `count` then cut that list by day and add it up for each metric, and `series` does so day by
 * day. Days are year-month-day text throughout, so that comparing strings compares dates.
 */
import { employerImUid, userIdOf } from '../../src/records/imAccounts.ts';
import { lookupEducationLabel, lookupExperienceLabel, salaryRangeLabel } from '../../src/records/options.ts';
import { ONLINE } from '../../src/subjects/jobs/jobStatus.ts';
import { chats } from '../chats/data.ts';
import { type Db, table } from '../http/db.ts';
import { type Call, type Endpoints, type Fields, refuse } from '../http/endpoints.ts';
import { interviewsOf } from '../interviews/data.ts';
import { jobOf, jobs } from '../jobs/data.ts';
import { payText } from '../jobs/pay.ts';
import type { Job } from '../jobs/seeds.ts';
import { createDice } from '../kit/dice.ts';
import { DAY, dayOf } from '../kit/time.ts';
import type { Person } from '../people/data.ts';
import { allResumes } from '../resumes/data.ts';
import { experienceOf } from '../resumes/experience.ts';
import { events } from '../settings/data.ts';
import { workplaceOf } from './data.ts';
import { applicationsTo, jobViewsOf, paidResumes, resumeViewsOf } from './deeds.ts';
import { seedWorkplaces } from './seeds.ts';

/** Something that counts for a day of a recruiter's figures. */
interface Happening {
  metric: string;
  job_id: number;
  day: string;
  /** Whose resume; without one nobody knows who it was. */
  resume_id?: number;
  /** How often, when it is more than once. */
  times?: number;
}

/**
 * The order here is the order of the keys in each answer. `count` goes through this list, so a
 * metric without happenings still appears with 0, and one that is missing here is not counted.
 */
const METRICS = [
  ...['job_impression', 'view_resume', 'viewed_me', 'b2chat', 'c2chat', 'chatted', 'casting', 'unlock_resume'],
  ...['send_interview_invitation', 'accept_interview'],
];
/** Of these a person counts once, however often it happened. */
const OF_PEOPLE = ['view_resume', 'viewed_me', 'chatted'];
/**
 * Date-only text is read as UTC midnight and written back in UTC, so the server's time zone cannot
 * shift the day. Negative days go back: 2026-03-01 with -1 gives 2026-02-28.
 */
const dayAfter = (day: string, days: number): string =>
  new Date(Date.parse(day) + days * DAY).toISOString().slice(0, 10);

const FEWEST_SHOWN = 12;
const SHOWN_FOR = 70;

/** How often each online job was shown before this service began to count; at weekends fewer look for work. */
const shownBefore = table((db): Happening[] => {
  // `table` runs this once for each service, so the draws and the 70 days stay as they were at the
  // first reading. Days that begin later have only recorded events.
  const dice = createDice(81);
  const employers = new Set(seedWorkplaces().map(({ company }) => company.id));
  const isSeeded = ({ company_id, job_desc }: Job) => employers.has(company_id) && job_desc === undefined;
  const online = jobs(db).filter((job) => isSeeded(job) && job.status === ONLINE);
  return online.flatMap(({ id, view_count }) =>
    Array.from({ length: SHOWN_FOR }, (_, ago) => {
      const day = dayOf(Date.now() - ago * DAY);
      const isWeekend = [0, 6].includes(new Date(day).getUTCDay());
      // The root keeps popular jobs from running far ahead: 400 views make the draw `below(40)`.
      // Weekdays double the draw but not the base, so a draw of 15 gives 27 at a weekend and 42
      // otherwise.
      const times = FEWEST_SHOWN + dice.below(20 + Math.sqrt(view_count)) * (isWeekend ? 1 : 2);
      return { metric: 'job_impression', job_id: id, day, times };
    }),
  );
});

/**
 * Event times are in seconds, hence the 1000. An event without a job gets NaN as its `job_id`,
 * which `happenings` drops because no own job has that id.
 */
const shownSince = (db: Db): Happening[] =>
  events(db)
    .filter(({ event }) => event === 'job_impression')
    .map(({ properties, ts }) => ({
      metric: 'job_impression',
      job_id: Number(properties?.job_id),
      day: dayOf(Number(ts) * 1000),
    }));

/** Who wrote first, and every day on which the two went on talking. */
function talksOf(db: Db, { id }: Person, resumeIds: Map<number, number>): Happening[] {
  const own = employerImUid(id);
  return chats(db).flatMap(({ members, messages, job_id = 0, notice }) => {
    const [first] = messages;
    const peer = members.find((member) => member !== own);
    if (!members.includes(own) || notice || !first || !peer) return [];
    const resume_id = resumeIds.get(userIdOf(peer));
    // The first message from the other side. Talking counts only from there on, so a chat without
    // an answer gives its opening and no 'chatted' at all.
    const answer = messages.findIndex(({ from_uid }) => from_uid !== first.from_uid);
    const days = answer < 0 ? [] : messages.slice(answer).map(({ at }) => dayOf(at));
    // The set leaves one 'chatted' for each day: an answer and two more messages on 3 March and
    // one on 5 March make two.
    return [
      { metric: first.from_uid === own ? 'b2chat' : 'c2chat', day: dayOf(first.at), job_id, resume_id },
      ...[...new Set(days)].map((day) => ({ metric: 'chatted', day, job_id, resume_id })),
    ];
  });
}

/** All that happened around the recruiter's jobs since they are here; with an id, around this one. */
function happenings({ db, user, query }: Call): Happening[] {
  const company = workplaceOf(db, user)?.company;
  // A missing or unreadable id becomes 0, which stands for all jobs.
  const wanted = Number(query.job_id) || 0;
  // A job of another company gets the same answer as one that does not exist.
  if (wanted && (!company || jobOf(db, wanted)?.company_id !== company.id)) throw refuse(404, '职位不存在或已删除');
  const own = new Set(jobs(db).flatMap(({ id, company_id }) => (company_id === company?.id ? [id] : [])));
  // Chats know people by account, while the figures tell them apart by resume, so `talksOf` needs
  // this way across.
  const resumeIds = new Map(allResumes(db).map(({ resume }) => [resume.user_id as number, resume.id as number]));

  const asHappenings = (metric: string, deeds: readonly { job_id: number; resume_id: number; at: number }[]) =>
    deeds.map(({ job_id, resume_id, at }) => ({ metric, job_id, resume_id, day: dayOf(at) }));
  const invitations = interviewsOf(db, user).flatMap(({ job_id, resume_id, created, answer, answered }) => [
    { metric: 'send_interview_invitation', job_id, resume_id, day: created.slice(0, 10) },
    ...(answer === 'accepted' ? [{ metric: 'accept_interview', job_id, resume_id, day: answered.slice(0, 10) }] : []),
  ]);
  // Impressions are gathered for every company's jobs and need the check against `own`; the other
  // sources are already asked for this user or company. The last filter also cuts off seeded days
  // from before the recruiter registered.
  return [
    ...[...shownBefore(db), ...shownSince(db)].filter(({ job_id }) => own.has(job_id)),
    ...asHappenings('viewed_me', jobViewsOf(db, user)),
    ...asHappenings('view_resume', resumeViewsOf(db, user)),
    ...talksOf(db, user, resumeIds),
    ...asHappenings('casting', applicationsTo(db, company)),
    ...asHappenings('unlock_resume', paidResumes(db, user)),
    ...invitations,
  ].filter(({ job_id, day }) => (!wanted || job_id === wanted) && day >= dayOf(user.registered));
}

/**
 * Both ends belong to the time.
 */
const between = (all: readonly Happening[], start: string, end: string) =>
  all.filter(({ day }) => day >= start && day <= end);

/** Each metric's count in a time. */
function count(all: readonly Happening[], start: string, end = start): Record<string, number> {
  const found = between(all, start, end);
  return Object.fromEntries(
    METRICS.map((key) => {
      const own = found.filter(({ metric }) => metric === key);
      const total = own.reduce((sum, { times = 1 }) => sum + times, 0);
      // Somebody whose resume was opened on Monday and on Tuesday counts once on each day, but
      // also only once for the week. The week's figure can therefore be lower than the sum of its
      // days.
      return [key, OF_PEOPLE.includes(key) ? new Set(own.map(({ resume_id }) => resume_id)).size : total];
    }),
  );
}

const A_DAY = /^\d{4}-\d\d-\d\d$/;

function dayIn(value: string | undefined, otherwise: string): string {
  if (!value) return otherwise;
  // The pattern checks the shape only; 2026-13-01 passes it and is caught by the parsing.
  if (!A_DAY.test(value) || Number.isNaN(Date.parse(value))) throw refuse(400, '日期格式不正确');
  return value;
}

const MOST_DAYS = 31;

function daysFrom(start: string, end: string): string[] {
  // Both ends count, so 1 to 7 March gives 6 + 1 = 7 days. A longer time keeps its first 31 days,
  // and an end before the start gives an empty list.
  const length = Math.min((Date.parse(end) - Date.parse(start)) / DAY + 1, MOST_DAYS);
  return Array.from({ length: Math.max(length, 0) }, (_, index) => dayAfter(start, index));
}

const series = (all: readonly Happening[], start: string, end: string) =>
  daysFrom(start, end).map((date) => ({ date, metrics: count(all, date) }));

/**
 * `getUTCDay` starts with Sunday as 0. Adding 6 modulo 7 turns that into days since Monday:
 * Wednesday 3 becomes 2, and Sunday 0 becomes 6.
 */
const mondayOf = (day: string): string => dayAfter(day, -((new Date(day).getUTCDay() + 6) % 7));

/** The asked week, which must be over. */
function weekOf({ query }: Call) {
  const start = dayIn(query.week_start, dayAfter(mondayOf(dayOf()), -7));
  // Days other than a Monday are refused, not moved to one, and so is the current week.
  if (start !== mondayOf(start) || start >= mondayOf(dayOf())) throw refuse(400, '请选择已结束的自然周');
  return { start, end: dayAfter(start, 6) };
}

type Bucket = [label: string, codes: number[]];

const years: Bucket[] = [
  ...[1, 2, 3, 4, 5].map((code): Bucket => [lookupExperienceLabel(code), [code]]),
  ['10年以上', [6, 7, 8]],
];
const educations = [2, 3, 4, 5, 6].map((code): Bucket => [lookupEducationLabel(code), [code]]);
const salaries: Bucket[] = [
  ['6K以下', [1, 2, 3, 4]],
  ...[5, 6, 7].map((code): Bucket => [salaryRangeLabel(code), [code]]),
  ['15K以上', [8, 9, 10, 11]],
  ['面议', [0]],
];

/**
 * Somebody whose code stands in no bucket, such as education 1, is in the audience's `total` but
 * in none of its counts.
 */
const distribute = (people: readonly Fields[], buckets: readonly Bucket[], codeOf: (person: Fields) => number) =>
  buckets.map(([label, codes]) => ({ label, count: people.filter((one) => codes.includes(codeOf(one))).length }));

/** What brings somebody into each of the report's lists. */
const audiences = {
  view: ['view_resume', 'viewed_me'],
  chat: ['b2chat', 'c2chat', 'chatted'],
  cast: ['casting'],
  interview: ['send_interview_invitation', 'accept_interview'],
};

function audienceOf(db: Db, all: readonly Happening[], metrics: readonly string[]) {
  // A set, so that somebody who both viewed and was viewed is one person in the list. Happenings
  // without a resume match nobody below.
  const ids = new Set(all.filter(({ metric }) => metrics.includes(metric)).map(({ resume_id }) => resume_id));
  const people = allResumes(db).filter(({ resume }) => ids.has(resume.id));
  return {
    total: people.length,
    work_year: distribute(people, years, experienceOf),
    education: distribute(people, educations, ({ resume }) => resume.education),
    salary: distribute(people, salaries, ({ resume }) => resume.job_salary),
  };
}

/** How the recruitment goes, worked out from what has happened to the company's jobs. */
export const recruitmentFigures: Endpoints = {
  'GET /v1/company/analytics/dashboard/summary': (call) => {
    const all = happenings(call);
    const date = dayIn(call.query.date, dayOf());
    const [metrics, yesterday] = [count(all, date), count(all, dayAfter(date, -1))];
    // Negative where the day before had more. Both sides have every key, because `count` fills in
    // all of METRICS.
    const diff = Object.fromEntries(METRICS.map((key) => [key, metrics[key]! - yesterday[key]!]));
    return { date, metrics, yesterday, diff };
  },

  'GET /v1/company/analytics/dashboard/trend': (call) => {
    const end = dayIn(call.query.end, dayOf());
    const start = dayIn(call.query.start, dayAfter(end, -6));
    return { start, end, job_id: Number(call.query.job_id) || 0, series: series(happenings(call), start, end) };
  },

  'GET /v1/company/analytics/report/periods': (call) => {
    // Text sorts by date here, so the first is the earliest; with no happenings it is today and
    // `weeks` stays empty.
    const [earliest_date = dayOf()] = happenings(call)
      .map(({ day }) => day)
      .sort();
    const weeks: string[] = [];
    let monday = dayAfter(mondayOf(dayOf()), -7);
    // Newest first, down to the week that holds the earliest day. If that is Wednesday 2026-03-11,
    // the week of 03-09 is still listed, while the one of 03-02 ended on 03-08 and stops the loop.
    while (dayAfter(monday, 6) >= earliest_date) {
      weeks.push(monday);
      monday = dayAfter(monday, -7);
    }
    // A week belongs to the month of its Monday: the one from 2026-03-30 counts for March.
    return { earliest_date, weeks, months: [...new Set(weeks.map((monday) => monday.slice(0, 7)))] };
  },

  'GET /v1/company/analytics/report/weekly': (call) => {
    const all = happenings(call);
    const { start, end } = weekOf(call);
    const [prev_start, prev_end] = [dayAfter(start, -7), dayAfter(start, -1)];
    return {
      ...{ period: 'week', start, end, prev_start, prev_end, job_id: Number(call.query.job_id) || 0 },
      metrics: count(all, start, end),
      prev: count(all, prev_start, prev_end),
      detail: series(all, start, end),
    };
  },

  'GET /v1/company/analytics/report/weekly/audience': (call) => {
    const { start, end } = weekOf(call);
    const all = between(happenings(call), start, end);
    // Without a job the lists cover all of the company's jobs, `job_id` is 0 and no requirement is
    // described.
    const job = jobOf(call.db, call.query.job_id);
    const tabs = Object.entries(audiences).map(([key, metrics]) => [key, audienceOf(call.db, all, metrics)]);
    return {
      ...{ start, end, job_id: job?.id ?? 0, tabs: Object.fromEntries(tabs) },
      requirement: job && {
        education: lookupEducationLabel(job.education),
        experience: lookupExperienceLabel(job.experience),
        salary: payText(job),
      },
    };
  },
};
