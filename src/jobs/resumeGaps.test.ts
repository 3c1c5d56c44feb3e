/*
 * Checks the two questions asked of a resume: whether it has gaps at all, and which gaps to ask
 * for in which order. The cases sit on the limits, 20 characters of description and seven years of
 * study, so moving either limit by one breaks a case.
 */
import { expect, test } from 'vitest';
import { ResumeBasics, ResumeDetail, ResumeEducation, TrainingCertificate } from '../records/resume.ts';
import { gapsToFill, needsApplyTips, type ResumeGap } from './resumeGaps.ts';

/**
 * Exactly the shortest description that counts; one character less is brief.
 */
const described = { description: '一'.repeat(20) };
const school = (education: number, start_time: string, end_time: string) =>
  new ResumeEducation({ education, start_time, end_time });

// Only the years are compared: 2012-09 to 2019-06 gives 7, which is enough, while 2015 to 2018
// gives 3. An end of 至今 has no year, so the span counts as 0 and the first degree is missing.
test.each<[gap: string, basics: Partial<ResumeBasics>, schools: ResumeEducation[] | null, hasGap: boolean]>([
  ['none', described, null, false],
  ['a description of 19 characters', { description: '一'.repeat(19) }, null, true],
  ['no word about training', { ...described, training_status: 0 }, null, true],
  ['not trained, and said so', { ...described, training_status: 1 }, null, false],
  ['a master of seven years', described, [school(5, '2012-09', '2019-06')], false],
  ['a master of three years', described, [school(5, '2015-09', '2018-06')], true],
  ['a doctor still at it', described, [school(6, '2015-09', '至今')], true],
  ['a bachelor among them', described, [school(6, '2015-09', '2018-06'), school(4, '', '')], false],
])('gaps in a resume: %s', (_, basics, education_list, hasGap) => {
  const resume = new ResumeDetail({ resume: new ResumeBasics(basics), education_list });
  expect(needsApplyTips(resume)).toBe(hasGap);
});

const trained = new ResumeBasics({ ...described, training_status: 3 });
const training_cert = new TrainingCertificate({ id: 1 });

// Without a resume the first degree is not asked for, since there are no schools to judge by.
test.each<[string, ResumeDetail | null, ResumeGap[]]>([
  ['no resume', null, ['trainingStatus', 'description']],
  ['a whole one', new ResumeDetail({ resume: trained, training_cert }), []],
  ['a status without its certificate', new ResumeDetail({ resume: trained }), ['trainingStatus']],
  [
    'a master alone',
    new ResumeDetail({ education_list: [school(5, '2018-09', '2021-06')] }),
    ['trainingStatus', 'firstEducation', 'description'],
  ],
])('what is asked for, and in which order: %s', (_, resume, gaps) => expect(gapsToFill(resume)).toEqual(gaps));
