import { fromBase64, toBase64 } from './bytes.ts';
import { callHost, HostTimeoutError, onPhone } from './host.ts';

export interface WireRequest {
  method: string;
  url: string;
  headers: Record<string, string>;
  body: BodyInit | null;
  connectTimeout: number;
  receiveTimeout: number;
  signal?: AbortSignal;
}

interface WireReply {
  status: number;
  reason: string;
  headers: Record<string, string>;
  body: Response;
}

/** No reply came: the target can't be reached, or time ran out. */
export class TransportError extends Error {
  constructor(readonly kind: 'connect' | 'timeout') {
    super(kind);
  }
}

const encode = (value: unknown) => encodeURIComponent(JSON.stringify(value));
const decode = <T>(value: string) => JSON.parse(decodeURIComponent(value)) as T;

/**
 * A page may not send a body with GET, Chinese text in headers or anything to foreign origins. So the host sends its
 * requests on the phone, and the relay of the local service does elsewhere.
 */
export const sendOnWire = (request: WireRequest): Promise<WireReply> =>
  onPhone() ? sendByHost(request) : sendByRelay(request);

/** A page can only read the bytes of a form, and the type that names its boundary, through a Response. */
async function withBytes(request: WireRequest): Promise<WireRequest> {
  if (!(request.body instanceof FormData)) return request;
  const form = new Response(request.body);
  const type = form.headers.get('content-type') ?? '';
  return { ...request, body: await form.arrayBuffer(), headers: { ...request.headers, 'content-type': type } };
}

/** Aborts with the first of them; `AbortSignal.any` came with engine 116. */
function firstOf(signals: AbortSignal[]): AbortSignal {
  const first = new AbortController();
  for (const signal of signals) {
    if (signal.aborted) first.abort(signal.reason);
    signal.addEventListener('abort', () => first.abort(signal.reason), { once: true });
  }
  return first.signal;
}

async function sendByRelay(request: WireRequest): Promise<WireReply> {
  const { method, url, headers, body, connectTimeout, receiveTimeout, signal } = await withBytes(request);
  const time = AbortSignal.timeout(connectTimeout + receiveTimeout);
  let reply: Response;
  try {
    reply = await fetch(`${relay}/relay`, {
      method: 'POST',
      headers: {
        'content-type': 'application/octet-stream',
        'x-relay-request': encode({ method, url, headers, connectTimeout, receiveTimeout }),
      },
      body,
      signal: signal ? firstOf([signal, time]) : time,
    });
  } catch (error) {
    if (signal?.aborted) throw error;
    throw new TransportError(time.aborted ? 'timeout' : 'connect');
  }
  const answer = reply.headers.get('x-relay-reply');
  if (!answer) throw new TransportError(reply.headers.get('x-relay-failure') === 'timeout' ? 'timeout' : 'connect');
  return { ...decode<Omit<WireReply, 'body'>>(answer), body: reply };
}

type HostReply =
  | { status: number; reason: string; headers: Record<string, string>; body: string }
  | { failure: 'connect' | 'timeout' };

async function sendByHost(request: WireRequest): Promise<WireReply> {
  const { body, signal, ...rest } = await withBytes(request);
  const bytes = body === null ? null : toBase64(new Uint8Array(await new Response(body).arrayBuffer()));
  signal?.throwIfAborted();
  const id = crypto.randomUUID();
  const cancelled = new Promise<never>((_, reject) => {
    signal?.addEventListener('abort', () => {
      void callHost('http', 'cancel', { id }).catch(() => {});
      reject(signal.reason);
    });
  });
  const limit = rest.connectTimeout + rest.receiveTimeout;
  const answer = callHost<HostReply>('http', 'send', { id, ...rest, body: bytes }, limit).catch((error) => {
    throw error instanceof HostTimeoutError ? new TransportError('timeout') : error;
  });
  const reply = await Promise.race([answer, cancelled]);
  if (!reply || 'failure' in reply) throw new TransportError(reply?.failure ?? 'connect');
  return { ...reply, body: new Response(fromBase64(reply.body)) };
}

let relay = '';

/** In a browser the relay is the page's own origin; tests in Node say where it listens. */
export function useRelay(url: string): void {
  relay = url;
}

/** A picture or file of a foreign origin, as bytes that a canvas may also use. */
export const relayed = (url: string): string =>
  /^https?:/.test(url) && !onPhone() ? `${relay}/relay/get?url=${encodeURIComponent(url)}` : url;

export function openSocket(url: string): WebSocket {
  if (onPhone()) return new WebSocket(url);
  return new WebSocket(
    `${(relay || location.origin).replace(/^http/, 'ws')}/relay/socket?url=${encodeURIComponent(url)}`,
  );
}
