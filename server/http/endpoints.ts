import type { WebSocket } from 'ws';
import type { Person } from '../people/data.ts';
import type { Db } from './db.ts';

// biome-ignore lint/suspicious/noExplicitAny: a phone can send anything; handlers check what they rely on
export type Fields = Record<string, any>;

export interface Call<User = Person> {
  db: Db;
  /** Who is signed in. */
  user: User;
  /** Path parameters: `:id` by its name, a trailing `*` as `rest`. */
  params: Record<string, string>;
  query: Record<string, string>;
  headers: Record<string, string>;
  /** The JSON body, or a form's plain fields. */
  body: Fields;
  files: File[];
  bytes: Buffer;
}

/** Returns the envelope's `data`, or a `reply` of another shape; `throw refuse(…)` gives another status. */
export type Handler<User = Person> = (call: Call<User>) => unknown;
export type SocketHandler = (socket: WebSocket, call: Pick<Call<Person | undefined>, 'db' | 'user' | 'query'>) => void;

type Needs = 'login' | 'signature' | 'nothing';
interface Guarded {
  needs: Needs;
  handler: Handler<never>;
}

export type Endpoint = Handler | Guarded;

/**
 * A table of endpoints: `'POST /v2/user/index': ({ user, db }) => ({ … })`.
 * Paths are written as the app's code has them; the "/v1" that the API base puts before each is left out.
 */
export type Endpoints = {
  [route: `${'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE'} /${string}`]: Endpoint;
  [route: `SOCKET /${string}`]: SocketHandler;
};

/** For signed requests of people who may not be signed in yet. */
export const withoutLogin = (handler: Handler<Person | undefined>): Guarded => ({ needs: 'signature', handler });

/** For requests that carry no common headers, token or signature: files, analytics, the version check. */
export const withoutSignature = (handler: Handler<undefined>): Guarded => ({ needs: 'nothing', handler });

export class Refusal extends Error {
  constructor(
    readonly status: number,
    msg: string,
  ) {
    super(msg);
  }
}

/** The app takes these four for what they say here, whatever their text: it signs the person out, or blames the password. */
export const notSignedIn = () => new Refusal(403, '请先登录');
export const emptyPassword = () => new Refusal(406, '用户密码不能为空');
export const userNotFound = () => new Refusal(408, '用户不存在');
export const wrongPassword = () => new Refusal(409, '用户密码不正确');

/** Any other refusal, which the app tells with its text. */
export const refuse = <S extends number>(status: S extends 403 | 406 | 408 | 409 ? never : S, msg: string) =>
  new Refusal(status, msg);

export class Reply {
  constructor(
    readonly body: unknown,
    readonly httpStatus: number,
    readonly headers: Record<string, string>,
  ) {}
}
/** An answer without the envelope: a Buffer or text goes out as it is, anything else as JSON. */
export const reply = (body: unknown, { httpStatus = 200, headers = {} as Record<string, string> } = {}) =>
  new Reply(body, httpStatus, headers);

/** The parameters of a path that fits the route, else null. */
export function matchRoute(route: string, method: string, path: string): Record<string, string> | null {
  const [verb, pattern = ''] = route.split(' ');
  if (verb !== method) return null;
  const source = pattern
    .replace(/[.+?^${}()|[\]\\]/g, '\\$&')
    .replace(/:(\w+)/g, '(?<$1>[^/]+)')
    .replace(/\*$/, '(?<rest>.*)');
  const found = new RegExp(`^${source}$`).exec(path);
  if (!found) return null;
  try {
    return Object.fromEntries(
      Object.entries(found.groups ?? {}).map(([name, value]) => [name, decodeURIComponent(value)]),
    );
  } catch {
    // A "%" that stands for nothing.
    return null;
  }
}
