import { envelope } from '../records/account.ts';
import { list } from '../records/index.ts';
import { ResumeAward } from '../records/resume.ts';
import { api } from './api.ts';
import { ResumeApi as SessionResumeApi } from './sessionHolders.ts';

class AwardListResponse extends envelope('AwardListResponse', list(ResumeAward)) {}

/** Every call for the candidate's own resume. The start of the app carries only the first; editors load the rest. */
export const ResumeApi = {
  ...SessionResumeApi,

  saveAward: ({ id, name, gain_time }: ResumeAward) =>
    api.post('/v3/app/resume/award/save', { id: id ?? 0, name, gain_time }, AwardListResponse),
  deleteAward: (id: number | null) => api.post('/v3/app/resume/award/delete', { id }, AwardListResponse),
};
