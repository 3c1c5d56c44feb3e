import { randomUUID } from 'node:crypto';
import { table } from '../http/db.ts';
import { type Endpoints, reply, withoutSignature } from '../http/endpoints.ts';
import { events } from './data.ts';

const trackingTokens = table(() => new Set<string>());

export const analytics: Endpoints = {
  'GET /v4/analytics/event/token': withoutSignature(({ db }) => {
    const token = randomUUID();
    trackingTokens(db).add(token);
    return { token, expires_in: 300 };
  }),

  'POST /v4/analytics/event/collect': withoutSignature(({ db, headers, body }) => {
    if (!trackingTokens(db).has(headers['x-tracking-token'] ?? '')) {
      return reply({ success: false, message: 'invalid token' }, { httpStatus: 401 });
    }
    events(db).push(...body.events);
    return reply({ success: true, data: { accepted: body.events.length } });
  }),
};
