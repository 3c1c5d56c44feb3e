import { INSIGHT_PRICE, isMember, unlockedJobs } from '../billing/data.ts';
import type { Endpoints } from '../http/endpoints.ts';
import { knownJob } from './data.ts';

/** What candidates can learn of a job before and after they apply. */
export const jobInsight: Endpoints = {
  'GET /v1/candidate/jobs/:id/insight': ({ db, user, params }) => {
    const job = knownJob(db, params.id);
    const total = job.resume_all;
    // So few say nothing of how fast an employer is.
    const low_volume = total < 5;
    const is_member = isMember(db, user.id);
    const isOpen = is_member || unlockedJobs(db).has(`${user.id} ${job.id}`);
    // Employers are of different kinds; each stays what it is.
    const slowness = job.company_id % 6;
    return {
      job_id: job.id,
      window_days: 90,
      is_member,
      casting: {
        ...{ total, readed: Math.round(total * 0.7), passed: Math.round(total * 0.2), quantity: job.quantity },
        ...{ low_volume, hint: '' },
        competition_label: total > 10 * job.quantity ? '竞争较激烈' : '竞争适中',
      },
      pace: {
        locked: !isOpen,
        available: !low_volume,
        ...(isOpen && {
          ...{ avg_days: 2 + slowness, pct_7d: 92 - 8 * slowness, pct_30d: 98, sample_size: total },
          label: slowness < 3 ? '通常一周内就会处理简历' : '处理简历需要一些时间',
        }),
      },
      single_price: INSIGHT_PRICE,
      single_validity_days: 30,
    };
  },
};
