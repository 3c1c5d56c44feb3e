import { api } from '../net/index.ts';
import { anything, int, record, text } from '../records/index.ts';
import type { ResumeDetail, ResumeEducation } from '../records/resume.ts';

class SavedResponse extends record('SavedResponse', { status: int, data: anything, msg: text }) {}

/** What the resume lacks is saved piece by piece. */
export const ResumeApi = {
  saveTrainingCert: (status: number) => api.post('/v3/app/resume/save_training_cert', { status }, SavedResponse),
  saveEducation: (school: ResumeEducation) =>
    api.post(
      '/v3/app/resume/education/save',
      {
        school: school.school,
        top985: school.top985,
        top211: school.top211,
        profess: school.profess,
        education: school.education,
        upgrading: school.upgrading,
        diploma: school.diploma,
        education_type: school.education_type,
        training_type: school.training_type,
        start_time: school.start_time,
        end_time: school.end_time,
      },
      SavedResponse,
    ),
  saveDescription: (description: string) => api.post('/v3/app/resume/save_description', { description }, SavedResponse),
};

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
