import http, { type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { text } from 'node:stream/consumers';
import { RELAYED, relay, show } from './relay.ts';
import { createService, type Service } from './service.ts';
import { HOSTS } from './settings.ts';
import { createSite } from './site.ts';
import { createSocketRelay } from './sockets.ts';

/** Null when it makes no sense. */
function addressOf({ url }: IncomingMessage): URL | null {
  const address = `http://localhost${url}`;
  return URL.canParse(address) ? new URL(address) : null;
}

/** Hosts whose files the app's own origin also shows: "/cdn/KEY", "/web/PAGE". */
const SHOWN = Object.entries(HOSTS).filter(([, folder]) => ['/cdn', '/web'].includes(folder));

/**
 * Only the app's own pages, and programs on this machine, may use the relay. A foreign page can't pretend to be on this
 * origin by pointing its own name here, since only this machine's addresses and "localhost" count as names.
 */
function isOwnPage({ headers }: IncomingMessage): boolean {
  const host = headers.host ?? '';
  const site = headers['sec-fetch-site'] ?? 'same-origin';
  const origin = headers.origin;
  return (
    isPlainAddress(host) &&
    ['same-origin', 'none'].includes(`${site}`) &&
    (!origin || origin.replace(/^https?:\/\//, '') === host)
  );
}

/** Those of this machine that browsers trust: only there do they say which site a request comes from. */
const isPlainAddress = (host: string) => /^(localhost|127(\.\d+){3}|\[::1\])(:\d+)?$/i.test(host);

/** The pages of the web host are open to all, and ask it for more from an origin of their own. */
const isPublic = (path: string, { headers }: IncomingMessage) =>
  path.startsWith('/web/') && isPlainAddress(headers.host ?? '');

/** Answers what belongs to the service; everything else is `next`'s. Also fits Vite's middlewares. */
export function middleware(service: Service) {
  return async (request: IncomingMessage, response: ServerResponse, next: () => void): Promise<void> => {
    const address = addressOf(request);
    if (!address) return void response.writeHead(400).end();
    if (request.headers[RELAYED]) return void response.writeHead(403).end();
    const { pathname, search, searchParams } = address;
    const shown = SHOWN.find(([, folder]) => pathname.startsWith(`${folder}/`));
    const isDeveloper = pathname === '/dev/answer';
    if (!shown && !isDeveloper && !/^\/relay(\/get)?$/.test(pathname)) return next();
    if (!isOwnPage(request) && !isPublic(pathname, request)) return void response.writeHead(403).end();
    try {
      if (shown) await show(service, `https://${shown[0]}${pathname.slice(shown[1].length)}${search}`, response);
      else if (isDeveloper) await replaceAnswer(service, request, response);
      else if (pathname === '/relay') await relay(service, request, response);
      else await show(service, searchParams.get('url') ?? '', response);
    } catch (failure) {
      if (response.headersSent) response.destroy();
      else response.writeHead(400).end(`${failure}`);
    }
  };
}

/** `curl localhost:8080/dev/answer -d '{"route":"POST /v2/user/index","status":500,"msg":"…"}'`, with "always" to keep it. */
async function replaceAnswer(service: Service, request: IncomingMessage, response: ServerResponse): Promise<void> {
  if (!/^(::1|(::ffff:)?127\.)/.test(request.socket.remoteAddress ?? '')) return void response.writeHead(403).end();
  // A picture can lead here too, and would make it forget all answers.
  if (request.method !== 'POST') return void response.writeHead(405).end();
  const { route, always, ...answer } = JSON.parse((await text(request)) || '{}');
  if (route !== undefined && !/^[A-Z]+ \//.test(route)) throw new Error('A route is written as "POST /v2/user/index"');
  if (!route) service.clear();
  else if (always) service.answerAlways(route, answer);
  else service.answerNext(route, answer);
  response.writeHead(204).end();
}

/** Opens the service's sockets on a server that may have others of its own. */
export function attachSockets(service: Service, server: Pick<http.Server, 'on'>) {
  const sockets = createSocketRelay(service);
  server.on('upgrade', (request, socket, head) => {
    // Whoever asked may be gone before there is an answer.
    socket.on('error', () => {});
    const address = addressOf(request);
    if (!address) return void socket.end('HTTP/1.1 400 Bad Request\r\n\r\n');
    const { pathname, searchParams } = address;
    if (pathname !== '/relay/socket') return;
    if (isOwnPage(request) && !request.headers[RELAYED])
      sockets.open(request, socket, head, searchParams.get('url') ?? '');
    else socket.end('HTTP/1.1 403 Forbidden\r\n\r\n');
  });
  return sockets;
}

interface Options {
  port?: number;
  host?: string;
  /** The built app. */
  distDir?: string;
  service?: Service;
}

export async function startServer({ port = 0, host = '127.0.0.1', distDir, service = createService() }: Options = {}) {
  const own = middleware(service);
  const site = distDir && createSite(distDir);
  const server = http.createServer((request, response) =>
    own(request, response, () => {
      if (site) site(request, response, addressOf(request)!.pathname).catch(() => response.destroy());
      else response.writeHead(404).end();
    }),
  );
  const sockets = attachSockets(service, server);
  await new Promise<void>((resolve, reject) => server.once('error', reject).listen(port, host, resolve));
  const address = server.address() as AddressInfo;
  return {
    url: `http://127.0.0.1:${address.port}`,
    port: address.port,
    service,
    async close() {
      sockets.close();
      server.closeAllConnections();
      await new Promise((resolve) => server.close(resolve));
    },
  };
}
