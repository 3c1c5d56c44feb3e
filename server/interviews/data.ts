import { type Db, table } from '../http/db.ts';
import type { Person } from '../people/data.ts';
import { type Interview, seedInterviews } from './seeds.ts';

export const interviews = table(seedInterviews);

export const isEmployer = ({ type }: Person) => type === 2;
export const interviewsOf = (db: Db, user: Person): Interview[] =>
  interviews(db).filter((one) => (isEmployer(user) ? one.company_user_id : one.user_id) === user.id);
