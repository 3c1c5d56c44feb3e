/*
 * Asks the service whether an announcement is collected, with the id sent as text.
 */
import { api } from '../net/index.ts';
import { BoolResultResponse } from '../records/replies.ts';

export const AnnouncementCollectCheckApi = {
  check: (id: number) => api.post('/v3/collection/gonggao/check', { resource_id: `${id}` }, BoolResultResponse),
};
