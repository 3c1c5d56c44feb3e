import { type Endpoints, refuse } from '../http/endpoints.ts';
import { pageOf } from '../kit/paging.ts';
import { seconds } from '../kit/time.ts';
import {
  announcements,
  newForSubscriber,
  newSubscription,
  shownAnnouncement,
  subscribedBy,
  subscriptions,
} from './data.ts';

const MOST = 20;
const SHOWN_OF_EACH = 5;

const nameIn = (resource: unknown): string => {
  const name = typeof resource === 'string' ? resource.trim() : '';
  if (!name) throw refuse(400, '请选择单位');
  return name;
};

export const subscriptionEndpoints: Endpoints = {
  'GET /v3/gongzhao/subscription/list': ({ db, user }) => subscribedBy(db, user),

  'POST /v3/gongzhao/subscription/check': ({ db, user, body }) =>
    subscribedBy(db, user).some(({ resource }) => resource === body.resource),

  'POST /v3/gongzhao/subscription/create': ({ db, user, body }) => {
    const name = nameIn(body.resource);
    const before = subscribedBy(db, user);
    if (before.some(({ resource }) => resource === name)) return before;
    if (before.length >= MOST) throw refuse(400, `最多可订阅${MOST}家单位`);
    const after = [newSubscription(user.id, name), ...before];
    subscriptions(db).set(user.id, after);
    return after;
  },

  'POST /v3/gongzhao/subscription/cancel': ({ db, user, body }) => {
    const after = subscribedBy(db, user).filter(({ resource }) => resource !== body.resource);
    subscriptions(db).set(user.id, after);
    return after;
  },

  'POST /v3/gongzhao/subscription/push': ({ db, user, body }) => {
    const before = subscribedBy(db, user);
    if (!before.some(({ resource }) => resource === body.resource)) throw refuse(400, '尚未订阅该单位');
    const after = before.map((one) =>
      one.resource === body.resource ? { ...one, push: body.push === 1 ? 1 : 0, updated_at: seconds() } : one,
    );
    subscriptions(db).set(user.id, after);
    return after;
  },

  'POST /v3/gongzhao/subscription/feed': ({ db, user, body }) => {
    const groups = subscribedBy(db, user).map(({ resource: origin }) => {
      const found = announcements(db).filter((one) => one.origin === origin);
      const list = found.slice(0, SHOWN_OF_EACH).map(shownAnnouncement);
      return { latest: found[0]?.published ?? 0, group: { origin, new: list.filter((one) => one.new).length, list } };
    });
    groups.sort((one, other) => other.latest - one.latest);
    return pageOf(
      groups.map(({ group }) => group),
      body,
    );
  },

  'POST /v3/gongzhao/subscription/feed/check_new': ({ db, user, body }) =>
    newForSubscriber(db, user, body.request_time),
};
