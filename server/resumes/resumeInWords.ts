import {
  degreeLabel,
  educationLevelLabel,
  enrolmentTypeLabel,
  labelOf,
  lookupJobSearchStatusLabel,
  salaryRangeLabel,
  studyFormLabel,
} from '../../src/records/options.ts';
import {
  authorOrderLabel,
  journalKindOptions,
  languageCertLabel,
  patentTypeLabel,
  practisingCertKindLabel,
  researchLevelLabel,
  researchRoleLabel,
  titleLevelLabel,
  trainingStatusLabel,
  unitTypeLabel,
  workTitleLabel,
} from '../../src/records/resumeOptions.ts';
import type { Fields } from '../http/endpoints.ts';

const names = (list: Fields[] | undefined, between: string) => (list ?? []).map(({ name }) => name).join(between);

/** A resume as companies read it: every code is a text. */
export function resumeInWords(document: Fields): Fields {
  const { resume, job_cert_data, job_title_cert, language_cert_list, meeting, professional } = document;
  const { id, user_id, avatar, real_name, age, sex, birth, education_label, service_year, description } = resume;
  const positions = names(resume.job_intention_data, '、');
  return {
    ...{ id, user_id, avatar, real_name, age, sex, birth, education_label, service_year, description },
    ...{ area: resume.area, registration: resume.registration, native: resume.native },
    download_file_name: `${real_name}_${positions.split('、')[0]}_简历`,
    job_salary: salaryRangeLabel(resume.job_salary),
    job_intention_text: positions,
    job_area_text: names(resume.job_area, '、'),
    job_industry: unitTypeLabel(resume.job_industry),
    job_search_status: lookupJobSearchStatusLabel(resume.job_search_status),
    language_cert: (language_cert_list ?? []).map(languageCertLabel).filter(Boolean).join('、'),
    training_cert: trainingStatusLabel(resume.training_status),
    job_cert: job_cert_data ? practisingCertKindLabel(job_cert_data.cert) : '',
    job_title_cert: job_title_cert ? titleLevelLabel(job_title_cert.level) : '',
    meeting: meeting?.content ?? '',
    professional: professional?.content ?? '',
    education_list: (document.education_list ?? []).map((school: Fields) => ({
      ...school,
      education: educationLevelLabel(school.education),
      education_type: studyFormLabel(school.education_type),
      training_type: enrolmentTypeLabel(school.training_type),
      diploma: degreeLabel(school.diploma),
    })),
    job_history_list: (document.job_history_list ?? []).map((job: Fields) => ({
      ...job,
      title: workTitleLabel(job.title),
      end_time: job.job_end_on === 1 ? '至今' : job.end_time,
    })),
    award_list: document.award_list ?? [],
    patent_list: (document.patent_list ?? []).map((patent: Fields) => ({
      ...patent,
      type: patentTypeLabel(patent.type),
    })),
    research_list: (document.research_list ?? []).map(({ created_at: _, updated_at: __, ...project }: Fields) => ({
      ...project,
      level: researchLevelLabel(project.level),
      role: researchRoleLabel(project.role),
    })),
    thesis_list: (document.thesis_list ?? []).map((thesis: Fields) => ({
      ...thesis,
      journal: labelOf(journalKindOptions, thesis.journal),
      author_order: authorOrderLabel(thesis.author_order),
    })),
    refresh_time: resume.refresh_time,
    updated_at: resume.refresh_time,
    price: 20,
  };
}
