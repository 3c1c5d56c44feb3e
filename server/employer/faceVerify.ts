/*
 * Runs the identity check of a recruiter. Initialize stores a pending check under a random id and
 * hands out the page's address with that id; finish turns the check into passed or failed; query
 * and status then report the outcome. The table of checks is the shared state, and a pass also
 * writes the verified name to the person, from where the display name can be shortened or
 * restored.
 */
import { randomUUID } from 'node:crypto';
import { join } from 'node:path';
import { displayNameFor, FULL_NAME, SURNAME_WITH_TITLE } from '../../src/employer/surname.ts';
import type { Db } from '../http/db.ts';
import { type Endpoints, refuse, withoutSignature } from '../http/endpoints.ts';
import { WEB_URL } from '../http/settings.ts';
import { webPage } from '../http/webPage.ts';
import { seconds } from '../kit/time.ts';
import { type Person, people } from '../people/data.ts';
import { type Check, checkOf, checks, isVerified } from './verification.ts';

function statusOf(db: Db, user: Person) {
  const check = checkOf(db, user);
  const valid = isVerified(db, user);
  // The display choice is not stored: it is read off from whether the shown name differs from the
  // verified one. Without a check it counts as the full name.
  const isShort = check !== undefined && user.display_name !== check.real_name;
  return {
    status: check?.status ?? 'none',
    real_name: check?.real_name ?? '',
    cert_no_masked: check?.cert_no_masked ?? '',
    fail_reason: check?.status === 'failed' ? '人脸与身份证照片不一致，请本人在光线充足处重试' : '',
    passed_time: check?.passed_time ?? 0,
    valid,
    required: !valid,
    real_name_display: isShort ? SURNAME_WITH_TITLE : FULL_NAME,
    display_name: user.display_name,
    gender: check?.gender ?? 0,
  };
}

const running = (db: Db, id: unknown): Check => {
  const check = checks(db).get(`${id}`);
  if (!check) throw refuse(404, '核验已失效，请重新发起');
  return check;
};

export const faceVerify: Endpoints = {
  'GET /v1/employer/face-verify/status': ({ db, user }) => statusOf(db, user),

  'POST /v1/employer/face-verify/initialize': ({ db, user, body }) => {
    // Upper case comes first so that a final "x" passes the pattern too.
    const cert = `${body.cert_no}`.toUpperCase();
    if (!body.real_name || !/^\d{17}[\dX]$/.test(cert)) throw refuse(400, '身份证号码不正确，请核对后重试');
    // Who has passed need not do it again: the app then asks for the result.
    if (isVerified(db, user)) return { certify_id: '', certify_url: '', channel: body.channel };
    const certify_id = randomUUID();
    // The whole number is not kept: 6 digits, 8 stars and 4 characters make up the same length of
    // 18. The 17th digit, at index 16, gives the gender: a 3 is odd and gives 1, a 4 gives 2.
    checks(db).set(certify_id, {
      ...{ userId: user.id, status: 'pending', real_name: `${body.real_name}`, passed_time: 0 },
      cert_no_masked: `${cert.slice(0, 6)}********${cert.slice(-4)}`,
      gender: Number(cert[16]) % 2 === 1 ? 1 : 2,
    });
    return { certify_id, certify_url: `${WEB_URL}face-verify.html?certify_id=${certify_id}`, channel: body.channel };
  },

  'POST /v1/employer/face-verify/query': ({ db, user, body }) => {
    // Somebody else's check gets the same answer as an unknown id.
    if (running(db, body.certify_id).userId !== user.id) throw refuse(404, '核验已失效，请重新发起');
    return statusOf(db, user);
  },

  'POST /v1/employer/face-verify/name-display': ({ db, user, body }) => {
    const check = checkOf(db, user);
    if (check?.status !== 'passed') throw refuse(7001, '请先完成身份核验');
    if (body.display !== FULL_NAME && body.display !== SURNAME_WITH_TITLE) throw refuse(400, '请选择展示方式');
    user.display_name = displayNameFor(check.real_name, body.display, check.gender);
    return true;
  },

  // The page of the identity service
  'GET /web/face-verify.html': webPage(join(import.meta.dirname, 'faceVerify.html')),

  'GET /web/face-verify/finish': withoutSignature(({ db, query }) => {
    const check = running(db, query.certify_id);
    // A check is settled once; calling finish again cannot turn a failure into a pass.
    if (check.status !== 'pending') throw refuse(400, '核验已完成');
    check.status = query.passed === '1' ? 'passed' : 'failed';
    if (check.status === 'failed') return true;
    check.passed_time = seconds();
    const person = people(db).find(({ id }) => id === check.userId);
    // Both names are set, so an earlier choice of the short form ends with a new pass.
    if (person) Object.assign(person, { real_name: check.real_name, display_name: check.real_name });
    return true;
  }),
};
