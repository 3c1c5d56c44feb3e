import http, { type IncomingMessage, type ServerResponse } from 'node:http';
import https from 'node:https';
import { Readable } from 'node:stream';
import { buffer, text } from 'node:stream/consumers';
import { pipeline } from 'node:stream/promises';
import { setTimeout as wait } from 'node:timers/promises';
import type { Service } from './service.ts';
import { isWebPage } from './settings.ts';
import { inWebView } from './webView.ts';

interface Wanted {
  method: string;
  url: string;
  headers?: Record<string, string>;
  connectTimeout?: number;
  receiveTimeout?: number;
}
interface Found {
  status: number;
  reason: string;
  headers: Record<string, string>;
  body: Readable;
}
class TimedOut extends Error {}

/** Carries the app's requests where a browser can't: GET with a body, Chinese text in headers, other origins. */
export async function relay(service: Service, request: IncomingMessage, response: ServerResponse): Promise<void> {
  const wanted: Wanted = JSON.parse(decodeURIComponent(`${request.headers['x-relay-request']}`));
  await answerWith(response, fetchFor(service, wanted, await buffer(request)), ({ status, reason, headers }) => ({
    'x-relay-reply': encodeURIComponent(JSON.stringify({ status, reason, headers })),
    'content-type': 'application/octet-stream',
  }));
}

/** Shows a picture or file of any host, for `<img src>` and the like. */
export async function show(service: Service, url: string, response: ServerResponse): Promise<void> {
  const isOurs = isWebPage(new URL(url));
  const reply = fetchFor(service, { method: 'GET', url }, Buffer.alloc(0));
  await answerWith(response, isOurs ? reply.then(hosted) : reply, ({ status, headers }) => {
    response.statusCode = status;
    return {
      'content-type': headers['content-type'] ?? 'application/octet-stream',
      // Nothing may run scripts as if it were the app's own, whatever it calls itself; pages of our web host run apart.
      'content-security-policy': isOurs ? 'sandbox allow-scripts' : 'sandbox',
      ...(isOurs && { 'access-control-allow-origin': '*' }),
    };
  });
}

/** A page of our web host, with what the phone gives it. */
async function hosted(found: Found): Promise<Found> {
  const { 'content-length': _, ...headers } = found.headers;
  if (!/^text\/html/i.test(headers['content-type'] ?? '')) return found;
  return { ...found, headers, body: Readable.from([inWebView(await text(found.body))]) };
}

async function answerWith(response: ServerResponse, reply: Promise<Found>, headersFor: (found: Found) => object) {
  let found: Found;
  try {
    found = await reply;
    if (!(found.status >= 200 && found.status < 1000)) throw new Error(`No answer has the status ${found.status}`);
  } catch (failure) {
    const kind = failure instanceof TimedOut ? 'timeout' : 'connect';
    response.writeHead(kind === 'timeout' ? 504 : 502, { 'x-relay-failure': kind }).end();
    return;
  }
  const headers = Object.entries({
    ...headersFor(found),
    'content-length': found.headers['content-length'],
    'content-encoding': found.headers['content-encoding'],
    'x-content-type-options': 'nosniff',
  });
  for (const [name, value] of headers) if (value !== undefined) response.setHeader(name, value);
  // Either side may go away halfway; the other is closed with it.
  await pipeline(found.body, response).catch(() => {});
}

async function fetchFor(service: Service, wanted: Wanted, body: Buffer): Promise<Found> {
  const { method, receiveTimeout = 66_000 } = wanted;
  const headers = Object.fromEntries(
    Object.entries(wanted.headers ?? {}).map(([name, value]) => [name.toLowerCase(), `${value}`]),
  );
  const url = service.target(new URL(wanted.url));
  if (!/^https?:$/.test(url.protocol)) throw new Error(`No way to reach ${url.protocol}`);
  if (!service.owns(url)) return fetchAway(url, { ...wanted, headers }, body);

  const late = new AbortController();
  const reply = await Promise.race([
    service.answer({ method, url, headers, body }),
    wait(receiveTimeout, undefined, { signal: late.signal }).then(() => Promise.reject(new TimedOut())),
  ]).finally(() => late.abort());
  return { ...reply, body: Readable.from([reply.body]) };
}

/** Says that the relay asks. It may not ask its own server: that would go on for ever, or speak for the developer. */
export const RELAYED = 'x-relayed';

async function fetchAway(url: URL, wanted: Wanted, body: Buffer, redirects = 5): Promise<Found> {
  const { method, connectTimeout = 66_000, receiveTimeout = 66_000 } = wanted;
  const { host: _, connection: __, ...headers } = wanted.headers ?? {};
  // Node writes one byte for each character; this makes them the bytes of the text.
  for (const name in headers) headers[name] = Buffer.from(headers[name] ?? '').toString('latin1');
  if (body.length) headers['content-length'] = `${body.length}`;

  const reply = await new Promise<IncomingMessage>((resolve, reject) => {
    const secure = url.protocol === 'https:';
    const request = (secure ? https : http).request(url, { method, headers: { ...headers, [RELAYED]: '1' } });
    const giveUp = () => void request.destroy(new TimedOut());
    const timer = setTimeout(giveUp, connectTimeout);
    const connected = () => clearTimeout(timer);
    request.on('response', resolve);
    request.on('error', (failure) => {
      clearTimeout(timer);
      reject(failure);
    });
    request.on('socket', (socket) => {
      if (socket.connecting) socket.once(secure ? 'secureConnect' : 'connect', connected);
      else connected();
    });
    request.setTimeout(receiveTimeout, giveUp);
    request.end(body);
  });
  const { statusCode = 502, statusMessage = '', headers: received } = reply;
  if (received.location && method === 'GET' && statusCode >= 301 && statusCode <= 308 && redirects > 0) {
    reply.destroy();
    const next = new URL(received.location, url);
    // Who is signed in is no business of another host.
    if (next.origin === url.origin) return fetchAway(next, wanted, body, redirects - 1);
    return fetchAway(next, { ...wanted, headers: {} }, Buffer.alloc(0), redirects - 1);
  }
  const texts = Object.entries(received).map(([name, value]) => [name, `${value}`]);
  return { status: statusCode, reason: statusMessage, headers: Object.fromEntries(texts), body: reply };
}
