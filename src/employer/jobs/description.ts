import { lookupEducationLabel, lookupExperienceLabel } from '../../records/options.ts';
import type { JobFormState } from './JobForm.ts';

/** What the service takes at the least, counted as it counts. */
const SHORTEST_DESCRIPTION = 21;
export const isLongEnough = (description: string): boolean => description.trim().length >= SHORTEST_DESCRIPTION;

type Facts = Pick<JobFormState, 'title' | 'categories' | 'education' | 'experience'>;

/** What is known of the job so far, a line for each fact. */
export function buildAiJobDescPrompt({ title, categories, education, experience }: Facts): string {
  const facts = [
    ['职位名称', title],
    ['职位科室', categories.map(({ label }) => label).join(',')],
    ['学历要求', lookupEducationLabel(education)],
    ['工作经验', lookupExperienceLabel(experience)],
  ];
  return facts.flatMap(([name, fact]) => (fact ? `${name}: ${fact}` : [])).join('\n');
}

export type AiFillMode = 'replace' | 'appendBelow';
export interface AiTextFillResult {
  text: string;
  mode: AiFillMode;
}

export function applyAiText(description: string, { text, mode }: AiTextFillResult): string {
  const kept = mode === 'appendBelow' ? description.trim() : '';
  return kept ? `${kept}\n\n${text}` : text;
}
