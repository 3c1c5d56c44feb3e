/*
 * Fetches candidates by posting a flat body and reading the reply as a `TalentListResponse`.
 */
import { api } from '../../net/index.ts';
import { TalentListResponse } from './records.ts';

type Body = Record<string, string | number | null>;

export const EmployerResumeApi = {
  search: (body: Body) => api.post('/v3/company/resume/index', body, TalentListResponse),
};
