import type { startServer } from '../http/main.ts';
import { signature } from '../http/signature.ts';
import { type SeededRole, seedSession } from '../people/sessions.ts';

type Server = Awaited<ReturnType<typeof startServer>>;

const PHONE = {
  version: '1.0.0',
  buildNumber: '1',
  platform: 'android',
  model: '测试手机',
  system: '14',
  brand: 'test',
  channelName: 'tvr',
  channelValue: 'tvr',
};

interface Sent {
  headers?: Record<string, string>;
  body?: Record<string, unknown> | Uint8Array<ArrayBuffer>;
  receiveTimeout?: number;
}

/** Sends bare requests through the relay as a phone would, for tests of the service itself. */
export function createPhone(server: Server, role?: SeededRole) {
  const session = role ? seedSession(server.service, role) : { jwtToken: '', token: '' };

  async function send(method: string, url: string, { headers = {}, body, receiveTimeout }: Sent = {}) {
    const response = await fetch(`${server.url}/relay`, {
      method: 'POST',
      headers: { 'x-relay-request': encodeURIComponent(JSON.stringify({ method, url, headers, receiveTimeout })) },
      body: body instanceof Uint8Array ? body : JSON.stringify(body),
    });
    const { status, reason } = JSON.parse(decodeURIComponent(response.headers.get('x-relay-reply') ?? '{}'));
    const text = await response.text();
    const json = text.startsWith('{') ? JSON.parse(text) : null;
    return { failure: response.headers.get('x-relay-failure'), httpStatus: status, reason, text, json };
  }

  return {
    session,
    send,
    /** A signed request; `path` as the app's code has it. */
    call(method: string, path: string, fields: Record<string, unknown> = {}, more: Sent = {}) {
      const body = { token: session.token, ...fields };
      return send(method, `https://api.lanxiutong.example/v1${path}`, {
        headers: { 'jwt-token': session.jwtToken, ...PHONE, ...more.headers },
        body: { sign: signature(body), ...body },
        receiveTimeout: more.receiveTimeout,
      });
    },
  };
}
