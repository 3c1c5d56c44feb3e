import { type Db, table } from '../http/db.ts';
import { type Fields, refuse } from '../http/endpoints.ts';
import { placeOf } from '../kit/places.ts';
import type { Person } from '../people/data.ts';
import { seedEmployers, seedWorkplaces } from './seeds.ts';

export interface Workplace {
  /** The recruiters who hire for it. */
  members: number[];
  company: Fields;
  certification: Fields | null;
  albums: Fields[];
  jobs: Record<string, number>[] | null;
}

export const workplaces = table(seedWorkplaces);

export const workplaceOf = (db: Db, { id }: Person): Workplace | undefined =>
  workplaces(db).find(({ members }) => members.includes(id));

export const employerOf = (db: Db, user: Person): Fields | undefined => workplaceOf(db, user)?.company;

export function ownWorkplace(db: Db, user: Person): Workplace {
  const workplace = workplaceOf(db, user);
  if (!workplace) throw refuse(5001, '未创建单位信息');
  return workplace;
}

export const seededEmployers = seedEmployers();
const seededById = new Map(seededEmployers.map((company) => [company.id as number, company]));

export const companyOf = (db: Db, id: number): Fields | undefined =>
  workplaces(db).find(({ company }) => company.id === id)?.company ?? seededById.get(id);

/** Whether candidates find what they ask for first. */
export const isComplete = ({ logo, company_size, company_desc, benefit, work_time_begin }: Fields): boolean =>
  Boolean(logo && company_size && company_desc && benefit?.length && work_time_begin);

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
