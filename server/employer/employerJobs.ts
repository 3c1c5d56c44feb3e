import { workplaces } from './companies.ts';
import { type Db, table } from '../http/db.ts';
import type { Endpoints, Fields } from '../http/endpoints.ts';
import { jobs } from '../jobs/data.ts';
import { placeOf } from '../kit/places.ts';
import type { Person } from '../people/data.ts';

export const employerOf = (db: Db, { id }: Person): Fields | undefined =>
  workplaces(db).find(({ members }) => members.includes(id))?.company;

/** Where the companies' people work; the first place is the usual one. */
export const workAddresses = table((db): Fields[] =>
  workplaces(db).flatMap(({ company }) => {
    if (!company.address) return [];
    const address = (id: number, area_id: number, detail: string) => {
      const place = { province_id: company.province_id, city_id: company.city_id, area_id };
      const is_default = area_id === company.area_id ? 1 : 0;
      return { id, company_id: company.id, ...place, ...placeOf(place), is_default, detail, lon: null, lat: null };
    };
    return [
      address(company.id, company.area_id, company.address),
      address(company.id + 50, 330110, '文澜路66号仁和医院西院区门诊楼2楼'),
    ];
  }),
);

const everything = <T>(list: T[]) => ({ page: 1, total: list.length, page_size: Math.max(list.length, 20), list });

export const employerJobs: Endpoints = {
  'GET /v3/company/jobs/all_online': ({ db, user }) => {
    const company = employerOf(db, user);
    const online = jobs(db).filter(({ company_id, status }) => company_id === company?.id && status === 1);
    const place = workAddresses(db).find(({ id }) => id === company?.id);
    return everything(
      online.map(({ id, title, salary, education, experience, quick, address = place }) => ({
        ...{ ...address, id, source: 1, title, salary, education, experience, quick },
        ...{ label: 0, profess: '', rmd: 0, hot: 0, address_id: address?.id, towncode: 0, township: '' },
      })),
    );
  },
  'GET /v3/company/addresses': ({ db, user }) =>
    everything(workAddresses(db).filter(({ company_id }) => company_id === employerOf(db, user)?.id)),
};
