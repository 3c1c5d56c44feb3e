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

export const workplaceOf = (db: Db, { id }: Pick<Person, 'id'>): Workplace | undefined =>
  workplaces(db).find(({ members }) => members.includes(id));

export const employerOf = (db: Db, user: Pick<Person, 'id'>): Fields | undefined => workplaceOf(db, user)?.company;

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

/** The place that candidates read on the company's page, as an address. */
export const shownAddress = (company: Fields): Fields => ({
  id: company.id,
  company_id: company.id,
  province_id: company.province_id,
  city_id: company.city_id,
  area_id: company.area_id,
  ...placeOf(company),
  is_default: 1,
  detail: company.address,
  lon: null,
  lat: null,
});

const westCampus = { id: 4051, area_id: 330110, is_default: 0, detail: '文澜路66号仁和医院西院区门诊楼2楼' };

/** Where the companies' people work; the first place is the usual one. */
export const workAddresses = table((): Fields[] =>
  seedWorkplaces().flatMap(({ company }) => {
    const usual = shownAddress(company);
    return [usual, { ...usual, ...westCampus, ...placeOf({ ...usual, ...westCampus }) }];
  }),
);
