import { createHmac } from 'node:crypto';
import type { Db } from '../http/db.ts';
import type { Service } from '../http/service.ts';
import { SIGN_SALT } from '../http/settings.ts';
import { NEW_CANDIDATE, NEW_EMPLOYER, NURSE, type Person, people, RECRUITER } from './data.ts';

// Tokens are derived from the person, so a phone stays signed in when the service starts anew.
const seal = (text: string) => createHmac('sha256', SIGN_SALT).update(text).digest('base64url');
const apiToken = (id: number) => `${id}-${seal(`token ${id}`)}`;
function jwtToken(id: number): string {
  const part = (value: object) => Buffer.from(JSON.stringify(value)).toString('base64url');
  const content = `${part({ alg: 'HS256', typ: 'JWT' })}.${part({ uid: id })}`;
  return `${content}.${seal(content)}`;
}

/** The person whose session token or JWT this is. */
export function personOf(db: Db, token: unknown): Person | undefined {
  if (typeof token !== 'string' || !token) return undefined;
  return people(db).find(({ id }) => token === apiToken(id) || token === jwtToken(id));
}

/** What every sign-in answers. */
export function loginResult(person: Person) {
  const { id, type, avatar, username, mobile, email } = person;
  return {
    id,
    type,
    avatar,
    username,
    token: apiToken(id),
    mobile,
    email,
    mobile_valid: mobile !== '',
    email_valid: email !== '',
    jwt_token: jwtToken(id),
    tim_account: `${type === 2 ? 'tovaruneHospitalImUser' : 'tovaruneImUser'}${id}`,
    tim_sig: seal(`messaging ${id}`),
    is_new_register: 0,
  };
}

const SEEDED = {
  candidate: NURSE,
  employer: RECRUITER,
  'new-candidate': NEW_CANDIDATE,
  'new-employer': NEW_EMPLOYER,
};
export type SeededRole = keyof typeof SEEDED;

/** The preferences of a phone on which a seeded person has signed in. */
export function seedSession(service: Pick<Service, 'db'>, role: SeededRole) {
  const person = people(service.db).find(({ id }) => id === SEEDED[role]);
  if (!person) throw new Error(`Nobody is seeded as ${role}`);
  const login = loginResult(person);
  return {
    jwtToken: login.jwt_token,
    token: login.token,
    loginUser: JSON.stringify(login),
    userType: person.type,
    agreeLicense: true,
    account: person.mobile,
  };
}
