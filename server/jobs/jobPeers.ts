import { applications } from './ownLists.ts';
import type { Db } from '../http/db.ts';
import { type Call, type Endpoints, refuse } from '../http/endpoints.ts';
import type { Job } from './seeds.ts';
import { companyOf } from '../employer/data.ts';
import { jobOf, jobs } from './data.ts';
import { isMember } from '../billing/data.ts';

const MOST_ALTERNATIVES = 5;

function askedJob({ db, params }: Call): Job {
  const job = jobOf(db, params.id);
  if (!job) throw refuse(404, '职位不存在或已删除');
  return job;
}

/** The same kind of job in the same city, where fewer people apply. */
function quieterJobs(db: Db, job: Job): Job[] {
  const cityOf = ({ company_id }: Job) => companyOf(db, company_id)?.city_id;
  return jobs(db)
    .filter(({ id, status, categories, resume_all }) => {
      return id !== job.id && status === 1 && categories[0] === job.categories[0] && resume_all < job.resume_all;
    })
    .filter((other) => cityOf(other) === cityOf(job))
    .sort((one, other) => one.resume_all - other.resume_all)
    .slice(0, MOST_ALTERNATIVES);
}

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
    const job = askedJob(call);
    const found = quieterJobs(call.db, job);
    const is_member = isMember(call.db, call.user.id);
    const list = found.map(({ id, title, company_id, quantity, resume_all }) => ({
      ...{ job_id: id, title, company_id, company_title: companyOf(call.db, company_id)?.name, quantity },
      ...{ casting_total: resume_all, same_company: company_id === job.company_id },
    }));
    return { job_id: job.id, is_member, locked: !is_member, available: found.length > 0, list: is_member ? list : [] };
  },
  'GET /v1/candidate/jobs/:id/peers': (call) => {
    const job = askedJob(call);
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
