/*
 * Keeps the moment at which each user's membership ends and reports from it whether the membership
 * is active.
 */
import { timeText } from './chats.ts';
import { type Db, table } from './db.ts';
import type { Endpoints } from './endpoints.ts';

const DAY = 86_400_000;

/** Until when somebody is a member. */
export const memberships = table(() => new Map<number, number>());

export const isMember = (db: Db, userId: number): boolean => (memberships(db).get(userId) ?? 0) > Date.now();

export const membershipEndpoints: Endpoints = {
  'GET /v1/candidate/vip/status': ({ db, user }) => {
    const until = memberships(db).get(user.id) ?? 0;
    // Part of a day counts as a whole one: with an hour left this is 1, and after the end it is 0,
    // while is_vip stays true.
    const left = Math.max(0, Math.ceil((until - Date.now()) / DAY));
    return {
      ...{ is_vip: until > 0, is_active: left > 0, days_left: left, vip_name: 'VIP 求职会员' },
      ...(until > 0 && { end_time: timeText(until) }),
    };
  },
};
