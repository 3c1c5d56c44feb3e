import { HttpFailure, type HttpReply, type HttpRequest, type Interceptor, withQuery } from './HttpClient.ts';
import { LOGS_BODIES, masked } from './masking.ts';

const WIDTH = 90;

const replyOf = ({ data }: HttpReply) => (LOGS_BODIES ? { reply: data } : {});
const written = (value: unknown) => (typeof value === 'string' ? value : JSON.stringify(value));

/** A key with its value, on two lines when one is too short for both. */
function entry([key, value]: [string, unknown]): string {
  const text = written(value) ?? 'null';
  return key.length + text.length <= WIDTH ? `║ ${key}: ${text}` : `║ ${key}:\n║ ${text}`;
}

function print(title: string, parts: Record<string, unknown>, inReply = false): void {
  const lines = Object.entries(masked(parts, inReply) as object).map(entry);
  console.log([`╔╣ ${masked(title)}`, ...lines, `╚${'═'.repeat(WIDTH - 1)}`].join('\n'));
}

/** Tells of each request, its reply or its failure, and how long that took. */
export function consoleLogger(limits: { connectTimeout: number; receiveTimeout: number }): Interceptor {
  const begun = new WeakMap<HttpRequest, number>();
  const elapsed = (request: HttpRequest) => `${Math.round(performance.now() - (begun.get(request) ?? 0))} ms`;
  return {
    onRequest(request) {
      const { method, url, query, headers, body, expect } = request;
      const shown = LOGS_BODIES && method !== 'GET' ? { body } : {};
      print(`Request ║ ${method} ${withQuery(url, query)}`, { ...headers, expect, ...limits, ...shown });
      begun.set(request, performance.now());
      return request;
    },
    onResponse(reply, request) {
      const head = `Response ║ ${request.method} ║ ${reply.status} ${reply.reason} ║ ${elapsed(request)}`;
      print(head, { url: request.url, ...replyOf(reply) }, true);
      return reply;
    },
    onFailure(failure, request) {
      const { kind = 'error', reply = null, message = String(failure) } = failure instanceof HttpFailure ? failure : {};
      const head = `Failure ║ ${request.method} ║ ${reply?.status ?? kind} ${reply?.reason ?? ''} ║ ${elapsed(request)}`;
      print(head, { url: request.url, message, ...(reply && replyOf(reply)) }, true);
    },
  };
}
