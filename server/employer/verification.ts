import { type Db, table } from '../http/db.ts';
import { DAY, seconds } from '../kit/time.ts';
import { type Person, RECRUITER } from '../people/data.ts';

export interface Check {
  userId: number;
  status: 'pending' | 'passed' | 'failed';
  real_name: string;
  cert_no_masked: string;
  gender: number;
  passed_time: number;
}

const VALID_FOR = seconds(90 * DAY);

/** By the id that each check was started with; the last one of a person counts. */
export const checks = table(
  () =>
    new Map<string, Check>([
      [
        'seeded',
        {
          userId: RECRUITER,
          status: 'passed',
          real_name: '周明远',
          cert_no_masked: '330106********0017',
          gender: 1,
          passed_time: seconds(Date.now() - 20 * DAY),
        },
      ],
    ]),
);

export const checkOf = (db: Db, user: Person) => [...checks(db).values()].findLast(({ userId }) => userId === user.id);

/** Whether the person has proved who they are, not too long ago. */
export function isVerified(db: Db, user: Person): boolean {
  const check = checkOf(db, user);
  return check?.status === 'passed' && check.passed_time + VALID_FOR > seconds();
}
