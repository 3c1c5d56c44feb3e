import { randomUUID } from 'node:crypto';
import { join } from 'node:path';
import { PcLinkSigner } from '../../src/auth/PcLinkSigner.ts';
import { type Db, table } from '../http/db.ts';
import { type Endpoints, type Fields, refuse, reply, withoutSignature } from '../http/endpoints.ts';
import { WEB_URL } from '../http/settings.ts';
import { webPage } from '../http/webPage.ts';
import { drawCode } from '../kit/pictures.ts';
import { seconds } from '../kit/time.ts';
import { attachmentsOf } from '../resumes/data.ts';
import type { Person } from './data.ts';
import { personOf } from './sessions.ts';

/** How long a code on a web page counts, in seconds. */
const LIFETIME = 300;

/** One web page that waits for a phone. */
interface Visit {
  /** What only the page knows: whoever photographs its code can't ask for its session. */
  key: string;
  /** What the code on the page says, and the relay's name for the page. */
  code: string;
  clientId: string;
  /** Names the sign-in to the phone that has scanned the code. */
  uuid: string;
  since: number;
  scannedBy?: Person;
  user?: Person;
}

export const visits = table(() => new Map<string, Visit>());

const isOpen = ({ since, user }: Visit) => !user && seconds() - since <= LIFETIME;
const openVisit = (db: Db, fits: (visit: Visit) => boolean) =>
  [...visits(db).values()].find((visit) => isOpen(visit) && fits(visit));

async function uploadCode(clientId: string): Promise<string> {
  const payload = { timestamp: seconds(), nonceStr: PcLinkSigner.randomNonce(), clientId };
  return JSON.stringify({ ...payload, signature: await PcLinkSigner.sign(payload) });
}

const isSigned = async ({ signature, ...entries }: Fields) =>
  (await PcLinkSigner.sign(entries)) === signature && Math.abs(seconds() - Number(entries.timestamp)) <= LIFETIME;

function readMessage(data: unknown): { type?: unknown; data?: Fields } {
  try {
    return JSON.parse(`${data}`) ?? {};
  } catch {
    return {};
  }
}

const signInPage = webPage(join(import.meta.dirname, 'webSignIn.html'));

export const webSignIn: Endpoints = {
  'GET /web/login.html': signInPage,
  'GET /web/upload.html': signInPage,

  'GET /web/sign-in/code': withoutSignature(async ({ db, query }) => {
    const [key, clientId] = [randomUUID(), randomUUID().slice(0, 8)];
    const code = query.to === 'upload' ? await uploadCode(clientId) : `${WEB_URL}scan?code=${randomUUID()}`;
    visits(db).set(key, { key, code, clientId, uuid: randomUUID(), since: seconds() });
    return reply({ key, picture: drawCode(code) });
  }),

  'GET /web/sign-in/state': withoutSignature(({ db, query }) => {
    const visit = visits(db).get(query.key ?? '');
    if (!visit || !(visit.user || isOpen(visit))) return reply({ state: 'expired' });
    const { user, scannedBy } = visit;
    if (!user) return reply({ state: scannedBy ? 'scanned' : 'waiting' });
    const files = attachmentsOf(db, user).map((file) => file.file_origin_name);
    return reply({ state: 'signedIn', name: user.username, files });
  }),

  'POST /v2/qrcode/app_scan': ({ db, user, body }) => {
    const visit = openVisit(db, ({ code }) => code === body.qrcode);
    if (!visit) throw refuse(400, '二维码已失效，请刷新后重试');
    visit.scannedBy = user;
    return { uuid: visit.uuid, scan_timestamp: seconds() };
  },

  'POST /v2/qrcode/app_authorize': ({ db, user, body }) => {
    const visit = openVisit(db, ({ uuid, scannedBy }) => uuid === body.uuid && scannedBy === user);
    if (!visit) throw refuse(400, '登录请求已失效，请重新扫码');
    visit.user = user;
    return true;
  },

  'SOCKET /web/wss': (socket, { db, query }) => {
    const isGenuine = isSigned(query);
    void isGenuine.then((genuine) => genuine || socket.close(1008));
    socket.on('message', async (text) => {
      const { type, data } = readMessage(text);
      if (type !== 'notify' || !data || !(await isGenuine) || !(await isSigned(data))) return;
      const visit = openVisit(db, ({ clientId }) => clientId === data.client_id);
      if (visit) visit.user = personOf(db, data.token);
    });
  },
};
