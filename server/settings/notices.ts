import { newForSubscriber, publishedSince } from '../announcements/data.ts';
import type { Endpoints } from '../http/endpoints.ts';
import { newInterests } from '../jobs/interests.ts';

export const notices: Endpoints = {
  'POST /v3/push/doctor/notice/index': ({ db, user, body }) => ({
    gonggao: publishedSince(db, body.gonggao_time, ({ type }) => type === 1),
    gongshi: publishedSince(db, body.gongshi_time, ({ type }) => type > 1),
    subscribe: newForSubscriber(db, user, body.subscribe_time),
    ...newInterests(db, user),
  }),
};
