import { ONLINE } from '../../src/subjects/jobs/jobStatus.ts';
import { companyOf } from '../employer/data.ts';
import type { Db } from '../http/db.ts';
import type { Fields } from '../http/endpoints.ts';
import { codes, fits, wordsOf } from '../kit/filters.ts';
import { pageOf } from '../kit/paging.ts';
import { areaFrom, cityNames, liesIn } from '../kit/places.ts';
import { hasBlocked } from '../resumes/data.ts';
import { jobs, shownInList, siteOf } from './data.ts';
import type { Job } from './seeds.ts';

/** Brings the lower ranks to the front and keeps the order within each. */
function inRanks<T>(entries: readonly T[], rankOf: (entry: T) => 0 | 1 | 2): T[] {
  const ranks: [T[], T[], T[]] = [[], [], []];
  for (const entry of entries) ranks[rankOf(entry)].push(entry);
  return ranks.flat();
}

/**
 * The jobs that a candidate's filter asks for. A widened search leaves out the area that it widens. What is recommended
 * to somebody comes from nobody whom their resume has blocked.
 */
export function searchJobs(db: Db, filter: Fields, recommendedTo?: Fields) {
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
    if (job.status !== ONLINE || (isUrgent && job.quick !== 1)) return false;
    if (intention && !job.categories.includes(intention)) return false;
    if (!fits(job.salary, asked.salary) || !fits(job.education, asked.education)) return false;
    if (!fits(job.experience, asked.experience)) return false;
    const company = companyOf(db, job.company_id);
    const place = siteOf(db, job);
    if (!company || hasBlocked(recommendedTo, company)) return false;
    if (!liesIn(place, area.code) || (scope > 0 && liesIn(place, chosenArea))) return false;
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
