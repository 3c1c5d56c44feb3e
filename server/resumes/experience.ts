import type { Fields } from '../http/endpoints.ts';

const FRESH = 1;
/** How many years each choice of experience begins with; the first is for people fresh from school. */
const EXPERIENCE_FROM: [code: number, years: number][] = [
  ...([
    [8, 20],
    [7, 15],
    [6, 10],
    [5, 5],
    [4, 3],
    [3, 1],
    [2, 0],
  ] as [number, number][]),
];

export function experienceOf({ resume }: Fields): number {
  if (resume.identity_type === 1) return FRESH;
  const years = Number.parseInt(resume.service_year, 10) || 0;
  return EXPERIENCE_FROM.find(([, from]) => years >= from)![0];
}

export const yearsOf = ({ resume }: Fields): number => Number.parseInt(resume.service_year, 10) || 0;
