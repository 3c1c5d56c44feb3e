import type { Endpoints } from './endpoints.ts';
import { newInterests } from './interactions.ts';

/** What came since a list was last pulled; everything, for somebody who never did. */
const newSince = (time: unknown, count: number) => (time ? 0 : count);

export const notices: Endpoints = {
  'POST /v3/push/doctor/notice/index': ({ db, user, body }) => ({
    gonggao: newSince(body.gonggao_time, 3),
    gongshi: newSince(body.gongshi_time, 1),
    subscribe: newSince(body.subscribe_time, 2),
    ...newInterests(db, user),
  }),
  'POST /v3/gongzhao/subscription/feed/check_new': ({ body }) => newSince(body.request_time, 2),
};
