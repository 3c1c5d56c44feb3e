import { envelope, ResumeBasics } from '../records/account.ts';
import { list } from '../records/index.ts';
import { BlockedCompany, ResumeAward, ResumeMeeting, ResumeSkills } from '../records/resume.ts';
import { api } from './api.ts';
import { ResumeApi as SessionResumeApi } from './sessionHolders.ts';

class SaveBasicsResponse extends envelope('SaveBasicsResponse', ResumeBasics) {}
class SaveDescriptionResponse extends envelope('SaveDescriptionResponse', ResumeBasics) {}
class ResumeMeetingResponse extends envelope('ResumeMeetingResponse', ResumeMeeting) {}
class ResumeSkillsResponse extends envelope('ResumeSkillsResponse', ResumeSkills) {}
class BlockedCompanyListResponse extends envelope('BlockedCompanyListResponse', list(BlockedCompany)) {}
class AwardListResponse extends envelope('AwardListResponse', list(ResumeAward)) {}

/** Every call for the candidate's own resume. The start of the app carries only the first; editors load the rest. */
export const ResumeApi = {
  ...SessionResumeApi,

  /** Any fields of the base record; those left out stay as they are. */
  saveBase: (fields: Partial<ResumeBasics>) => api.post('/v3/app/resume/save_base', fields, SaveBasicsResponse),
  /** 1 studies or has just graduated, 2 works. */
  saveIdentity: (identity: { identity_type: number; graduation_time: string; work_time: string }) =>
    api.post('/v3/app/resume/save_identity', identity, SaveBasicsResponse),
  savePrivacy: (cat_status: number) => api.post('/v3/app/resume/save_privacy', { cat_status }, SaveBasicsResponse),
  saveDescription: (description: string) =>
    api.post('/v3/app/resume/save_description', { description }, SaveDescriptionResponse),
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
