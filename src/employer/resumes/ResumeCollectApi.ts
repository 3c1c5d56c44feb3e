/*
 * Lists, adds and removes the resumes that the company keeps, under one common path. Adding and
 * removing reply with different records, so the controller's `mark` accepts either and ignores the
 * content.
 */
import { api } from '../../net/index.ts';
import { BoolResultResponse } from '../../records/replies.ts';
import { FavouriteResumesResponse } from './records.ts';
import { ResumeCollectResponse } from './resumeRecords.ts';

const RESUMES = '/v3/collection/company/resume';

export const ResumeCollectApi = {
  list: (page: number) => api.post(`${RESUMES}/index`, { page }, FavouriteResumesResponse),
  collect: (resume_id: number) => api.post(`${RESUMES}/collect`, { resume_id }, ResumeCollectResponse),
  uncollect: (resume_id: number) => api.post(`${RESUMES}/delete_collect`, { resume_id }, BoolResultResponse),
};
