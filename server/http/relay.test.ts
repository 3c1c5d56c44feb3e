/*
 * Checks the relay over real connections on this machine. A phone, `fetch` or a bare socket asks a
 * server from `start`, which answers from its own service or goes on to a server from `listen`
 * that plays the other host. Both helpers put what they start into `open`, which is closed after
 * the last test.
 */
import http from 'node:http';
import net, { type AddressInfo } from 'node:net';
import { text } from 'node:stream/consumers';
import { afterAll, expect, test } from 'vitest';
import { WebSocket, WebSocketServer } from 'ws';
import { createPhone } from '../testing/testing.ts';
import { startServer } from './main.ts';
import { createService } from './service.ts';

const open: { close(): unknown }[] = [];
afterAll(() => Promise.all(open.map((server) => server.close())));

/**
 * Port 0 lets the system pick a free one, so the address can be read only once the server listens.
 */
async function listen(answer: http.RequestListener) {
  const server = http.createServer(answer).listen(0, '127.0.0.1');
  await new Promise((ready) => server.once('listening', ready));
  // `closeAllConnections` returns undefined, so `??` goes on to `close`. Without the first call, a
  // connection still open could hold up the closing.
  open.push({ close: () => server.closeAllConnections() ?? server.close() });
  return { server, url: `http://127.0.0.1:${(server.address() as AddressInfo).port}` };
}
/**
 * Each call makes a service of its own, so options and prepared answers of one test don't reach
 * another.
 */
async function start(options: Parameters<typeof createService>[0] = {}) {
  const server = await startServer({ service: createService(options) });
  open.push(server);
  return server;
}

test('a service that redirects to another host takes nobody signed in along', async () => {
  const away = await listen(async (request, response) => {
    response.end(JSON.stringify({ jwt: request.headers['jwt-token'] ?? null, body: await text(request) }));
  });
  // The two servers differ only in their port, which already makes another origin. The relay then
  // follows the redirect without the request's headers and body.
  const real = await listen((_, response) => void response.writeHead(302, { location: away.url }).end());
  const phone = createPhone(await start({ apiHost: real.url }), 'candidate');
  expect((await phone.call('GET', '/v2/jobs')).json).toEqual({ jwt: null, body: '' });
});

test('with a real service set, API requests reach it as they were meant', async () => {
  const real = await listen(async (request, response) => {
    // Leaves the request unanswered, so that the phone's limit of 200 ms runs out.
    if (request.url === '/v1/v2/slow') return;
    if (request.url === '/v1/v2/moved') return void response.writeHead(302, { location: '/v1/v2/jobs' }).end();
    // Node reads each header byte as one character. Turning them back into bytes and reading those
    // as UTF-8 restores the Chinese text.
    const model = Buffer.from(`${request.headers.model}`, 'latin1').toString();
    response.writeHead(201, 'Made');
    response.end(JSON.stringify({ line: `${request.method} ${request.url}`, model, body: await text(request) }));
  });
  const phone = createPhone(await start({ apiHost: real.url }), 'candidate');

  const jobs = await phone.call('GET', '/v2/jobs?area=1', { keyword: '护士' });
  expect(jobs).toMatchObject({
    httpStatus: 201,
    reason: 'Made',
    json: { line: 'GET /v1/v2/jobs?area=1', model: '测试手机' },
  });
  expect(JSON.parse(jobs.json.body)).toMatchObject({ keyword: '护士', token: phone.session.token });
  // This redirect stays on the same origin, and is followed to the end within the relay: the phone
  // sees the answer of the second address, not the 302.
  expect((await phone.call('GET', '/v2/moved')).json.line).toBe('GET /v1/v2/jobs');
  expect((await phone.call('GET', '/v2/slow', {}, { receiveTimeout: 200 })).failure).toBe('timeout');
  expect((await phone.send('GET', 'http://127.0.0.1:1/')).failure).toBe('connect');
});

test('only pages of this origin may use the relay', async () => {
  const { url, port } = await start();
  // fetch doesn't let a test choose its Host.
  const ask = (headers: Record<string, string>) =>
    new Promise((resolve, reject) => {
      const path = '/relay/get?url=https%3A%2F%2Fcdn.lanxiutong.example%2Fdrawn%2FA.svg';
      // The body is of no interest, but has to be drained with `resume` for the connection to come
      // free.
      http.get(url + path, { headers }, (reply) => resolve(reply.resume().statusCode)).on('error', reject);
    });
  expect(await ask({ origin: url })).toBe(200);
  expect(await ask({ origin: 'https://elsewhere.example' })).toBe(403);
  // No `origin` is sent here, so `sec-fetch-site` alone has to bring the refusal.
  expect(await ask({ 'sec-fetch-site': 'cross-site' })).toBe(403);
  // Browsers don't say which page asks when they don't trust an address, even if it leads to this machine.
  for (const host of ['elsewhere.example', '0.0.0.0', '[::ffff:127.0.0.1]', '192.168.1.7']) {
    // With neither `origin` nor `sec-fetch-site` sent, the request looks like the app's own, and
    // only the check of the host's name can refuse it.
    expect(await ask({ host: `${host}:${port}` })).toBe(403);
  }
});

test('a page of another host never runs as the app, whatever it calls itself', async () => {
  // The path picks the type by its index: "/1" is answered as "TEXT/HTML". The capitals show that
  // the policy doesn't depend on spelling.
  const types = ['text/html', 'TEXT/HTML', 'IMAGE/SVG+XML', 'text/xsl'];
  const away = await listen((request, response) => {
    response.writeHead(200, { 'content-type': types[Number(request.url?.slice(1))] }).end();
  });
  const { url } = await start();
  const policies = types.map(async (_, i) => {
    const reply = await fetch(`${url}/relay/get?url=${encodeURIComponent(`${away.url}/${i}`)}`);
    return reply.headers.get('content-security-policy');
  });
  // Pages of the service's own web host get "sandbox allow-scripts"; another host must get the
  // bare "sandbox", under which no script runs.
  expect(await Promise.all(policies)).toEqual(types.map(() => 'sandbox'));
});

test('sockets lead to the endpoints of the service and through to other hosts', async () => {
  const server = await start({
    extra: {
      'SOCKET /echo': (socket, { user, query }) => {
        socket.on('message', (data) => socket.send(`${user?.real_name} ${query.room}: ${data}`));
      },
    },
  });
  const away = await listen(() => {});
  // Shares the port of the `away` server, so its address works for sockets once "http" becomes
  // "ws".
  const others = new WebSocketServer({ server: away.server });
  others.on('connection', (socket) => socket.on('message', (data) => socket.send(`away: ${data}`)));

  const say = (address: string, headers = {}) =>
    new Promise<string>((resolve, reject) => {
      // Only the first "http" is replaced. The wanted address is encoded whole, or its own
      // "&token=" would count as a parameter of the relay.
      const target = `${server.url.replace('http', 'ws')}/relay/socket?url=${encodeURIComponent(address)}`;
      const socket = new WebSocket(target, { headers });
      socket.on('open', () => socket.send('早'));
      socket.on('message', (data) => {
        resolve(`${data}`);
        socket.close();
      });
      socket.on('error', reject);
    });
  const { session } = createPhone(server, 'candidate');
  const echo = `wss://api.lanxiutong.example/echo?room=1&token=${session.token}`;

  expect(await say(echo)).toBe('林晓雨 1: 早');
  expect(await say(away.url.replace('http', 'ws'))).toBe('away: 早');
  // When a handshake is refused, the error from `ws` has the HTTP status in its text, which is
  // what these lines look for.
  await expect(say(echo, { origin: 'https://elsewhere.example' })).rejects.toThrow('403');
  // The second address parses as a URL, but `ws` takes none with a fragment.
  for (const wrong of ['not an address', `${echo}#part`]) await expect(say(wrong)).rejects.toThrow('400');
  server.service.answerNext('SOCKET /echo', { drop: true });
  await expect(say(echo)).rejects.toThrow('404');
});

test('no answer of another host ends the service, or speaks in the name of who runs it', async () => {
  const server = await start();
  const away = await listen((request, response) => {
    const [, status, location] = `${request.url}`.split('/', 3).map(decodeURIComponent);
    // `writeHead` throws for a status below 100, so this one is written to the socket by hand.
    if (status === '099') response.socket!.end('HTTP/1.1 099 Nothing\r\ncontent-length: 0\r\n\r\n');
    else response.writeHead(Number(status), { location }).end();
  });
  const picture = (address: string) => `/relay/get?url=${encodeURIComponent(address)}`;
  // Encodes twice: once for the path of the `away` server, and once more, inside `picture`, for
  // the relay's query.
  const redirect = (address: string) => picture(`${away.url}/302/${encodeURIComponent(address)}`);
  const statusOf = async (path: string) => (await fetch(server.url + path)).status;
  server.service.answerAlways('GET /cdn/prepared', { httpStatus: 299 });

  // The first two don't parse as URLs, the second because a port ends at 65535. The third parses,
  // but Node's `http` doesn't speak its protocol.
  for (const address of ['http://[', 'http://127.0.0.1:99999/', 'ftp://away.example/'])
    expect(await statusOf(redirect(address))).toBe(502);
  expect(await statusOf(picture(`${away.url}/099`))).toBe(502);
  // The `away` server sends the relay back to its own server. The `x-relayed` header goes along
  // even after a redirect, and ends the round there.
  expect(await statusOf(redirect(server.url + redirect(`${server.url}/`)))).toBe(403);
  // The relay's requests come from this machine too, so the check of the remote address alone
  // would let them through to the developer's path.
  for (const way of [picture, redirect]) expect(await statusOf(way(`${server.url}/dev/answer`))).toBe(403);
  expect(await statusOf('/dev/answer')).toBe(405);
  expect(await statusOf('/cdn/prepared')).toBe(299);
});

test('no request that makes no sense ends the service', async () => {
  const server = await start();
  // Writes the lines as they are, since an ordinary client wouldn't send such a target. Gives the
  // status line, or "closed" if the connection ends without one.
  const say = (...lines: string[]) =>
    new Promise((resolve) => {
      const socket = net.connect(server.port, '127.0.0.1', () => socket.write(`${lines.join('\r\n')}\r\n\r\n`));
      socket.on('data', (data) => resolve(`${data}`.split('\r\n')[0])).on('close', () => resolve('closed'));
      open.push({ close: () => socket.destroy() });
    });
  const host = 'host: localhost';
  const upgrade = ['connection: upgrade', 'upgrade: websocket', 'sec-websocket-version: 13'];
  expect(await say('GET *@[ HTTP/1.1', host)).toMatch('400');
  // Upgrades don't pass through the middleware, so they need a check of the address of their own.
  expect(await say('GET *@[ HTTP/1.1', host, ...upgrade)).toMatch('400');
  const messaging = encodeURIComponent('wss://api.lanxiutong.example/im/ws');
  // The address is right, but the handshake lacks its `sec-websocket-key`.
  expect(await say(`GET /relay/socket?url=${messaging} HTTP/1.1`, host, ...upgrade)).toMatch('400');

  const socket = new WebSocket(`${server.url.replace('http', 'ws')}/relay/socket?url=${messaging}`);
  await new Promise((opened) => socket.on('open', opened));
  // Listens before the broken frame is written, so that the closing can't be missed.
  const closed = new Promise((done) => socket.on('close', done));
  // A frame of a kind that doesn't exist.
  (socket as unknown as { _socket: net.Socket })._socket.write(Buffer.from([0xff, 0xff, 0xff]));
  await closed;
  // An error that nobody handled would have ended the process, and this request would fail.
  expect((await fetch(`${server.url}/cdn/drawn/A.svg`)).status).toBe(200);
});
