import { int, record, text } from '../records/index.ts';
import { emailPattern, nameTextPattern } from '../records/patterns.ts';
import { ResumeEducation, ResumeWorkExperience } from '../records/resume.ts';
import { recordEditor } from '../subjects/resume/RecordEditor.ts';
import { ResumeApi } from '../subjects/resume/ResumeApi.ts';
import { resumeEntrySaver } from '../subjects/resume/resumeEntrySaver.ts';

export const FRESH_GRADUATE = 1;

/** Who the new candidate is. */
export class BasicInfo extends record('BasicInfo', {
  real_name: text.or(''),
  sex: int.or(0),
  birth: text.or(''),
  identity_type: int.or(0),
  graduation_time: text.or(''),
  work_time: text.or(''),
  /** No resume has it: it is that of the account, unless another one is entered. */
  email: text.or(''),
  job_search_status: int.or(0),
}) {
  get isComplete(): boolean {
    const month = this.identity_type === FRESH_GRADUATE ? this.graduation_time : this.work_time;
    return (
      nameTextPattern.test(this.real_name) &&
      this.sex !== 0 &&
      this.birth !== '' &&
      this.identity_type !== 0 &&
      month !== '' &&
      emailPattern.test(this.email)
    );
  }
}

export const basicInfoProvider = recordEditor<BasicInfo>('resume', () => ({
  make: () => new BasicInfo(),
  stored: ({ resume }) => BasicInfo.fromJson(resume ?? {}),
  save: (_, entered) => ResumeApi.saveBase(entered),
}));

/** The latest job, to which each question adds something; a new one for those who have none. */
export const latestJobProvider = recordEditor<ResumeWorkExperience>('job_history_list', () => ({
  make: () => new ResumeWorkExperience(),
  stored: ({ job_history_list }) => job_history_list?.[0],
  save: resumeEntrySaver(({ job_history_list }) => job_history_list, ResumeApi.saveWorkExperience),
}));

/** The same for the latest school. */
export const latestSchoolProvider = recordEditor<ResumeEducation>('education_list', () => ({
  make: () => new ResumeEducation(),
  stored: ({ education_list }) => education_list?.[0],
  save: resumeEntrySaver(({ education_list }) => education_list, ResumeApi.saveEducation),
}));
