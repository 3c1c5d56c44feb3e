import { setTimeout as wait } from 'node:timers/promises';
import type { Person } from '../people/data.ts';
import { personOf } from '../people/sessions.ts';
import * as rooms from '../rooms.ts';
import type { Db } from './db.ts';
import {
  type Call,
  type Endpoint,
  type Endpoints,
  type Fields,
  type Handler,
  matchRoute,
  notSignedIn,
  Refusal,
  Reply,
  refuse,
  reply,
  type SocketHandler,
} from './endpoints.ts';
import { API, API_HOST, HOSTS } from './settings.ts';
import { signature } from './signature.ts';

interface ServiceRequest {
  method: string;
  url: URL;
  headers: Record<string, string>;
  body: Buffer;
}
interface ServiceReply {
  status: number;
  reason: string;
  headers: Record<string, string>;
  body: Buffer;
}

/** An answer to give in place of the endpoint's own. With only a `delay` the endpoint answers late. */
export interface Answer {
  httpStatus?: number;
  reason?: string;
  /** The whole reply, without an envelope. */
  body?: unknown;
  status?: number;
  msg?: string;
  data?: unknown;
  delay?: number;
  /** The connection breaks before anything is answered. */
  drop?: boolean;
  /** What was asked for is done, and then the connection breaks. */
  lost?: boolean;
  /** What was asked for is done at once, and told after so many milliseconds: what is asked meanwhile overtakes it. */
  late?: number;
}

/** What the service was sent, with the path as endpoints have it. */
interface SentRequest {
  method: string;
  path: string;
  query: Record<string, string>;
  headers: Record<string, string>;
  body: Fields;
}

class ConnectionDropped extends Error {}

const COMMON_HEADERS = [
  'version',
  'buildnumber',
  'platform',
  'model',
  'system',
  'brand',
  'channelname',
  'channelvalue',
];
const KEPT_REQUESTS = 1000;

const tables = Object.values(rooms).flatMap((room): Endpoints[] => Object.values(room));

export type Service = ReturnType<typeof createService>;

/** One local service with data of its own. Tests can add endpoints to those of the rooms. */
export function createService({ extra = {} as Endpoints, apiHost = API_HOST } = {}) {
  const db: Db = new Map();
  const endpoints = Object.entries<Endpoint>(Object.assign({}, ...tables, extra));
  // A plain path goes before one with parameters, whichever file it stands in.
  endpoints.sort(([one], [other]) => openness(one) - openness(other));
  const requests: SentRequest[] = [];
  let answers: { route: string; answer: Answer; always: boolean }[] = [];

  function find(method: string, path: string) {
    for (const [route, endpoint] of endpoints) {
      const params = matchRoute(route, method, path);
      if (params) return { endpoint, params };
    }
    return null;
  }

  function takeAnswer(method: string, path: string): Answer | undefined {
    const index = answers.findIndex(({ route }) => matchRoute(route, method, path));
    const found = answers[index];
    if (found && !found.always) answers.splice(index, 1);
    return found?.answer;
  }

  async function answer(request: ServiceRequest): Promise<ServiceReply> {
    const { method, url, headers } = request;
    const path = pathOf(url);
    const query = Object.fromEntries(url.searchParams);
    const { body, files } = await readBody(request);
    requests.push({ method, path, query, headers, body });
    if (requests.length > KEPT_REQUESTS) requests.shift();

    const prepared = takeAnswer(method, path);
    if (prepared?.delay) await wait(prepared.delay);
    if (prepared?.drop) throw new ConnectionDropped();
    if (prepared && Object.keys(prepared).some((key) => !['delay', 'lost', 'late'].includes(key))) {
      const { httpStatus = 200, reason, status = 200, msg = '', data = null } = prepared;
      return { ...write(reply(prepared.body ?? { status, data, msg }, { httpStatus })), ...(reason && { reason }) };
    }

    const found = find(method, path);
    if (!found) return write(reply({ status: 404, msg: '接口不存在' }, { httpStatus: 404 }));
    const { needs, handler } =
      typeof found.endpoint === 'function' ? { needs: 'login', handler: found.endpoint } : found.endpoint;
    try {
      const user = needs === 'nothing' ? undefined : checked(request, body, needs === 'login');
      // Handlers keep what they get; a session's secrets are no part of it.
      const { token: _, sign: __, ...fields } = body;
      const call = { db, user, params: found.params, query, headers, body: fields, files, bytes: request.body };
      const result = await (handler as Handler<unknown>)(call as Call<unknown>);
      if (prepared?.lost) throw new ConnectionDropped();
      const answered = write(
        result instanceof Reply ? result : reply({ status: 200, data: result ?? null, msg: '操作成功' }),
      );
      if (prepared?.late) await wait(prepared.late);
      return answered;
    } catch (failure) {
      if (failure instanceof ConnectionDropped) throw failure;
      if (failure instanceof Refusal) return write(reply({ status: failure.status, msg: failure.message }));
      console.error(`${method} ${path}`, failure);
      return write(reply({ status: 500, msg: '服务器开小差了' }, { httpStatus: 500 }));
    }
  }

  /** Who sent the request; refuses one that the real service would refuse. */
  function checked({ headers }: ServiceRequest, body: Fields, loginNeeded: boolean): Person | undefined {
    if (COMMON_HEADERS.some((name) => headers[name] === undefined)) throw refuse(400, '缺少公共参数');
    const isForm = headers['content-type']?.startsWith('multipart/');
    if (!isForm && body.sign !== signature(body)) throw refuse(400, '签名错误');
    const user = personOf(db, headers['jwt-token']);
    const sameUser = isForm || personOf(db, body.token) === user;
    if (loginNeeded && !(user && sameUser)) throw notSignedIn();
    return sameUser ? user : undefined;
  }

  return {
    db,
    requests,
    answer,
    /** Replaces the next answer: `answerNext('POST /v2/user/index', { status: 500, msg: '…' })`. */
    answerNext: (route: string, answer: Answer) => void answers.push({ route, answer, always: false }),
    answerAlways: (route: string, answer: Answer) => void answers.push({ route, answer, always: true }),
    /** Forgets the replaced answers and the remembered requests. */
    clear() {
      answers = [];
      requests.length = 0;
    },
    /** What answers a socket at this address; nothing when none does, or a test lets it fail. */
    openSocket(url: URL): SocketHandler | undefined {
      const path = pathOf(url);
      return takeAnswer('SOCKET', path) ? undefined : (find('SOCKET', path)?.endpoint as SocketHandler | undefined);
    },
    /** Whether the service plays this address itself. */
    owns: (url: URL) => url.hostname in HOSTS && !(apiHost && url.hostname === API),
    /** Where an address really leads: API addresses go to the real service when there is one. */
    target(url: URL): URL {
      if (!apiHost || url.hostname !== API) return url;
      const real = new URL(apiHost.includes('://') ? apiHost : `https://${apiHost}`);
      const scheme = url.protocol.startsWith('ws') ? real.protocol.replace('http', 'ws') : real.protocol;
      return new URL(`${scheme}//${real.host}${url.pathname}${url.search}`);
    },
  };
}

const openness = (route: string) => (route.endsWith('*') ? 2 : route.includes(':') ? 1 : 0);

function pathOf(url: URL): string {
  const path = (HOSTS[url.hostname] ?? '') + url.pathname;
  return url.hostname === API ? path.replace(/^\/v1(?=\/)/, '') : path;
}

async function readBody({ headers, body }: ServiceRequest): Promise<{ body: Fields; files: File[] }> {
  const type = headers['content-type'] ?? '';
  if (type.startsWith('multipart/')) {
    const form = [...(await new Response(new Uint8Array(body), { headers: { 'content-type': type } }).formData())];
    const isFile = (entry: [string, unknown]): entry is [string, File] => entry[1] instanceof File;
    return {
      body: Object.fromEntries(form.filter((entry) => !isFile(entry))),
      files: form.filter(isFile).map(([, file]) => file),
    };
  }
  if (type && !type.includes('json')) return { body: {}, files: [] };
  try {
    const read = JSON.parse(body.toString() || '{}');
    return { body: read !== null && typeof read === 'object' ? read : {}, files: [] };
  } catch {
    return { body: {}, files: [] };
  }
}

const REASONS: Record<number, string> = {
  200: 'OK',
  401: 'Unauthorized',
  404: 'Not Found',
  500: 'Internal Server Error',
  502: 'Bad Gateway',
};

function write({ body, httpStatus, headers }: Reply): ServiceReply {
  const isRaw = typeof body === 'string' || Buffer.isBuffer(body);
  const bytes = isRaw ? Buffer.from(body) : Buffer.from(JSON.stringify(body));
  return {
    status: httpStatus,
    reason: REASONS[httpStatus] ?? '',
    headers: {
      'content-type': isRaw ? 'text/plain; charset=utf-8' : 'application/json; charset=utf-8',
      ...headers,
      'content-length': `${bytes.length}`,
    },
    body: bytes,
  };
}
