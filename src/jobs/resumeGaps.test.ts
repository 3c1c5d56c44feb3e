import { expect, test } from 'vitest';
import { ResumeBasics, ResumeDetail, ResumeEducation, TrainingCertificate } from '../records/resume.ts';
import { gapsToFill, type ResumeGap } from './resumeGaps.ts';

const described = new ResumeBasics({ description: '一'.repeat(20), training_status: 3 });
const training_cert = new TrainingCertificate({ id: 1 });
const shortMaster = new ResumeEducation({ education: 5, start_time: '2018-09', end_time: '2021-06' });

test.each<[string, ResumeDetail | null, ResumeGap[]]>([
  ['no resume', null, ['trainingStatus', 'description']],
  ['a whole one', new ResumeDetail({ resume: described, training_cert }), []],
  ['a status without its certificate', new ResumeDetail({ resume: described }), ['trainingStatus']],
  [
    'a master alone',
    new ResumeDetail({ education_list: [shortMaster] }),
    ['trainingStatus', 'firstEducation', 'description'],
  ],
])('what is asked for, and in which order: %s', (_, resume, gaps) => expect(gapsToFill(resume)).toEqual(gaps));
