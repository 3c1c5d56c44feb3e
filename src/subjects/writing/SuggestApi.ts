import { api } from '../../net/index.ts';
import { CollegeSuggestResponse, JobTitleSuggestResponse, SuggestListResponse } from '../../records/suggestions.ts';

interface TypedText {
  text: string;
}

const suggestions =
  <T>(path: string, Reply: Parameters<typeof api.post<T>>[2]) =>
  (body: TypedText, signal?: AbortSignal): Promise<T> =>
    api.post(`/v2/suggest/${path}`, { ...body }, Reply, { signal });

/** Names that fit what was typed so far. Abort the signal when a newer text makes the answer useless. */
export const SuggestApi = {
  suggestCompanies: suggestions('company', SuggestListResponse),
  suggestDepartments: suggestions('department', SuggestListResponse),
  suggestProfessions: suggestions('profess', SuggestListResponse),
  suggestColleges: suggestions('college', CollegeSuggestResponse),
  suggestJobTitles: suggestions('job', JobTitleSuggestResponse),
  /** Job titles, departments and employers together, for a search over jobs. */
  suggestAll: suggestions('all', SuggestListResponse),
};
