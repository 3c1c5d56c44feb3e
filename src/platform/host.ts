/** The host has no such method: a caller goes on without it. */
export class MissingHandlerError extends Error {}

export class HostError extends Error {
  constructor(
    readonly code: string,
    message: string,
    readonly details = '',
  ) {
    super(message);
  }
}

export class HostTimeoutError extends Error {}

type Handler = (args: unknown) => unknown;
type Handlers = Record<string, Handler>;

interface HostBridge {
  call(request: { channel: string; method: string; args: unknown }): Promise<HostAnswer>;
  addListener(event: 'call', run: (call: { channel: string; method: string; args: unknown }) => void): void;
}

type HostAnswer =
  { value: unknown } | { missing: true } | { error: { code: string; message: string; details?: string } };

declare global {
  interface Window {
    Capacitor?: { isNativePlatform(): boolean; Plugins: { HostBridge?: HostBridge } };
  }
}

const bridge = (): HostBridge | undefined => globalThis.window?.Capacitor?.Plugins.HostBridge;

/** True inside the phone app, false in a browser, where stand-ins play the host. */
export const onPhone = (): boolean => bridge() !== undefined;

const standIns = new Map<string, Handlers>();
const listeners = new Map<string, Set<Handler>>();
let hearingHost = false;

/** Plays a host channel in a browser and in tests. A handler may answer, throw a `HostError`, or never come back. */
export function standIn(channel: string, handlers: Handlers): void {
  standIns.set(channel, { ...standIns.get(channel), ...handlers });
}

/** What a browser does by itself, for modules that are loaded late: it leaves in place what already plays. */
export function standInByDefault(channel: string, handlers: Handlers): void {
  if (!onPhone()) standIns.set(channel, { ...handlers, ...standIns.get(channel) });
}

/** A call from the host to the app, as the phone or a stand-in makes it. */
export function hostCalls(channel: string, method: string, args: unknown): void {
  for (const run of listeners.get(`${channel} ${method}`) ?? []) run(args);
}

export function onHostCall(channel: string, method: string, run: Handler): () => void {
  const host = bridge();
  if (host && !hearingHost) {
    hearingHost = true;
    host.addListener('call', (call) => hostCalls(call.channel, call.method, call.args));
  }
  const key = `${channel} ${method}`;
  const runs = listeners.get(key) ?? new Set();
  listeners.set(key, runs.add(run));
  return () => runs.delete(run);
}

async function ask(channel: string, method: string, args: unknown): Promise<unknown> {
  const host = bridge();
  if (!host) {
    const handler = standIns.get(channel)?.[method];
    if (!handler) throw new MissingHandlerError(`${channel} ${method}`);
    return handler(args);
  }
  const answer = await host.call({ channel, method, args });
  if ('missing' in answer) throw new MissingHandlerError(`${channel} ${method}`);
  if ('error' in answer) throw new HostError(answer.error.code, answer.error.message, answer.error.details);
  return answer.value;
}

/** Every call has a limit: a host that never answers must not hold the app up. 0 waits for as long as a person takes. */
export function callHost<T>(channel: string, method: string, args: unknown = null, limit = 3000): Promise<T | null> {
  const answer = ask(channel, method, args) as Promise<T | null>;
  return limit === 0 ? answer : within(limit, answer);
}

export function within<T>(milliseconds: number, work: Promise<T>): Promise<T> {
  let timer: ReturnType<typeof setTimeout>;
  const limit = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(new HostTimeoutError(`no answer within ${milliseconds} ms`)), milliseconds);
  });
  return Promise.race([work, limit]).finally(() => clearTimeout(timer));
}

export const pause = (milliseconds: number) => new Promise<void>((done) => setTimeout(done, milliseconds));
