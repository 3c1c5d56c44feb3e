/*
 * Sends the requests about announcements, each paired with the record that its reply is read into.
 */
import { api } from '../net/index.ts';
import { AnnouncementSearchResponse } from '../records/announcements.ts';
import { BoolResultResponse, TextDataResponse } from '../records/replies.ts';
import { AnnouncementDetailResponse } from './records.ts';

export const AnnouncementApi = {
  search: (body: object) => api.post('/v3/gonggao/search', body, AnnouncementSearchResponse),
  detail: (id: number) => api.post('/v3/gonggao/detail', { id }, AnnouncementDetailResponse),
  miniProgramCode: (id: number) => api.post('/v3/gonggao/qrcode', { id }, TextDataResponse),
  // Turns the mark over instead of setting it, so a repeated call undoes the first. The reply
  // tells how the mark stands afterwards.
  toggleCollect: (id: number) => api.post('/v3/collection/gonggao/toggle_collect', { id }, BoolResultResponse),
};
