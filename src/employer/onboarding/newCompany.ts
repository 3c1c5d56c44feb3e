import { characterCount } from '../../records/characters.ts';
import type { NewCompany } from '../../subjects/company/CompanyApi.ts';

export const SHORTEST_INTRODUCTION = 20;

export interface CompanyForm {
  shortName: string;
  nature: number | null;
  scale: number | null;
  introduction: string;
}

/** The company as it is sent; null while an answer is missing. */
export function newCompanyOf(name: string, { shortName, nature, scale, introduction }: CompanyForm): NewCompany | null {
  const [short_name, company_desc] = [shortName.trim(), introduction.trim()];
  if (!short_name || nature === null || scale === null) return null;
  if (characterCount(company_desc) < SHORTEST_INTRODUCTION) return null;
  return { name, short_name, company_category: nature, company_size: scale, company_desc };
}
