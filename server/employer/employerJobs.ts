import type { Endpoints } from '../http/endpoints.ts';
import { openJobs } from '../jobs/data.ts';
import { payOf } from '../jobs/pay.ts';
import { addressOf } from '../jobs/shownJob.ts';
import { employerOf, workAddresses } from './data.ts';

const everything = <T>(list: T[]) => ({ page: 1, total: list.length, page_size: Math.max(list.length, 20), list });

export const employerJobs: Endpoints = {
  'GET /v3/company/jobs/all_online': ({ db, user }) => {
    const company = employerOf(db, user) ?? {};
    return everything(
      openJobs(db, company.id).map((job) => {
        const { id, title, education, experience, quick } = job;
        const address = addressOf(company, job);
        return {
          ...{ ...address, id, source: 1, title, ...payOf(job), education, experience, quick },
          ...{ label: 0, profess: '', rmd: 0, hot: 0, address_id: address.id, towncode: 0, township: '' },
        };
      }),
    );
  },
  'GET /v3/company/addresses': ({ db, user }) =>
    everything(workAddresses(db).filter(({ company_id }) => company_id === employerOf(db, user)?.id)),
};
