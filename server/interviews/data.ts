import { table } from '../http/db.ts';
import { seedInterviews } from './seeds.ts';
import type { Person } from '../people/data.ts';
import type { Interview } from './seeds.ts';
import type { Db } from '../http/db.ts';

export const interviews = table(seedInterviews);

export const isEmployer = ({ type }: Person) => type === 2;
export const interviewsOf = (db: Db, user: Person): Interview[] =>
  interviews(db).filter((one) => (isEmployer(user) ? one.company_user_id : one.user_id) === user.id);
