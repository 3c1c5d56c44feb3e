import { isMember } from '../billing/data.ts';
import { companyOf } from '../employer/data.ts';
import type { Db } from '../http/db.ts';
import type { Endpoints } from '../http/endpoints.ts';
import type { Person } from '../people/data.ts';
import { hasBlocked, resumes } from '../resumes/data.ts';
import { knownJob, similarJobs } from './data.ts';
import { applications } from './ownLists.ts';
import type { Job } from './seeds.ts';

const MOST_ALTERNATIVES = 5;

/** Where fewer people apply. */
const quieterJobs = (db: Db, user: Person, job: Job): Job[] =>
  similarJobs(db, job)
    .filter(({ resume_all }) => resume_all < job.resume_all)
    .filter(({ company_id }) => !hasBlocked(resumes(db).get(user.id), companyOf(db, company_id) ?? {}))
    .sort((one, other) => one.resume_all - other.resume_all)
    .slice(0, MOST_ALTERNATIVES);

/** Splits a number of people by shares that add up to 1; whom rounding leaves over goes to the first. */
function split(people: number, shares: Record<string, number>): Record<string, number> {
  const counts = Object.entries(shares).map(([key, share]): [string, number] => [key, Math.floor(people * share)]);
  const left = people - counts.reduce((sum, [, count]) => sum + count, 0);
  if (counts[0]) counts[0][1] += left;
  return Object.fromEntries(counts);
}

/** Who else applies, and where else one could. */
export const jobPeers: Endpoints = {
  'GET /v1/candidate/jobs/:id/alternatives': (call) => {
    const job = knownJob(call.db, call.params.id);
    const found = quieterJobs(call.db, call.user, job);
    const is_member = isMember(call.db, call.user.id);
    const list = found.map(({ id, title, company_id, quantity, resume_all }) => ({
      ...{ job_id: id, title, company_id, company_title: companyOf(call.db, company_id)?.name, quantity },
      ...{ casting_total: resume_all, same_company: company_id === job.company_id },
    }));
    return { job_id: job.id, is_member, locked: !is_member, available: found.length > 0, list: is_member ? list : [] };
  },
  'GET /v1/candidate/jobs/:id/peers': (call) => {
    const job = knownJob(call.db, call.params.id);
    const is_member = isMember(call.db, call.user.id);
    const sample_size = job.resume_all * 2 + applications(call.db).filter(({ job_id }) => job_id === job.id).length;
    const peers = {
      education: split(sample_size, { bachelor: 0.46, college: 0.38, below_college: 0.09, master: 0.07 }),
      experience: split(sample_size, { '3_5': 0.34, '1_3': 0.28, '5_10': 0.2, student: 0.13, '10_plus': 0.05 }),
      salary: split(sample_size, { '6000_10000': 0.52, '3000_6000': 0.24, '10000_20000': 0.16, negotiable: 0.08 }),
      certificate: split(sample_size, { has: 0.88, none: 0.12 }),
    };
    return {
      ...{ job_id: job.id, window_days: 90, is_member, locked: !is_member, available: sample_size > 0 },
      ...{ sample_size, processed: Math.round(sample_size * 0.12), ...(is_member && { peers }) },
    };
  },
};
