import { api } from '../../net/index.ts';
import { int, list, record, text } from '../../records/index.ts';
import { envelope } from '../../records/replies.ts';
import {
  BlockedCompany,
  LanguageCertificate,
  PractisingCertificate,
  ResearchProject,
  ResumeAward,
  ResumeBasics,
  ResumeDetailResponse,
  ResumeEducation,
  ResumeMeeting,
  ResumePatent,
  ResumeSkills,
  ResumeThesis,
  ResumeWorkExperience,
  TitleCertificate,
  TrainingCertificate,
} from '../../records/resume.ts';

class SaveBasicsResponse extends envelope('SaveBasicsResponse', ResumeBasics) {}
class SaveIntentionResponse extends envelope('SaveIntentionResponse', ResumeBasics) {}
class SaveDescriptionResponse extends envelope('SaveDescriptionResponse', ResumeBasics) {}
class SaveEducationResponse extends envelope('SaveEducationResponse', list(ResumeEducation)) {}
class SaveWorkExperienceResponse extends envelope('SaveWorkExperienceResponse', list(ResumeWorkExperience)) {}
class ResumeMeetingResponse extends envelope('ResumeMeetingResponse', ResumeMeeting) {}
class ResumeSkillsResponse extends envelope('ResumeSkillsResponse', ResumeSkills) {}
class BlockedCompanyListResponse extends envelope('BlockedCompanyListResponse', list(BlockedCompany)) {}
class AwardListResponse extends envelope('AwardListResponse', list(ResumeAward)) {}
class PatentListResponse extends envelope('PatentListResponse', list(ResumePatent)) {}
class ResearchProjectListResponse extends envelope('ResearchProjectListResponse', list(ResearchProject)) {}
class ThesisListResponse extends envelope('ThesisListResponse', list(ResumeThesis)) {}
class SaveJobCertResponse extends envelope('SaveJobCertResponse', PractisingCertificate) {}
class SaveJobTitleCertResponse extends envelope('SaveJobTitleCertResponse', TitleCertificate) {}
class SaveTrainingCertResponse extends envelope('SaveTrainingCertResponse', TrainingCertificate) {}
class SaveLanguageCertListResponse extends envelope('SaveLanguageCertListResponse', list(LanguageCertificate)) {}

/** The work that somebody looks for; positions and areas are ids, joined with commas. */
export class SaveIntentionRequest extends record('SaveIntentionRequest', {
  job_search_status: int,
  job_intention: text,
  job_area: text,
  job_salary: int,
  job_industry: int,
  job_intention_extra: text,
  description: text,
}) {}

/** Every call for the candidate's own resume. */
export const ResumeApi = {
  getResumeDetail: () => api.post('/v3/app/resume/detail', null, ResumeDetailResponse),

  /** The first answers of somebody without a resume. */
  createResume: (fields: object) => api.post('/v3/app/resume/create', fields, SaveBasicsResponse),
  /** Any fields of the base record; those left out stay as they are. */
  saveBase: (fields: object) => api.post('/v3/app/resume/save_base', fields, SaveBasicsResponse),
  /** 1 studies or has just graduated, 2 works. */
  saveIdentity: (identity: { identity_type: number; graduation_time: string; work_time: string }) =>
    api.post('/v3/app/resume/save_identity', identity, SaveBasicsResponse),
  savePrivacy: (cat_status: number) => api.post('/v3/app/resume/save_privacy', { cat_status }, SaveBasicsResponse),
  saveDescription: (description: string) =>
    api.post('/v3/app/resume/save_description', { description }, SaveDescriptionResponse),
  saveHope: (intention: SaveIntentionRequest) =>
    api.post('/v3/app/resume/save_hope', intention.toJson(), SaveIntentionResponse),

  /** An entry without an id is new. All of them come back. */
  saveEducation: (entry: Partial<ResumeEducation>) =>
    api.post('/v3/app/resume/education/save', entry, SaveEducationResponse),
  deleteEducation: (id: number) => api.post('/v3/app/resume/education/delete', { id }, SaveEducationResponse),
  saveWorkExperience: (entry: Partial<ResumeWorkExperience>) =>
    api.post('/v3/app/resume/experience/save', entry, SaveWorkExperienceResponse),
  deleteWorkExperience: (id: number) =>
    api.post('/v3/app/resume/experience/delete', { id }, SaveWorkExperienceResponse),
  /** Takes the place of the whole stored list. */
  saveEducationList: (education_list: readonly ResumeEducation[]) =>
    api.post('/v3/app/resume/education/save_list', { education_list }, SaveEducationResponse),
  saveWorkExperienceList: (experience_list: readonly ResumeWorkExperience[]) =>
    api.post('/v3/app/resume/experience/save_list', { experience_list }, SaveWorkExperienceResponse),

  saveMeeting: (content: string) => api.post('/v3/app/resume/save_meeting', { content }, ResumeMeetingResponse),
  saveProfessional: (content: string) =>
    api.post('/v3/app/resume/save_professional', { content }, ResumeSkillsResponse),

  saveBlockedCompany: (company_name: string) =>
    api.post('/v3/app/resume/company_black/save', { company_name }, BlockedCompanyListResponse),
  deleteBlockedCompany: (id: number) =>
    api.post('/v3/app/resume/company_black/delete', { id: `${id}` }, BlockedCompanyListResponse),

  saveAward: ({ id, name, gain_time }: ResumeAward) =>
    api.post('/v3/app/resume/award/save', { id: id ?? 0, name, gain_time }, AwardListResponse),
  deleteAward: (id: number) => api.post('/v3/app/resume/award/delete', { id }, AwardListResponse),
  savePatent: ({ id, title, content, type }: ResumePatent) =>
    api.post('/v3/app/resume/patent/save', { id: id ?? 0, title, content, type }, PatentListResponse),
  deletePatent: (id: number) => api.post('/v3/app/resume/patent/delete', { id }, PatentListResponse),
  saveResearchProject: ({ id, role, title, content, level }: ResearchProject) =>
    api.post('/v3/app/resume/research/save', { id: id ?? 0, role, title, content, level }, ResearchProjectListResponse),
  deleteResearchProject: (id: number) =>
    api.post('/v3/app/resume/research/delete', { id }, ResearchProjectListResponse),
  saveThesis: ({ id, journal, title, content, author_order, factor }: ResumeThesis) =>
    api.post(
      '/v3/app/resume/thesis/save',
      { id: id ?? 0, journal, title, content, author_order, factor: factor ?? 0 },
      ThesisListResponse,
    ),
  deleteThesis: (id: number) => api.post('/v3/app/resume/thesis/delete', { id }, ThesisListResponse),

  saveJobCert: ({ id, cert, cert_type, gain_time, scope, area }: PractisingCertificate) =>
    api.post(
      '/v3/app/resume/save_job_cert',
      { id: id ?? 0, cert, cert_type, gain_time, scope, area },
      SaveJobCertResponse,
    ),
  saveJobTitleCert: ({ id, level, profess, gain_time }: TitleCertificate) =>
    api.post(
      '/v3/app/resume/save_job_title_cert',
      { id: id ?? 0, level, profess, gain_time },
      SaveJobTitleCertResponse,
    ),
  saveTrainingCert: ({ id, status, profess, start_time, end_time }: TrainingCertificate) =>
    api.post(
      '/v3/app/resume/save_training_cert',
      { id: id ?? 0, status, profess, start_time, end_time },
      SaveTrainingCertResponse,
    ),
  /** The answer alone; what the certificate says stays as it is. */
  saveTrainingStatus: (status: number) =>
    api.post('/v3/app/resume/save_training_cert', { status }, SaveTrainingCertResponse),
  /** Takes the place of the whole stored list. */
  saveLanguageCertList: (certs: readonly LanguageCertificate[]) =>
    api.post(
      '/v3/app/resume/save_language_cert_list',
      { language_cert_list: certs.map(({ id, language, cert }) => ({ id: id ?? 0, language, cert })) },
      SaveLanguageCertListResponse,
    ),
};
