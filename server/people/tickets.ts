/*
 * Hands out random tickets for solved puzzles and takes each back once, together with the randstr
 * stored beside it.
 */
import { randomUUID } from 'node:crypto';
import { config } from '../../src/platform/config.ts';
import { type Db, table } from '../http/db.ts';
import { type Fields, refuse } from '../http/endpoints.ts';

const tickets = table(() => new Map<string, string>());

export function giveTicket(db: Db) {
  const ticket = randomUUID();
  const randstr = randomUUID().slice(0, 8);
  tickets(db).set(ticket, randstr);
  return { ticket, randstr };
}

/** The fields with which the app proves it. */
export const passedCaptcha = (db: Db) => ({ ...giveTicket(db), captcha_id: config.captchaAppId });

/** Each ticket counts once. */
export function takeTicket(db: Db, { ticket, randstr, captcha_id }: Fields): void {
  // An unknown ticket yields undefined, which would equal a missing randstr; hence the test for
  // text.
  const isGiven = typeof randstr === 'string' && tickets(db).get(ticket) === randstr;
  if (!isGiven || `${captcha_id}` !== config.captchaAppId) throw refuse(400, '安全验证已失效，请重新验证');
  // Reached only on success, so a refused try leaves the ticket valid.
  tickets(db).delete(ticket);
}
