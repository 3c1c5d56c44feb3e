import type { Company } from '../../subjects/company/records.ts';

const count = (...filled: boolean[]) => filled.filter(Boolean).length;

/** How many of the five basic facts are there. "其他" is a kind of organisation too: its value is 0. */
export const countBasicInfo = (company: Company): number =>
  count(
    Boolean(company.logo),
    Boolean(company.short_name),
    Boolean(company.name),
    Boolean(company.company_size),
    company.company_category !== null,
  );

/** Working hours and benefits. */
export const countBenefitItems = ({ work_time_begin, benefit }: Company): number =>
  count(Boolean(work_time_begin), Boolean(benefit?.length));
