import { config } from '../platform/config.ts';
import { ApiInterceptor, type Credentials } from './ApiInterceptor.ts';
import { consoleLogger } from './consoleLogger.ts';
import { AskerGoneError, toApiError } from './errors.ts';
import { HttpClient, type HttpReply, type HttpRequest, type Query } from './HttpClient.ts';
import { rememberSession } from './LoginUserNotifier.ts';

export const apiBaseUrl = (): string => `https://${config.apiHost}/v1/`;

/** Joins base and path; doubled slashes go, but an address that is already whole is left alone. */
export function resolveUrl(path: string, base = apiBaseUrl()): string {
  if (/^https?:/.test(path)) return path;
  return (base + path).replaceAll(/(?<!:)\/{2,}/g, '/');
}

const limits = { connectTimeout: 66_000, receiveTimeout: 66_000 };

const newClient = (credentials?: () => Credentials) =>
  new HttpClient({ ...limits, interceptors: [new ApiInterceptor(credentials), consoleLogger(limits)] });

let shared: HttpClient | null = null;

export const ApiClientHolder = {
  get client(): HttpClient {
    shared ??= newClient();
    return shared;
  },
  toApiError,
};

/** The record class that reads a reply. */
type ReplyRecord<T> = (abstract new (...args: never[]) => T) & { fromJson(json: unknown): unknown };

interface CallOptions extends Partial<Pick<HttpRequest, 'signal' | 'headers' | 'onProgress'>> {
  query?: Query;
}

type Body = object | null;

const plain = (body: Body) =>
  (body && 'toJson' in body ? (body as { toJson(): object }).toJson() : body) as HttpRequest['body'];

export interface Api {
  get<T>(path: string, query: Query | null, reply: ReplyRecord<T>, options?: CallOptions): Promise<T>;
  post<T>(path: string, body: Body, reply: ReplyRecord<T>, options?: CallOptions): Promise<T>;
  put<T>(path: string, body: Body, reply: ReplyRecord<T>, options?: CallOptions): Promise<T>;
  delete<T>(path: string, body: Body, reply: ReplyRecord<T>, options?: CallOptions): Promise<T>;
}

/** Calls through one client: a path of the service, a map or record as body, and the record that reads the reply. */
function apiOf(client: () => HttpClient): Api {
  const call = async <T>(
    method: string,
    path: string,
    body: Body,
    reply: ReplyRecord<T>,
    options: CallOptions = {},
  ) => {
    const isSameSession = rememberSession();
    const { data }: HttpReply = await client()
      .send({ method, url: resolveUrl(path), body: plain(body), ...options })
      .finally(() => {
        if (!isSameSession()) throw new AskerGoneError();
      });
    return reply.fromJson(data) as T;
  };
  return {
    get: (path, query, reply, options) => call('GET', path, null, reply, { ...options, query: { ...query } }),
    post: (path, body, reply, options) => call('POST', path, body, reply, options),
    put: (path, body, reply, options) => call('PUT', path, body, reply, options),
    delete: (path, body, reply, options) => call('DELETE', path, body, reply, options),
  };
}

export const api = apiOf(() => ApiClientHolder.client);

/** Calls in the name of a session that the phone may already have forgotten. */
export const apiAs = (credentials: Credentials): Api => apiOf(() => newClient(() => credentials));
