import {
  companyNatureLabel,
  companyScaleLabel,
  hospitalLevelLabel,
  lookupEducationLabel,
  lookupExperienceLabel,
  salaryRangeLabel,
} from '../../src/records/options.ts';
import { RegionTable } from '../../src/pickers/RegionTable.ts';
import { workplaces } from '../employer/companies.ts';
import { type Db, table } from '../http/db.ts';
import type { Fields } from '../http/endpoints.ts';
import { type Job, recruiterOf, seedEmployers, seedJobs } from './seeds.ts';
import { people } from '../people/data.ts';

export const seededEmployers = seedEmployers();
const seededById = new Map(seededEmployers.map((company) => [company.id as number, company]));

export const jobs = table((db) => seedJobs(db, seededEmployers));

export const companyOf = (db: Db, id: number): Fields | undefined =>
  workplaces(db).find(({ company }) => company.id === id)?.company ?? seededById.get(id);

export const jobOf = (db: Db, id: unknown): Job | undefined => jobs(db).find((job) => job.id === Number(id));

const cityNames = new Map(RegionTable.citiesByProvince.flat().map(({ value, label }) => [value, label]));
const provinceNames = new Map(
  RegionTable.provinceCodes.map((code, index) => [code, RegionTable.provinceNames[index]!]),
);

export const placeOf = ({ province_id, city_id, area_id }: Fields) => ({
  province_name: provinceNames.get(province_id) ?? '',
  city_name: cityNames.get(city_id) ?? '',
  area_name: RegionTable.districtsOfCity(city_id).find(({ code }) => code === area_id)?.name ?? '',
});

const COUNTRY = { code: 0, name: '全国' };

/** An area and what lies around it, step by step: a district's city and province, a city's province, then the country. */
function areaFrom(code: number, steps: number): { code: number; name: string } {
  const province = code - (code % 10_000);
  const city = code - (code % 100);
  const around = code === province ? [COUNTRY] : [{ code: province, name: provinceNames.get(province) ?? '' }];
  if (code !== city) around.unshift({ code: city, name: cityNames.get(city) ?? '' });
  return steps === 0 ? { code, name: '' } : (around[steps - 1] ?? COUNTRY);
}

export const liesIn = (company: Fields, area: number) =>
  area === 0 || [company.province_id, company.city_id, company.area_id].includes(area);

/** Filters travel as "1,4" or as a list; one that is empty asks for nothing. */
export function codes(value: unknown): number[] {
  const entries = Array.isArray(value) ? value : `${value ?? ''}`.split(',');
  return entries.filter((entry) => entry !== '').map(Number);
}

export const fits = (value: number, asked: number[]) => asked.length === 0 || asked.includes(value);

export const wordsOf = (text: unknown) => `${text ?? ''}`.trim().toLowerCase().split(/\s+/).filter(Boolean);

const PAGE_SIZE = 20;

export function pageOf<T>(found: readonly T[], { page, page_size }: Fields) {
  const number = Math.max(1, Number(page) || 1);
  const size = Math.min(100, Number(page_size) || PAGE_SIZE);
  return { page: number, total: found.length, page_size: size, list: found.slice((number - 1) * size, number * size) };
}

/** Brings the lower ranks to the front and keeps the order within each. */
function inRanks<T>(entries: readonly T[], rankOf: (entry: T) => 0 | 1 | 2): T[] {
  const ranks: [T[], T[], T[]] = [[], [], []];
  for (const entry of entries) ranks[rankOf(entry)].push(entry);
  return ranks.flat();
}

/** The jobs that a candidate's filter asks for. A widened search leaves out the area that it widens. */
export function searchJobs(db: Db, filter: Fields) {
  const words = wordsOf(filter.keywords);
  const intention = Number(filter.job_intention) || 0;
  const chosenArea = Number(filter.job_area) || 0;
  const scope = chosenArea ? Number(filter.scope) || 0 : 0;
  const area = areaFrom(chosenArea, scope);
  // "不限" among the natures of employers asks for all of them.
  const natures = codes(filter.company_category);
  const asked = {
    nature: natures.includes(0) ? [] : natures,
    level: codes(filter.hospital_level),
    salary: codes(filter.salary),
    education: codes(filter.education),
    experience: codes(filter.experience),
  };
  const isUrgent = Number(filter.quick) === 1;

  const found = jobs(db).filter((job) => {
    if (job.status !== 1 || (isUrgent && job.quick !== 1)) return false;
    if (intention && !job.categories.includes(intention)) return false;
    if (!fits(job.salary, asked.salary) || !fits(job.education, asked.education)) return false;
    if (!fits(job.experience, asked.experience)) return false;
    const company = companyOf(db, job.company_id);
    const place = job.address ?? company;
    if (!company || !place || !liesIn(place, area.code) || (scope > 0 && liesIn(place, chosenArea))) return false;
    if (!fits(company.company_category, asked.nature) || !fits(company.hospital_level, asked.level)) return false;
    if (words.length === 0) return true;
    const { name, short_name } = company;
    const text = [job.title, job.category_label, name, short_name, cityNames.get(place.city_id)]
      .join(' ')
      .toLowerCase();
    return words.every((word) => text.includes(word));
  });

  const isNamed = ({ title }: Job) => words.every((word) => title.toLowerCase().includes(word));
  const ranked = words.length > 0 ? inRanks(found, (job) => (job.promoted ? 0 : isNamed(job) ? 1 : 2)) : found;
  const page = pageOf(ranked, filter);
  return { ...page, scope: area.name, list: page.list.map((job) => shownInList(db, job, words.join(' '))) };
}

const activity = ['刚刚活跃', '今日活跃', '今日活跃', '昨日活跃', '3日内活跃', '本周活跃'];

export const activityOf = ({ user_id }: Job): string => activity[user_id % activity.length]!;

/** The person who hires: one with an account, or one who stands for the employer. */
export function recruiterBrief(db: Db, { user_id, company_id }: Job) {
  const person = people(db).find(({ id }) => id === user_id);
  const { name, avatar, post } = person ? { ...person, name: person.display_name } : recruiterOf(company_id);
  return { id: user_id, real_name: name, post, avatar };
}

export function shownInList(db: Db, job: Job, keyword = '') {
  const company = companyOf(db, job.company_id) ?? {};
  const { city_name, area_name } = placeOf(job.address ?? company);
  const isAd = keyword !== '' && job.promoted;
  return {
    id: job.id,
    source: 1,
    user_id: job.user_id,
    company_name: company.name,
    short_name: company.short_name,
    company_id: job.company_id,
    company_logo: company.logo,
    company_category: companyNatureLabel(company.company_category),
    company_size: companyScaleLabel(company.company_size),
    hospital_level: company.hospital_level ? hospitalLevelLabel(company.hospital_level) : '',
    title: job.title,
    city_name,
    area_name,
    township: '',
    salary: salaryRangeLabel(job.salary),
    education: lookupEducationLabel(job.education),
    experience: lookupExperienceLabel(job.experience),
    label: '',
    profess: '',
    benefit: company.benefit?.join(',') ?? '',
    rmd: 0,
    quick: job.quick,
    hot: job.view_count > 1500 ? 1 : 0,
    active_time: activityOf(job),
    is_search_ad: isAd ? 1 : 0,
    search_ad_keyword: isAd ? keyword : '',
    publish_ts: job.published,
  };
}
