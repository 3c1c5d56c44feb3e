/*
 * Builds the calls for greetings and short replies once for each role; the two sets differ only in
 * the role within their paths. Adding and editing are answered with a list of texts, while
 * deleting, sorting and switching get a general reply, after which the caller works out the new
 * state.
 */
import { api, isEmployerUser } from '../../net/index.ts';
import { DynamicApiResponse } from '../../records/replies.ts';
import { ChatGreetingSettingsResult, CommonPhraseListResult, GreetingListResult } from './records.ts';

/** The prepared texts of one role: greetings that open a chat, and short replies. */
function settingsApi(role: 'employer' | 'candidate') {
  const base = `/v1/${role}/im/settings`;
  // Encoding keeps the id within one segment of the path: `a/b` becomes `a%2Fb`.
  const one = (kind: 'greet' | 'phrase', id: string) => `${base}/${kind}/${encodeURIComponent(id)}`;
  return {
    getSettings: () => api.get(base, null, ChatGreetingSettingsResult),

    addGreeting: (content: string) => api.post(`${base}/greet`, { content }, GreetingListResult),
    updateGreeting: (id: string, content: string) => api.put(one('greet', id), { content }, GreetingListResult),
    deleteGreeting: (id: string) => api.delete(one('greet', id), null, DynamicApiResponse),
    // Chooses a greeting by the id in the body, whereas `updateGreeting` puts new words to the
    // path of the text itself.
    setGreeting: (greet_id: string) => api.put(`${base}/greet`, { greet_id }, DynamicApiResponse),
    openAutoGreeting: () => api.post(`${base}/greet/open`, null, DynamicApiResponse),
    closeAutoGreeting: () => api.post(`${base}/greet/close`, null, DynamicApiResponse),

    addPhrase: (content: string) => api.post(`${base}/phrase`, { content }, CommonPhraseListResult),
    updatePhrase: (id: string, content: string) => api.put(one('phrase', id), { content }, CommonPhraseListResult),
    deletePhrase: (id: string) => api.delete(one('phrase', id), null, DynamicApiResponse),
    /** The place of each phrase by its id, counted from 1. */
    sortPhrases: (sort: Record<string, number>) => api.post(`${base}/phrase/sort`, { sort }, DynamicApiResponse),
  };
}

const EmployerImSettingsApi = settingsApi('employer');
const CandidateImSettingsApi = settingsApi('candidate');

/**
 * Looks up the role at each call, so a result kept for later would stay with the old role after a
 * change.
 */
export const imSettingsApiForStoredRole = () => (isEmployerUser() ? EmployerImSettingsApi : CandidateImSettingsApi);
