import { envelope, ResumeBasics } from '../records/account.ts';
import { int, list, record, text } from '../records/index.ts';
import {
  BlockedCompany,
  ResumeAward,
  ResumeEducation,
  ResumeMeeting,
  ResumeSkills,
  ResumeWorkExperience,
} from '../records/resume.ts';
import { api } from './api.ts';
import { ResumeApi as SessionResumeApi } from './sessionHolders.ts';

class SaveBasicsResponse extends envelope('SaveBasicsResponse', ResumeBasics) {}
class SaveIntentionResponse extends envelope('SaveIntentionResponse', ResumeBasics) {}
class SaveDescriptionResponse extends envelope('SaveDescriptionResponse', ResumeBasics) {}
class SaveEducationResponse extends envelope('SaveEducationResponse', list(ResumeEducation)) {}
class SaveWorkExperienceResponse extends envelope('SaveWorkExperienceResponse', list(ResumeWorkExperience)) {}
class ResumeMeetingResponse extends envelope('ResumeMeetingResponse', ResumeMeeting) {}
class ResumeSkillsResponse extends envelope('ResumeSkillsResponse', ResumeSkills) {}
class BlockedCompanyListResponse extends envelope('BlockedCompanyListResponse', list(BlockedCompany)) {}
class AwardListResponse extends envelope('AwardListResponse', list(ResumeAward)) {}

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

/** Every call for the candidate's own resume. The start of the app carries only the first; editors load the rest. */
export const ResumeApi = {
  ...SessionResumeApi,

  /** The first answers of somebody without a resume. */
  createResume: (fields: Record<string, unknown>) => api.post('/v3/app/resume/create', fields, SaveBasicsResponse),
  /** Any fields of the base record; those left out stay as they are. */
  saveBase: (fields: Partial<ResumeBasics>) => api.post('/v3/app/resume/save_base', fields, SaveBasicsResponse),
  /** 1 studies or has just graduated, 2 works. */
  saveIdentity: (identity: { identity_type: number; graduation_time: string; work_time: string }) =>
    api.post('/v3/app/resume/save_identity', identity, SaveBasicsResponse),
  savePrivacy: (cat_status: number) => api.post('/v3/app/resume/save_privacy', { cat_status }, SaveBasicsResponse),
  saveDescription: (description: string) =>
    api.post('/v3/app/resume/save_description', { description }, SaveDescriptionResponse),
  saveHope: (intention: SaveIntentionRequest) =>
    api.post('/v3/app/resume/save_hope', intention.toJson(), SaveIntentionResponse),

  /** An entry without an id is new. All of them come back. */
  saveEducation: (entry: ResumeEducation) =>
    api.post('/v3/app/resume/education/save', entry.toJson(), SaveEducationResponse),
  saveWorkExperience: (entry: ResumeWorkExperience) =>
    api.post('/v3/app/resume/experience/save', entry.toJson(), SaveWorkExperienceResponse),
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
  deleteAward: (id: number | null) => api.post('/v3/app/resume/award/delete', { id }, AwardListResponse),
};
