import { randomInt } from 'node:crypto';
import { type Db, table } from '../http/db.ts';
import { refuse } from '../http/endpoints.ts';
import { MINUTE } from '../kit/time.ts';

const LIFETIME = 10 * MINUTE;
const TRIES = 5;

interface SentCode {
  code: string;
  until: number;
  wrong: number;
}

/** The newest code of each mobile number and address. */
export const sentCodes = table(() => new Map<string, SentCode>());

/** Nobody gets a real message: the code stands in the log. Tests look it up in the table. */
export function sendCode(db: Db, account: string): void {
  const code = `${randomInt(10_000)}`.padStart(4, '0');
  sentCodes(db).set(account, { code, until: Date.now() + LIFETIME, wrong: 0 });
  if (!process.env.VITEST) console.log(`[code] ${account}: ${code}`);
}

export function checkCode(db: Db, account: unknown, code: unknown): void {
  const sent = sentCodes(db).get(`${account}`);
  if (!sent || sent.until < Date.now() || sent.wrong >= TRIES) throw refuse(400, '验证码已失效，请重新获取');
  if (sent.code === code) return;
  sent.wrong++;
  throw refuse(400, '验证码错误');
}

/** A code opens one account once. */
export function useCode(db: Db, account: unknown, code: unknown): void {
  checkCode(db, account, code);
  sentCodes(db).delete(`${account}`);
}
