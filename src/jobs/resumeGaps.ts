import type { ResumeDetail } from '../records/resume.ts';

const COLLEGE_LEVELS = [3, 4];
/** A master's or doctor's degree that took this many years includes the first degree. */
const YEARS_WITH_FIRST_DEGREE = 7;
export const SHORTEST_DESCRIPTION = 20;

function yearsBetween(start: string | null, end: string | null): number {
  const years = Number.parseInt(end ?? '', 10) - Number.parseInt(start ?? '', 10);
  return Number.isNaN(years) ? 0 : years;
}

function lacksFirstDegree({ education_list: schools }: ResumeDetail): boolean {
  if (!schools || schools.some(({ education }) => COLLEGE_LEVELS.includes(education ?? 0))) return false;
  return [5, 6].some((level) => {
    const school = schools.findLast(({ education }) => education === level);
    return school !== undefined && yearsBetween(school.start_time, school.end_time) < YEARS_WITH_FIRST_DEGREE;
  });
}

const isBrief = (resume: ResumeDetail | null) => (resume?.resume?.description ?? '').length < SHORTEST_DESCRIPTION;

/** Whether the resume leaves out what employers ask for first. */
export function needsApplyTips(resume: ResumeDetail | null): boolean {
  const lacksTraining = resume?.resume?.training_status === 0 && !resume.training_cert;
  return isBrief(resume) || lacksTraining || (resume !== null && lacksFirstDegree(resume));
}

export type ResumeGap = 'trainingStatus' | 'firstEducation' | 'description';

/** What is asked for once something is missing, in this order. */
export function gapsToFill(resume: ResumeDetail | null): ResumeGap[] {
  const gaps: ResumeGap[] = [];
  if (!resume?.training_cert || resume.resume?.status === 0) gaps.push('trainingStatus');
  if (resume && lacksFirstDegree(resume)) gaps.push('firstEducation');
  if (isBrief(resume)) gaps.push('description');
  return gaps;
}
