import { ResumeBasics, ResumeEducation, ResumeWorkExperience } from '../../records/resume.ts';
import { NO_TITLE } from '../../records/resumeOptions.ts';
import { entryEditors, sectionEditor } from '../../subjects/resume/RecordEditor.ts';
import { ResumeApi } from '../../subjects/resume/ResumeApi.ts';

export const STUDENT = 1;

export const basicInfoEditorProvider = sectionEditor('resume', {
  make: () => new ResumeBasics(),
  missing: ({ real_name, identity_type, sex, birth }) =>
    (!real_name && '请填写姓名') ||
    (identity_type === null && '请选择求职身份') ||
    // Who keeps it to themselves has chosen too: that is 0.
    (sex === null && '请选择性别') ||
    (!birth && '请选择出生年月'),
  save: (_, entered) => ResumeApi.saveBase(entered),
});

const BACHELOR = 4;
const MASTER = 5;
/** Master's and doctoral students have a supervisor and a research direction. */
export const doesResearch = ({ education }: ResumeEducation) => (education ?? 0) >= MASTER;

export const educationEditorProvider = entryEditors('education_list', {
  make: () => new ResumeEducation(),
  missing: ({ school, profess, education, education_type, upgrading, training_type, start_time, end_time }) =>
    (!school && '请填写学校名称') ||
    (!profess && '请填写专业名称') ||
    (!education && '请选择学历') ||
    (!education_type && '请选择教育形式') ||
    (education === BACHELOR && upgrading === null && '请选择是否专升本') ||
    (!training_type && '请选择培养方式') ||
    (!start_time && '请选择入学开始时间') ||
    (!end_time && '请选择毕业时间'),
  save: ({ user_id: _, ...fields }) =>
    ResumeApi.saveEducation({
      ...fields,
      diploma: fields.diploma ?? 0,
      mentor: fields.mentor ?? '',
      research: fields.research ?? '',
    }),
  delete: ResumeApi.deleteEducation,
});

export const hasTitle = ({ title }: ResumeWorkExperience) => (title ?? NO_TITLE) > NO_TITLE;

export const workExperienceEditorProvider = entryEditors('job_history_list', {
  make: () => new ResumeWorkExperience(),
  missing: (job) =>
    (!job.company_name && '请填写单位名称') ||
    (!job.job_name && '请填写职位名称') ||
    (!job.department && '请填写科室名称') ||
    (!job.start_time && '请选择入职时间') ||
    (!job.end_time && '请选择离职时间') ||
    (!job.job_content && '请填写工作内容') ||
    (hasTitle(job) && !job.title_start && '请填写职称聘用开始时间') ||
    (hasTitle(job) && !job.title_end && '请填写职称聘用结束时间'),
  save: ({ id, company_name, department, job_name, start_time, end_time, job_content, ...job }) =>
    ResumeApi.saveWorkExperience({
      ...{ id, company_name, department, job_name, start_time, end_time, job_content },
      job_end_on: job.job_end_on ?? 0,
      title: job.title ?? NO_TITLE,
      title_start: job.title_start ?? '',
      title_end: job.title_end ?? '',
    }),
  delete: ResumeApi.deleteWorkExperience,
});
