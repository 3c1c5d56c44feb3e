import { type Db, table } from '../http/db.ts';
import { DAY, dayOf, seconds, timeOf } from '../kit/time.ts';
import { NURSE, type Person } from '../people/data.ts';
import { type Announcement, announcementTypes, seedAnnouncements } from './seeds.ts';

export const announcements = table(seedAnnouncements);

/** The ids that somebody keeps, the latest first, by the person's id. */
export const favouriteAnnouncements = table((db) => {
  const forNurses = announcements(db).filter(({ type, cat_name }) => type === 1 && cat_name.includes('护士/护理'));
  return new Map([
    [
      NURSE,
      forNurses
        .filter((_, index) => index % 5 === 1)
        .slice(0, 4)
        .map(({ id }) => id),
    ],
  ]);
});

export const statusOf = ({ starts, ends }: Announcement) =>
  starts > Date.now() ? '即将开始' : ends < Date.now() ? '已截止' : '正在进行中';

export const shownAnnouncement = (announcement: Announcement) => {
  const { id, title, type, origin, hospital_level, cat_name, organization, rmd, published } = announcement;
  return {
    ...{ id, title, type: announcementTypes[type], origin, hospital_level, cat_name, organization, rmd },
    status: statusOf(announcement),
    new: published > Date.now() - 2 * DAY ? 1 : 0,
    create_time: dayOf(published),
    start_time: dayOf(announcement.starts),
    end_time: dayOf(announcement.ends),
  };
};

/** Those who never looked are told of the last two days. */
export function publishedSince(db: Db, time: unknown, isMeant: (one: Announcement) => boolean): number {
  const told = timeOf(`${time}`);
  const since = Number.isNaN(told) ? Date.now() - 2 * DAY : told;
  return announcements(db).filter((one) => one.published > since && isMeant(one)).length;
}

interface Subscription {
  id: string;
  user_id: number;
  /** The institution's name. */
  resource: string;
  resource_type: number;
  push: number;
  created_at: number;
  updated_at: number;
}

export const newSubscription = (user_id: number, resource: string, push = 0): Subscription => ({
  ...{ id: `${user_id}-${resource}`, user_id, resource, resource_type: 1, push },
  ...{ created_at: seconds(), updated_at: seconds() },
});

export const subscriptions = table((db) => {
  const names = [...new Set(announcements(db).map(({ origin }) => origin))];
  return new Map([[NURSE, names.slice(0, 5).map((name, index) => newSubscription(NURSE, name, index === 0 ? 1 : 0))]]);
});

export const subscribedBy = (db: Db, { id }: Person) => subscriptions(db).get(id) ?? [];

/** What came from the institutions that somebody has subscribed to. */
export function newForSubscriber(db: Db, user: Person, time: unknown): number {
  const names = subscribedBy(db, user).map(({ resource }) => resource);
  return publishedSince(db, time, ({ origin }) => names.includes(origin));
}
