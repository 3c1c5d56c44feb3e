import { sendOnWire, TransportError } from '../platform/http.ts';

export type Query = Record<string, string | number | boolean | null | undefined>;

export interface HttpRequest {
  method: string;
  url: string;
  query: Query;
  headers: Record<string, string>;
  /** A map travels as JSON, a form as multipart, anything else as it is. */
  body: Record<string, unknown> | FormData | Blob | Uint8Array<ArrayBuffer> | null;
  expect: 'json' | 'text' | 'bytes';
  /** Which HTTP statuses are a reply and not a failure. */
  accepts: (status: number) => boolean;
  signal?: AbortSignal;
  onProgress?: (received: number, total: number) => void;
}

export interface HttpReply<T = unknown> {
  status: number;
  reason: string;
  headers: Record<string, string>;
  data: T;
}

type FailureKind = 'badResponse' | 'timeout' | 'connection' | 'cancelled';

/** A request that brought no usable reply. Its text ends with the server's message, which many pages show. */
export class HttpFailure extends Error {
  constructor(
    readonly kind: FailureKind,
    message: string,
    readonly reply: HttpReply | null = null,
  ) {
    super(message);
  }

  get status(): number | null {
    return this.reply?.status ?? null;
  }
}

/** What runs before a request and on its reply; clients with other needs extend one and leave the rest. */
export interface Interceptor {
  onRequest?(request: HttpRequest): Promise<HttpRequest> | HttpRequest;
  onResponse?(reply: HttpReply, request: HttpRequest): HttpReply;
  /** Hears of whatever went wrong after the request was ready. */
  onFailure?(failure: unknown, request: HttpRequest): void;
}

interface ClientOptions {
  connectTimeout: number;
  receiveTimeout: number;
  interceptors?: Interceptor[];
}

/** What a page shows when nothing says why: over HTTP/2 a status comes without its phrase. */
export const UNEXPLAINED = '其他错误';

const succeeded = (status: number) => status >= 200 && status < 300;

export class HttpClient {
  constructor(private readonly options: ClientOptions) {}

  async send<T = unknown>(request: Partial<HttpRequest> & Pick<HttpRequest, 'method' | 'url'>): Promise<HttpReply<T>> {
    const { interceptors = [], ...limits } = this.options;
    let ready: HttpRequest = { query: {}, headers: {}, body: null, expect: 'json', accepts: succeeded, ...request };
    for (const { onRequest } of interceptors) if (onRequest) ready = await onRequest(ready);
    try {
      let reply = await exchange(ready, limits);
      if (!ready.accepts(reply.status)) throw new HttpFailure('badResponse', reply.reason || UNEXPLAINED, reply);
      for (const { onResponse } of interceptors) if (onResponse) reply = onResponse(reply, ready);
      return reply as HttpReply<T>;
    } catch (failure) {
      for (const { onFailure } of interceptors) onFailure?.(failure, ready);
      throw failure;
    }
  }
}

async function exchange(
  request: HttpRequest,
  limits: { connectTimeout: number; receiveTimeout: number },
): Promise<HttpReply> {
  const { method, headers, body, signal } = request;
  const isMap = body !== null && Object.getPrototypeOf(body) === Object.prototype;
  try {
    const reply = await sendOnWire({
      method,
      url: withQuery(request.url, request.query),
      headers: isMap ? { 'content-type': 'application/json; charset=utf-8', ...headers } : headers,
      body: isMap ? JSON.stringify(body) : (body as BodyInit | null),
      signal,
      ...limits,
    });
    const { status, reason } = reply;
    return { status, reason, headers: reply.headers, data: await readBody(reply.body, request, reply.headers) };
  } catch (error) {
    if (signal?.aborted) throw new HttpFailure('cancelled', 'cancelled');
    // The reply's body may run out of time after its head has come.
    const isLate =
      error instanceof TransportError ? error.kind === 'timeout' : (error as Error).name === 'TimeoutError';
    throw new HttpFailure(isLate ? 'timeout' : 'connection', String(error));
  }
}

async function readBody(
  body: Response,
  { expect, onProgress }: HttpRequest,
  headers: Record<string, string>,
): Promise<unknown> {
  if (expect === 'bytes')
    return onProgress
      ? readInSteps(body, Number(headers['content-length'] ?? 0), onProgress)
      : new Uint8Array(await body.arrayBuffer());
  const text = await body.text();
  if (expect === 'text') return text;
  try {
    return JSON.parse(text);
  } catch {
    return text;
  }
}

async function readInSteps(body: Response, total: number, onProgress: (received: number, total: number) => void) {
  const parts: Uint8Array<ArrayBuffer>[] = [];
  let received = 0;
  const reader = body.body?.getReader();
  for (let step = await reader?.read(); step && !step.done; step = await reader?.read()) {
    parts.push(step.value as Uint8Array<ArrayBuffer>);
    received += step.value.length;
    onProgress(received, total);
  }
  return new Uint8Array(await new Blob(parts).arrayBuffer());
}

export function withQuery(url: string, query: Query): string {
  const entries = Object.entries(query).filter(([, value]) => value !== null && value !== undefined);
  if (entries.length === 0) return url;
  const text = entries
    .map(([key, value]) => `${encodeURIComponent(key)}=${encodeURIComponent(String(value))}`)
    .join('&');
  return `${url}${url.includes('?') ? '&' : '?'}${text}`;
}
