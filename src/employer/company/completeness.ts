import type { Company } from '../../subjects/company/records.ts';

const basicFacts: ((company: Company) => unknown)[] = [
  ({ logo }) => logo,
  ({ short_name }) => short_name,
  ({ name }) => name,
  ({ company_size }) => company_size,
  // "其他" is a kind of organisation too: its value is 0.
  ({ company_category }) => company_category !== null,
];
export const BASIC_FACTS = basicFacts.length;

/** How many of the basic facts are there. */
export const countBasicInfo = (company: Company): number => basicFacts.filter((fact) => fact(company)).length;

/** Working hours and benefits. */
export const countBenefitItems = ({ work_time_begin, benefit }: Company): number =>
  [work_time_begin, benefit?.length].filter(Boolean).length;
